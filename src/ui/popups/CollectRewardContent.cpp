/*
 * Shows one reward and hands it over on request. Init copies the reward, asks Describe() for its
 * text, icon and amount, and fills the widgets from them. A press on Collect passes the same copy
 * to the reward manager and closes the popup.
 */
#include "ui/popups/CollectRewardContent.h"

#include "core/Localization.h"
#include "data/Booster.h"
#include "data/DataManager.h"
#include "data/InGameItemKeys.h"
#include "data/rewards/RewardManager.h"
#include "services/AnalyticsManager.h"
#include "stagecraft/SoundManager.h"

namespace {

std::string ItemName(const std::string &key)
{
	// Energy is not looked up as a booster, so its name comes from a text key of its own.
	return key == InGameItemKeys::GetEnergyKey() ? Localization::Translate("LIFE/NAME")
												 : Booster::GetLocalizedName(InGameItemKeys::GetBoosterType(key), true);
}

}

void CollectRewardContent::Describe(Description<CollectRewardContent> &d)
{
	d.Base<PopupContent>();
	d.Field("descLabel", &CollectRewardContent::descLabel);
	d.Field("countLabel", &CollectRewardContent::countLabel);
	d.Field("rewardIcon", &CollectRewardContent::rewardIcon);
	d.Field("buttonCollect", &CollectRewardContent::buttonCollect);
	d.Method("On_ButtonUp", &CollectRewardContent::On_ButtonUp);
}

void CollectRewardContent::Init(const RewardData &aReward)
{
	reward = aReward;
	const Look look = Describe();
	descLabel->SetText(look.text);
	rewardIcon->SetSprite(look.icon);
	countLabel->SetText("x" + std::to_string(look.count));
	buttonCollect->SetAttractionAnimation(true);
	Log("Open");
}

// One kind is shown: hard coins come before soft coins, and goods are listed only when there are
// neither. Two of A and one of B read "A, B" with a count of 3, under the icon of the first.
CollectRewardContent::Look CollectRewardContent::Describe() const
{
	if(reward.hardCoin > 0)
		return {Localization::Get("STORE/X_GOLD_COIN", reward.hardCoin), "Hard Coin Item Icon", reward.hardCoin};
	if(reward.softCoin > 0)
		return {Localization::Get("STORE/X_YING_YANGS", reward.softCoin), "Soft Coin Item Icon", reward.softCoin};
	Look look;
	for(const auto &[key, count] : reward.vGoods) {
		look.text += (look.text.empty() ? "" : ", ") + ItemName(key);
		look.count += count;
	}
	look.icon = reward.vGoods.begin()->first + " Item Icon";
	return look;
}

void CollectRewardContent::On_ButtonUp(Button *button)
{
	if(button->buttonName() != "Collect")
		return button->ReportUnknown();
	// The sound depends on the manager accepting the reward, but the log entry and the closing do
	// not.
	if(DataManager::Instance()->rewardManager().CollectReward(reward, "MapChest"))
		if(SoundManager *sounds = SoundManager::Instance())
			sounds->Play("Reward Collect");
	Log("RewardCollected");
	popup().Close(true, true);
}

void CollectRewardContent::Log(const std::string &event) const
{
	AnalyticsManager::LogEvent("Reward:Chest:" + event + ":" + reward.id);
}
