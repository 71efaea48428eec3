/*
 * Sets up a scene with a running game, a popup controller and a fake level, and offers helpers to
 * show popups, press their buttons and let time pass. A test opens a popup, acts on it and then
 * looks at the names on the screen or the notes of the level.
 */
#pragma once

#include "board/Components.h"
#include "core/EventManager.h"
#include "data/InGameItemKeys.h"
#include "engine/audio/AudioSource.h"
#include "engine/physics/Physics.h"
#include "engine/render/Elements.h"
#include "engine/scene/SceneTest.h"
#include "services/GSEventManager.h"
#include "shape/Components.h"
#include "stagecraft/Components.h"
#include "support/GameFixture.h"
#include "ui/Components.h"
#include "ui/FakeLevel.h"
#include "ui/PopupController.h"
#include "ui/popups/PopupManager.h"

// A scene for popups, with a player and a level behind them.
class PopupFixture : public SceneTest {
protected:
	PopupFixture()
	{
		RegisterRendering();
		RegisterPhysics();
		RegisterAudio();
		RegisterStagecraftComponents();
		RegisterShapeComponents();
		RegisterBoardComponents();
		RegisterUiComponents();
		RegisterComponent<FakeLevel>("FakeLevel");
		Template::SetFolder(SOURCE_DIR "/resources/templates");
	}
	// Empties the scene while the game still exists, as members are destroyed after this body.
	~PopupFixture() override { World::Clear(); }

	void Seconds(float seconds)
	{
		// Counts 64 frames to the second, rounded: .6 seconds make 38.
		for(int i = 0; i < int(std::lround(seconds * 64.f)); ++i) {
			Frames(1);
			game.backEnd->Update();
		}
	}
	Popup &Shown(Popup *popup)
	{
		popup->Show(true, true);
		Seconds(.6f);
		return *popup;
	}
	// As if the first button of that name had been pressed, if it can be.
	static void Press(const Popup &popup, const std::string &name)
	{
		for(Button *button : popup.Owner().GetAllBelow<Button>())
			if(button->buttonName() == name && button->isActive() && button->IsLive() && !button->isDisabled) {
				Object *receiver = &button->Owner();
				// Offers the message to the button's own object, then to each parent in turn until
				// one accepts it.
				while(receiver && !receiver->Send(button->upMethodName, button))
					receiver = receiver->Parent();
				return;
			}
	}
	void PressTop(const std::string &name)
	{
		Press(*controller.TopPopup(), name);
		Seconds(.8f);
	}
	static bool IsLive(const Popup &popup)
	{
		const std::vector<Button *> buttons = popup.Owner().GetAllBelow<Button>();
		const auto isActive = [](const Button *button) { return button->isActive(); };
		const bool anyIs = std::ranges::any_of(buttons, isActive);
		// Buttons must be all active or all inactive. A popup without buttons fails here, as
		// any_of gives false and all_of true.
		EXPECT_EQ(anyIs, std::ranges::all_of(buttons, isActive));
		return anyIs;
	}
	void Back()
	{
		EventManager::PhysicalBackButtonPressed();
		Seconds(.7f);
	}
	// The popups on the screen, the topmost last.
	std::vector<std::string> Names()
	{
		std::vector<std::string> names;
		for(const Popup *popup : controller.activePopups())
			if(popup->IsOnScreen())
				names.push_back(popup->Owner().Name().substr(std::string("Popup - ").size()));
		return names;
	}
	int Lives() { return game.User().energyItem()->count(); }

	// Declared before the controller and the level, so the game is running when they are created.
	GameFixture game;
	PopupController &controller = Object::Create("popups").Add<PopupController>();
	FakeLevel &level = Object::Create("level").Add<FakeLevel>();
};
