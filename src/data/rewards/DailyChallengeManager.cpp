/*
 * Runs a challenge made of several parts. A new one is drawn from the levels of the set, proposed
 * to the back end with the next midnight as its end, and becomes valid when the answer has been
 * checked and stored; a draw clears isReady and the answer sets it. The saved challenge is shared
 * by the level modes, while progress through the parts is kept per mode. Winning the last part
 * pays the reward at once and keeps the challenge in wonChallenge until CollectReward clears it.
 */
#include "data/rewards/DailyChallengeManager.h"

#include <algorithm>
#include <utility>

#include "core/EventManager.h"
#include "core/Utils.h"
#include "data/DataManager.h"
#include "data/UserDailyChallengeData.h"
#include "data/rewards/RewardManager.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "level/Level.h"
#include "services/BackEndReports.h"
#include "services/DailyLevelData.h"

// A challenge ends with the player's own day.
static int64_t NextMidnight()
{
	std::tm date = Utils::GetDateTime(Utils::GetGMTInSeconds());
	++date.tm_mday;
	date.tm_hour = date.tm_min = date.tm_sec = 0;
	// Marks summer time as unknown, since it may change between now and midnight.
	date.tm_isdst = -1;
	return Utils::GetTimeStampInSeconds(date);
}

DailyChallengeManager::DailyChallengeManager(DataManager &dataManager) : dataManager(dataManager)
{
	userChanged = EventManager::OnUserChanged.Subscribe([this](const std::string &, UserData *) {
		attempts = {};
		wonChallenge = {};
		InitDailyChallenge(true);
	});
}

UserDailyChallengeData &DailyChallengeManager::Saved() const
{
	return dataManager.userData().dailyChallengeData();
}

const DailyChallengeSettings &DailyChallengeManager::Settings() const
{
	return dataManager.gameSettings()->dailyChallenge;
}

int DailyChallengeManager::currentDCId() const
{
	return Saved().currentDCId();
}

int64_t DailyChallengeManager::currentDCExpireTimeInSeconds() const
{
	return Saved().currentDCExpireTimeInSeconds();
}

int64_t DailyChallengeManager::currentDCExpireTimeWithGapInSeconds() const
{
	// With an expiry at 10000 and a gap of 600, a challenge can no longer be begun from 9400 on.
	return currentDCExpireTimeInSeconds() - Settings().gapForNewLevelsInSeconds;
}

const std::vector<int> &DailyChallengeManager::levelsInCurrentDC() const
{
	return Saved().levelsInCurrentDC();
}

DailyChallengeReward DailyChallengeManager::currentDCReward() const
{
	try {
		// Parsed anew on each call. Text that cannot be read gives a default reward, so that
		// callers need no error case.
		return DailyChallengeReward(Saved().rewardDataInXML());
	} catch(const FormatError &error) {
		Log::Error(std::string("The daily challenge has no reward: ") + error.what());
		return {};
	}
}

bool DailyChallengeManager::AreAllPartsWon(LevelMode levelMode) const
{
	// Looks at the last part alone, counted from 0, and so relies on the parts being played in
	// order.
	return GetCurrentPart(levelMode) == totalPart - 1 && GetCurrentPartStatus(levelMode) == DCPartStatus::Completed;
}

ShownChallenge DailyChallengeManager::GetShownChallenge(LevelMode levelMode) const
{
	// The saved data may already be that of the next challenge while the win of the old one has
	// still to be shown.
	return AreAllPartsWon(levelMode) ? wonChallenge : Today();
}

ShownChallenge DailyChallengeManager::Today() const
{
	return {currentDCExpireTimeInSeconds(), levelsInCurrentDC(), currentDCReward()};
}

bool DailyChallengeManager::DoesNeedCreateNewDailyChallengeData() const
{
	const std::vector<int> &levels = levelsInCurrentDC();
	// A stored level id may have gone from the set; -1 tells that, and also that the set itself is
	// not there.
	return currentDCExpireTimeInSeconds() < Utils::GetGMTInSeconds() || int(levels.size()) < totalPart ||
		   std::ranges::any_of(levels, [this](int id) { return GetLevelNumber(id) == -1; });
}

void DailyChallengeManager::InitDailyChallenge(bool forceToCreateNew)
{
	if(!dataManager.userData().handshakeComplete)
		return;
	// A challenge that still holds is proposed again too, because only an answer sets isReady.
	if(forceToCreateNew || DoesNeedCreateNewDailyChallengeData())
		CreateNewDailyChallengeData();
	else
		Propose(currentDCId(), levelsInCurrentDC(), Saved().rewardDataInXML());
}

void DailyChallengeManager::Update()
{
	if(dataManager.userData().handshakeComplete && DoesNeedCreateNewDailyChallengeData())
		CreateNewDailyChallengeData();
}

