/*
 * Fills a row with booster buttons, pads it with empty places and centres it. Init creates the
 * buttons with their first counts, and from then on the item event keeps those counts current.
 * Init appends to the list of buttons and so counts on an empty one.
 */
#include "ui/popups/PreBoosterRow.h"

#include "core/EventManager.h"
#include "data/Booster.h"
#include "data/DataManager.h"
#include "data/InGameItemKeys.h"
#include "engine/scene/Template.h"
#include "ui/Popup.h"
#include "ui/popups/PopupManager.h"

namespace {

constexpr size_t PLACES = 3;
constexpr float BOOSTER_GAP = .3f;

}

void PreBoosterRow::Describe(Description<PreBoosterRow> &d)
{
	d.Method("OnPreBoosterButtonUp", &PreBoosterRow::OnPreBoosterButtonUp);
}

void PreBoosterRow::Init(LevelMode levelMode, const LevelData &level)
{
	Init(Booster::GetPreBoosters(levelMode, level));
}

void PreBoosterRow::Init(const std::vector<BoosterType> &boosters)
{
	// PLACES is a minimum and no limit: two boosters get one empty place, four get four buttons.
	for(const BoosterType type : boosters)
		Add(type);
	while(buttons.size() < PLACES)
		Add(BoosterType::None);
	Arrange();
}

void PreBoosterRow::Enabled()
{
	Listen(EventManager::OnInGameItemChanged, [this](InGameItem *item) {
		for(const Ref<PreBoosterButton> &button : buttons)
			if(InGameItemKeys::GetBoosterKey(button->boosterType()) == item->key())
				button->SetCount(item->count());
	});
}

void PreBoosterRow::Add(BoosterType type)
{
	PreBoosterButton &button = *Template::Instantiate("PreBoosterButton", &Owner())->Get<PreBoosterButton>();
	buttons.push_back(button);
	button.SetBoosterType(type);
	const InGameItem *item = DataManager::Instance()->GetInGameItem(InGameItemKeys::GetBoosterKey(type));
	if(!item)
		return;
	button.UseSoftCoin(item->settings()->specialCost.coinType == CoinType::Soft);
	button.SetCount(item->count());
}

void PreBoosterRow::Arrange()
{
	// The button's size is in world units but positions are local, hence the division by the row's
	// scale.
	const float width = buttons.front()->size().x / Owner().WorldScale().x + BOOSTER_GAP;
	// Three places of width 2 start at -2 and stand at -2, 0 and 2.
	float x = -width * float(buttons.size() - 1) / 2.f;
	for(const Ref<PreBoosterButton> &button : buttons) {
		button->Owner().SetPosition({x, 0.f, 0.f});
		x += width;
	}
}

void PreBoosterRow::OnPreBoosterButtonUp(Button *button)
{
	const auto &booster = static_cast<const PreBoosterButton &>(*button);
	// A booster in stock is explained, one that has run out is offered for sale.
	Popup *popup = booster.count() > 0 ? PopupManager::CreateBoosterInfo(booster.boosterType())
									   : PopupManager::CreateBoosterBuyPopup(booster.boosterType(), true, true);
	popup->Show(true, true);
}
