/*
 * Presents a newly unlocked booster with its first amount and reports it as unlocked when the
 * button is pressed. Init only fills the view and remembers the type; no stock is handed out
 * there.
 */
#include "ui/popups/BoosterUnlockPopupContent.h"

#include "core/Localization.h"
#include "data/Booster.h"
#include "data/DataManager.h"
#include "data/InGameItemKeys.h"

void BoosterUnlockPopupContent::Describe(Description<BoosterUnlockPopupContent> &d)
{
	d.Base<PopupContent>();
	d.Field("descLabel", &BoosterUnlockPopupContent::descLabel);
	d.Field("infoLabel", &BoosterUnlockPopupContent::infoLabel);
	d.Field("icon", &BoosterUnlockPopupContent::icon);
	d.Method("On_ButtonUp", &BoosterUnlockPopupContent::On_ButtonUp);
}

void BoosterUnlockPopupContent::Init(BoosterType type)
{
	newUnlockedBooster = type;
	descLabel->SetText(Localization::Get("POWERUP/UNLOCKED_TEXT", Booster::GetLocalizedName(type)));
	infoLabel->SetText(Booster::GetLocalizedInfo(type));
	const std::string key = InGameItemKeys::GetBoosterKey(type);
	// An item that is not known leaves the icon and its badge as they are, while the texts are
	// still shown.
	if(const InGameItem *item = DataManager::Instance()->GetInGameItem(key)) {
		icon->SetIcon(key + " Item Icon");
		icon->SetBadge({IconBadgeType::ItemCount, item->settings()->firstStartAmount});
	}
}

void BoosterUnlockPopupContent::On_ButtonUp(Button *)
{
	popup().Close(true, true);
	// None means that Init has not named a booster, so there is nothing to unlock.
	if(newUnlockedBooster != BoosterType::None)
		DataManager::Instance()->BoosterUnlocked(newUnlockedBooster, true);
}