std::vector<int> DailyChallengeManager::LevelIds(int part) const
{
	std::vector<int> ids;
	if(const auto levels = dataManager.GetLevels(DailyChallenge::generalSetName))
		for(const LevelData &level : *levels)
			if(level.dcPartId == part)
				ids.push_back(level.id);
	return ids;
}

bool DailyChallengeManager::CreateNewDailyChallengeData()
{
	// Not ready until an answer comes; a return of true means no more than that the draw worked.
	isReady = false;
	EventManager::DailyChallengeChanged();
	std::vector<int> drawn;
	for(int part = 0; part < totalPart; ++part) {
		const std::vector<int> all = LevelIds(part);
		std::vector<int> fresh = all;
		std::erase_if(
			fresh, [&, &used = Saved().GetMarkedLevelIds(part)](int id) { return Utils::Contains(used, id); });
		// Levels do not repeat until a part has used them up: with ids 4 and 7 both marked, the
		// marks are cleared and both can be drawn again. If the list is empty even then, the part
		// has no levels.
		if(fresh.empty()) {
			Saved().UnmarkAllLevels(part, false);
			fresh = all;
		}
		if(fresh.empty()) {
			Log::Warning("Daily Challenge: Doesn't create levels");
			return false;
		}
		// Not marked as used yet; that waits for the answer, which names the levels that count.
		drawn.push_back(fresh[Random::Range(0, int(fresh.size()))]);
	}
	const std::vector<std::string> &rewards = Settings().rewardsInXML;
	if(rewards.empty()) {
		Log::Warning("Daily Challenge: There is no reward XML");
		return false;
	}
	Propose(currentDCId() + 1, drawn, rewards[Random::Range(0, int(rewards.size()))]);
	return true;
}

void DailyChallengeManager::Propose(int id, const std::vector<int> &levels, const std::string &reward)
{
	// The answer, not the proposal, decides what is stored. The callback holds this, so the
	// manager must outlive the request.
	if(BackEndReports *backEnd = dataManager.backEnd)
		backEnd->DailyLevelDataHandShake(std::to_string(id), Utils::ConvertToString(levels), reward, NextMidnight(),
			[this](const std::optional<DailyLevelData> &data) {
				if(data)
					DailyLevelHandShakeResult(*data);
			});
}

void DailyChallengeManager::DailyLevelHandShakeResult(const DailyLevelData &data)
{
	int id;
	std::vector<int> levels;
	// The answer is checked in full before the saved data is touched, so a bad one leaves the old
	// challenge as it was.
	try {
		id = Utils::ParseInt(data.dailyLevelId);
		levels = Utils::ConvertToIntArray(data.dailyLevelDescription);
	} catch(const FormatError &) {
		Log::Warning("Daily Challenge: Doesn't parse id");
		return;
	}
	if(int(levels.size()) < totalPart || data.rewardString.empty() || data.expireDateTime <= 0) {
		Log::Warning("Daily Challenge: Doesn't parse levels");
		return;
	}
	UserDailyChallengeData &saved = Saved();
	// The same id confirms the running challenge and keeps its progress.
	if(id != saved.currentDCId())
		for(const auto &mode : EnumValues<LevelMode>) {
			saved.SetHasCurrentDCPlayed(mode.value, false, false);
			// Parts that were won yesterday do not count today. Who won them all has still to see his reward.
			if(!AreAllPartsWon(mode.value))
				ClearCurrentPartData(mode.value);
		}
	// The false arguments hold back saving, so that the one Save below stores the values together.
	saved.SetCurrentDCId(id, false);
	saved.SetLevelsInCurrentDC(levels, false);
	saved.SetDCExpireTimeInSeconds(data.expireDateTime, false);
	saved.SetRewardDataInXML(data.rewardString, false);
	for(int part = 0; part < int(levels.size()); ++part)
		saved.MarkLevelAsUsed(part, levels[part], false);
	saved.Save();
	// Set before the event, so that listeners asking for the status do not get NotReady.
	isReady = true;
	EventManager::DailyChallengeChanged();
}

DCStatus DailyChallengeManager::GetStatus(LevelMode levelMode)
{
	// The order matters: a locked player gets Locked before an expired challenge would be
	// replaced, and completion is checked against a challenge that still holds. Asking for the
	// status can thus start a new draw.
	if(Settings().rewardsInXML.empty())
		return DCStatus::Error;
	if(!isReady)
		return DCStatus::NotReady;
	if(!HasEnoughLevelData())
		return DCStatus::Error;
	// Once unlocked it stays open, whatever the star count.
	const bool isOpen =
		dataManager.GetBigestLevelStarCountInSet(Level::mainLevelSetName) >= Settings().requiredLevelStars ||
		dataManager.userData().IsLevelSetUnlocked(DailyChallenge::generalSetName, LevelMode::Casual);
	if(!isOpen)
		return DCStatus::Locked;
	if(DoesNeedCreateNewDailyChallengeData())
		return CreateNewDailyChallengeData() ? DCStatus::NotReady : DCStatus::Error;
	if(Saved().IsDailyChallengeCompleted(currentDCId(), levelMode))
		return DCStatus::Completed;
	// The gap stops late starters only: a mode with a part begun, 0 or more, stays active until
	// the expiry.
	const bool canBegin = Utils::GetGMTInSeconds() < currentDCExpireTimeWithGapInSeconds();
	return canBegin || GetCurrentPart(levelMode) >= 0 ? DCStatus::Active : DCStatus::WaitingForNewLevels;
}

