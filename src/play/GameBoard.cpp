/*
 * Fills and arranges the row of pause, sword and booster buttons, and passes presses on to the
 * level or the booster controller. A booster button of type None counts as free, and this is how
 * boosters find their places. Init must come before LayOut, because the row leaves room for the
 * swords only if their button is active.
 */
#include "play/GameBoard.h"

#include <algorithm>

#include "core/Device.h"
#include "core/EventManager.h"
#include "data/DataManager.h"
#include "data/InGameItemKeys.h"
#include "play/powerups/BoosterController.h"

namespace {

// At scale 1.
constexpr float PAUSE_WIDTH = .45f, BUTTON_WIDTH = .95f;
constexpr float MAX_GAP = .2f, MAX_SCALE = 1.075f;

}

void GameBoard::Describe(Description<GameBoard> &d)
{
	d.Optional("gameController", &GameBoard::gameController);
	d.Field("pauseButton", &GameBoard::pauseButton);
	d.Field("swordButton", &GameBoard::swordButton);
	d.Field("boosterButtons", &GameBoard::_boosterButtons);
	d.Optional("boosterController", &GameBoard::boosterController);
	d.Field("boardBg", &GameBoard::boardBg);
	d.Method("On_ButtonUp", &GameBoard::On_ButtonUp);
}

void GameBoard::Enabled()
{
	Listen(EventManager::OnInGameItemChanged, [this](InGameItem *item) {
		const BoosterType type = InGameItemKeys::GetBoosterType(item->key());
		// None also marks free buttons, so an item that is no booster must not be looked up, or a
		// free button would receive it.
		if(BoosterButton *button = type == BoosterType::None ? nullptr : GetBoosterButton(type))
			button->SetItem(*item);
	});
}

void GameBoard::Init(int totalSwordCount)
{
	swordButton->Owner().SetActive(totalSwordCount > 0);
	swordButton->SetSwordCount(totalSwordCount, false);
}

void GameBoard::LayOut()
{
	const float width = Device::orthoScreenWidth();
	// A width of 6 gives a scale of about .89; 8 would give 1.18 and is held at 1.075.
	const float scale = std::min(width * 100.f * .140625f / 95.f, MAX_SCALE);
	const float pauseWidth = PAUSE_WIDTH * scale, buttonWidth = BUTTON_WIDTH * scale;
	const bool hasSwords = swordButton->Owner().IsActive();
	// Counts the buttons besides pause, which is narrower and added on its own. There are as many
	// gaps as this count, and the two margins make it count + 2 shares of the free width. At width
	// 6 with five such buttons, the gap is about .197; with four it would be .37, so .2 is used
	// and the rest goes to the margins.
	const float count = float(_boosterButtons.size()) + float(hasSwords);
	const float allButtons = pauseWidth + buttonWidth * count;
	// On narrow screens the margins are as wide as the gaps; on wide ones the row stands in the middle.
	const float gap = std::min((width - allButtons) / (count + 2.f), MAX_GAP);
	_size.x = allButtons + gap * count;

	// Half of what a button grows, so that its lower edge stays put when scaled. A larger screen
	// margin pulls this a quarter of the way towards itself: at scale 1, a margin of .2 gives .05.
	float rise = (scale - 1.f) * .475f;
	if(const float margin = Device::screenMargin().bottom; margin > rise)
		rise = .75f * rise + .25f * margin;
	const auto place = [&](GameBoardButton &button, float x) {
		const vec3 place = button.Owner().Position();
		button.SetPostionAndScale(vec3(x, place.y, place.z), scale);
	};
	// Positions are centres, and the row is centred on 0, so pause stands half its width in from
	// the left end.
	float x = (pauseWidth - _size.x) * .5f;
	place(*pauseButton, x);
	// Makes up for the narrower pause button, so that each later step can be one full button and
	// one gap.
	x += (pauseWidth - buttonWidth) * .5f;
	if(hasSwords)
		place(*swordButton, x += buttonWidth + gap);
	for(const Ref<BoosterButton> &button : _boosterButtons)
		place(*button, x += buttonWidth + gap);

	boardBg->size = vec2(std::max(width, boardBg->ShownSize().x), boardBg->ShownSize().y);
	// Must come before the height below is taken, since that reads the pause button's place in the
	// world after the bar has moved.
	YOf(Owner()).set(rise);
	_size.y = Device::orthoScreenHeight() * .5f + pauseButton->Owner().WorldPosition().y + .475f;
}

void GameBoard::SetBoosterButtons(const Booster::OnBar &bar)
{
	// Free all places first, because AddBoosterButton takes the first free one and would otherwise
	// find old boosters in the way.
	for(const Ref<BoosterButton> &button : _boosterButtons)
		button->SetBoosterType(BoosterType::None);
	for(const BoosterType type : bar.boosters)
		if(type != bar.nowUnlocked)
			AddBoosterButton(type, false);
}

void GameBoard::AddBoosterButton(BoosterType type, bool withUnlockAnimation)
{
	// With no free place or no such item, the bar stays as it is.
	BoosterButton *button = GetBoosterButton(BoosterType::None);
	const InGameItem *item = DataManager::Instance()->GetInGameItem(InGameItemKeys::GetBoosterKey(type));
	if(!button || !item)
		return;
	button->SetBoosterType(type);
	button->SetItem(*item);
	if(withUnlockAnimation)
		button->ShowUnlockAnim();
}

BoosterButton *GameBoard::GetBoosterButton(BoosterType type) const
{
	for(const Ref<BoosterButton> &button : _boosterButtons)
		if(button->boosterType() == type)
			return button.Get();
	return nullptr;
}

vec3 GameBoard::GetBoosterPosition(BoosterType type) const
{
	const BoosterButton *button = GetBoosterButton(type);
	// A booster that is not on the bar gets the place of the bar itself.
	return button ? button->Owner().WorldPosition() : Owner().WorldPosition();
}

void GameBoard::SetInteractionEnabled(bool enabled)
{
	pauseButton->SetActive(enabled);
	swordButton->SetActive(enabled);
	for(const Ref<BoosterButton> &button : _boosterButtons)
		button->SetActive(enabled);
}

void GameBoard::On_ButtonUp(Button *button)
{
	if(button == pauseButton.Get() && gameController)
		gameController->Send("OnPauseButtonPressed");
	else if(const auto *booster = dynamic_cast<BoosterButton *>(button))
		boosterController->BoosterButtonPressed(*booster);
}
