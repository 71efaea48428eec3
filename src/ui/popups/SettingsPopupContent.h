#pragma once

#include "engine/render/Label.h"
#include "ui/CircleButton.h"
#include "ui/FacebookButton.h"
#include "ui/PopupContent.h"

// The player's settings, on two pages: what is switched often, and information with the reminders. Each change applies
// at once.
class SettingsPopupContent : public PopupContent {
public:
	static void Describe(Description<SettingsPopupContent> &d);

	// refererInfo says where it was opened.
	void Init(const std::string &refererInfo);

	void OnExitScreen() override;
	void OnCloseButtonPressed() override;

protected:
	void Enabled() override;

private:
	// The settings whose changes are noted when the popup closes, by name.
	struct Choices {
		std::string sound, music, notifications, language, quality;
	};
	static Choices Current();

	void ShowPage(bool isInfo);
	void UpdateFacebookButton();
	void UpdateUserID();
	void On_ButtonUp(Button *button);
	void ChangeLanguage();
	void ChangeQuality();
	void ConnectOrDisconnect();
	void WriteToUs();

	Choices initial;
	Ref<Object> mainSettigns, infoSettings, debugButtonContainer;
	Ref<CircleButton> buttonSound, buttonMusic, buttonQuality, buttonBatterySaveMode, buttonLangugage,
		buttonNotification, buttonDebug;
	Ref<FacebookButton> buttonFacebook;
	Ref<Label> labelUserID;
};
