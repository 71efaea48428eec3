#pragma once

#include "core/GameTypes.h"
#include "ui/BottomPopup.h"
#include "ui/FacebookButton.h"
#include "ui/LoaderAnimation.h"
#include "ui/popups/FriendRow.h"

struct ScoreEntry;

// A friend's place and score in a level.
class LeaderboardItem : public FriendRow {
public:
	static void Describe(Description<LeaderboardItem> &d);

	void Init(const ScoreEntry &entry);

private:
	Ref<Label> labelNumber, labelScore;
};

// The strip below a level's popups with the friends who played that level, best first; or the button that connects the
// player with them.
class LeaderboardPopup : public BottomPopup {
public:
	static void Describe(Description<LeaderboardPopup> &d);

	void Init(const std::string &levelSetName, LevelMode levelMode, int level);
	// While the scores are on their way.
	void ShowLoader() { loader->Show(0.f); }
	void HideLoader(bool withAnimation) { loader->Hide(withAnimation); }

protected:
	void Enabled() override;
	void OnButtonStatusChanged(bool status) override { scroller->inputEnabled = status; }

private:
	void UpdateContent();
	// Whether there are any scores.
	bool FillList();
	void OnLeaderboardUpdated(const std::string &levelSetId, int levelNumber);
	void OnLeaderboardUpdateFailed(const std::string &levelSetId, int levelNumber);
	void On_ButtonUp(Button *button);

	std::string levelSetId;
	int level = 0;
	std::vector<Ref<LeaderboardItem>> items;
	Ref<FacebookButton> btnFacebook;
	Ref<Scroller> scroller;
	Ref<Object> scrollContent;
	Ref<LoaderAnimation> loader;
};