bool DailyChallengeManager::CanUnlockDailyChallenge()
{
	return GetStatus(LevelMode::Casual) == DCStatus::Active &&
		   !dataManager.userData().IsLevelSetUnlocked(DailyChallenge::generalSetName, LevelMode::Casual);
}

void DailyChallengeManager::UnlockDailyChallege(bool save)
{
	dataManager.userData().LevelSetUnlocked(DailyChallenge::generalSetName, LevelMode::Casual, false);
	dataManager.userData().LevelSetUnlocked(DailyChallenge::generalSetName, LevelMode::Ninja, save);
}

bool DailyChallengeManager::HasCurrentDailyChallengePlayed(LevelMode levelMode) const
{
	return Saved().HasCurrentDCPlayed(levelMode);
}

bool DailyChallengeManager::SetCurrentPart(int part, LevelMode levelMode)
{
	if(part < 0 || part >= totalPart)
		return false;
	// Ready also wipes the Completed of the part before, which AreAllPartsWon would otherwise take
	// for this one.
	Of(levelMode).part = part;
	Of(levelMode).status = DCPartStatus::Ready;
	return true;
}

void DailyChallengeManager::CurrentPartStarted(LevelMode levelMode)
{
	Saved().SetHasCurrentDCPlayed(levelMode, true, true);
}

int DailyChallengeManager::GetCurrentSwordCount(LevelMode levelMode) const
{
	return Of(levelMode).swordCount.value_or(dataManager.basicSettings()->maxFailedCountInLevel);
}

int DailyChallengeManager::GetLevelNumber(int dcLevelId) const
{
	const auto levels = dataManager.GetLevels(DailyChallenge::generalSetName);
	if(!levels)
		return -1;
	const auto it = std::ranges::find(*levels, dcLevelId, &LevelData::id);
	return it != levels->end() ? int(it - levels->begin()) + 1 : -1;
}

bool DailyChallengeManager::HasEnoughLevelData() const
{
	for(int part = 0; part < totalPart; ++part)
		if(LevelIds(part).empty())
			return false;
	return true;
}

int DailyChallengeManager::LevelCountInDailyChallenge(int levelPart) const
{
	return int(LevelIds(levelPart).size());
}

void DailyChallengeManager::EndPart(LevelMode levelMode, DCPartStatus status)
{
	// Its day may have ended as the level began. Then neither the part nor the swords left in it count for the new one.
	if(GetCurrentPart(levelMode) < 0)
		return ClearCurrentPartData(levelMode);
	Of(levelMode).status = status;
}

void DailyChallengeManager::CurrentPartCompleted(LevelMode levelMode)
{
	// Comes first, since AreAllPartsWon reads the status set here. If the day has changed, EndPart
	// has cleared the part and no reward follows.
	EndPart(levelMode, DCPartStatus::Completed);
	if(AreAllPartsWon(levelMode))
		DailyChallengeCompleted(levelMode);
}

void DailyChallengeManager::DailyChallengeCompleted(LevelMode levelMode)
{
	const int id = currentDCId();
	if(Saved().IsDailyChallengeCompleted(id, levelMode))
		return;
	// Copied now, because the next challenge will overwrite the saved data.
	wonChallenge = Today();
	const DailyChallengeReward reward = wonChallenge.reward;
	RewardManager::GiveCoins(dataManager, reward.hardCoinCount, reward.softCoinCount, "DailyChallenge");
	RewardManager::GiveGoods(dataManager, reward.vGoods, "DailyChallenge");
	// In this order, a crash in between can only make the player richer.
	dataManager.userData().Save();
	Saved().DailyChallengeCompleted(id, levelMode, true);
	if(BackEndReports *backEnd = dataManager.backEnd)
		backEnd->DailyLevelComplete(UserDailyChallengeData::GetDailyChallengeStringId(id, levelMode),
			reward.hardCoinCount, reward.softCoinCount, reward.vGoods);
	EventManager::DailyChallengeCompleted(id, levelMode);
}

void DailyChallengeManager::CollectReward()
{
	// The coins were credited on winning; this just tells the listeners. Emptying wonChallenge
	// keeps a second call from announcing them again.
	const DailyChallengeReward reward = std::exchange(wonChallenge, {}).reward;
	if(reward.hardCoinCount > 0)
		EventManager::HardCoinCountChanged();
	if(reward.softCoinCount > 0)
		EventManager::SoftCoinCountChanged();
}
