#pragma once

#include <memory>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "board/Slash.h"
#include "board/bosses/Boss.h"
#include "core/IntersectionPoint.h"
#include "data/UserLevelDifficultyData.h"
#include "engine/render/Camera.h"
#include "engine/scene/Sequence.h"
#include "level/LevelData.h"
#include "online/AchievementData.h"
#include "play/Combo.h"
#include "play/GameBackground.h"
#include "play/GameBoard.h"
#include "play/GameSoundManager.h"
#include "play/HelpOffers.h"
#include "play/LevelStats.h"
#include "play/NewScoreKeeper.h"
#include "play/SlashInput.h"
#include "play/SlashLineController.h"
#include "play/StageHud.h"
#include "play/powerups/BonusController.h"
#include "play/powerups/BoosterController.h"
#include "play/powerups/BuddhaFx.h"
#include "play/tutorial/TutorialManager.h"
#include "shape/BoundaryShape.h"
#include "stagecraft/CameraFade.h"
#include "stagecraft/MusicManager.h"
#include "ui/popups/PlayedLevel.h"

class AssetManager;
class Popup;

// Runs one level: builds its stages, turns the player's slashes into cuts, and decides when a stage or the level is won
// or lost. One lives in the scene "Game" for as long as the scene does.
//
// Its source is split by topic: GameController.cpp starts the level and follows the game's events, and behind that name
// stand Stage (a stage is built and taken down), Flow (from stage to stage, to the result), Slice (a slash becomes a
// cut), Objects (what is on the board), Boss (the fight with one), Damage (hits and swords) and PowerUps (what bonuses
// and boosters do). Beside it, SlashInput watches the finger, HelpOffers offers the player help, and StageHud is what
// lies over the board.
class GameController : public PlayedLevel, public BossArena {
public:
	static void Describe(Description<GameController> &d);

	// The cameras of the running level, or none: the one that sees the board, and the one for what lies over it.
	static Camera *cameraPerspective() { return Camera::Find("PerspectiveCamera"); }
	static Camera *cameraOrthographic() { return Camera::Main(); }

	virtual bool isNinjaPlusMode() const { return false; }

	// What runs, and how far it is

	GameStatus status() const { return _status; }
	GameMode gameMode() const { return _gameMode; }
	// Where nobody comes to fight, the board alone decides.
	static GameMode ModeOf(const LevelStageData &stage);
	const std::string &levelSetName() const override { return _levelSetName; }
	LevelMode levelMode() const override { return _levelMode; }
	bool isDailyChallengeLevel() const override { return _levelSetName == "DailyChallenge"; }
	bool hasLevelPlayed() const override { return _hasLevelPlayed; }
	// From 1; the stage from 0.
	int level() const override { return _level; }
	int stage() const { return _stage; }
	const LevelData &levelData() const { return *_levelData; }
	const LevelStageData &stageData() const { return *_stageData; }
	bool isPaused() const { return _pauseRetainCount > 0; }
	// Whether it is the player's turn: he can press buttons, catch bonuses, and slash unless a lesson shows him
	// something else. Nothing but the state of the level decides this, so whatever stops play has only to say so there.
	bool MayPlayerAct() const
	{
		return _status == GameStatus::Playing && !isPaused() && !help.isPending() && !IsCovered();
	}
	bool MayPlayerSlash() const { return MayPlayerAct() && _tutorialManager->AllowsSlashes(); }
	bool isTutorialEnabled() const { return _isTutorialEnabled; }
	// Whether what the player does now can earn achievements.
	bool CountsDeeds() const { return !_isTutorialEnabled && !isNinjaPlusMode(); }
	bool isFingerOnBoard() const { return slashInput->isFingerDown(); }
	SlashType slashType() const { return _slashType; }
	int swordCount() const { return _swordCount; }
	int remainingSlashCount() const { return _remainingSlashCount; }
	// The shares of the board that are left and that must remain, and what is still to cut. Against a boss it is what
	// he has left of his hit points.
	float shapePercent() const { return _shapePercentage; }
	float targetPercent() const { return _targetPercentage; }
	float leftPercent() const { return _boss ? _boss->life() : _shapePercentageAdjusted - _targetPercentage; }
	// None on other stages.
	Boss *boss() const { return _boss.Get(); }
	LevelResult Result() const override;
	StageProgress Progress() const override;

	// What the things on the board need

	// There is none for a moment between two stages.
	bool hasBoard() const override { return bool(_boundaryShape); }
	BoundaryShape &boundaryShape() const override { return *_boundaryShape; }
	GameSoundManager &soundManager() const { return *_soundManager; }
	AssetManager &assetManager() const;
	GameBoard &gameBoard() const { return *_gameBoard; }
	TutorialManager &tutorialManager() const { return *_tutorialManager; }
	NewScoreKeeper &scoreKeeper() { return *_scoreKeeper; }
	LevelStats &levelStats() const { return *_levelStats; }
	std::vector<Ref<MoveableObject>> AllObjects() const { return objects.All(); }
	// Stars that power-ups can explode; iron that a thunderbolt can destroy, and iron that a power slash can cut.
	int explodableStarCount() const { return _explodableStarCount; }
	int removeableIronObjectCount() const { return _removeableIronObjectCount; }
	int sliceableIronObjectCount() const { return _sliceableIronObjectCount; }

	// Put something on the board. None when its kind has no template. New things stand still until the stage starts.
	Star *AddStar(const LevelStarData &data);
	Star *AddStar(StarType type, vec2 position, float angle, const PathData &path, bool changing, float scale) override;
	void AddStar(Star &star) override;
	Obstacle *AddObstacle(const LevelObstacleData &data);
	IronEdge *AddIronEdge(int shapePointIndex) override { return AddIronEdge(shapePointIndex, {}); }
	IronEdge *AddIronEdge(int shapePointIndex, const LevelObjectActionSettings &settings);
	void AddDecoration(const LevelDecalData &data);
	void DetachObject(MoveableObject &object) override;
	void RemoveObject(MoveableObject &object) override;

	// Whether something stops the finger on that stretch; the player or the iron has felt it then.
	bool CheckHazards(vec2 from, vec2 to);
	bool CheckBodies(vec2 from, vec2 to);
	bool CheckIronEdgesCollide(vec2 from, vec2 to);
	bool CheckCollideOutOfTheShape(vec2 from, vec2 to);
	// Cut the board from crossing to crossing, as far as nothing forbids it. Whether it was cut at all.
	virtual bool SliceShape(const std::vector<IntersectionPoint> &crossings);
	// The player was hurt there: a shield takes it, or a sword breaks.
	virtual void PlayerHadDamage(vec3 damagePosition);
	void ObjectSliced(const std::string &name) override { _levelStats->ObjectSliced(name); }
	void Shake(float magnitude, float time, bool shakeBackground = true, float maxMagnitudeTime = 0.f,
		bool useUnscaledTime = false) override;

	// What the boss of a stage does

	void RememberCuts() override;
	std::optional<float> UndoCut() override;
	void BossAttacked(BossType type) override { _levelStats->BossAttacked(type); }
	void StartTutorial(const std::string &name) override;
	// Explain what the player has just met for the first time. False when he knows it, or has no time for it.
	bool TeachOnce(const std::string &name);
	void BossBoosterSelected(int boosterLevel) override;
	void BossBossterDismissed() override { help.BossBossterDismissed(); }
	void ShowBossLife(float share, float slicePower) override { hud->bar().SetPercentage(share, slicePower); }
	// Fight him with a stronger sword: 1 or 2, or 0 for the plain one.
	void SetBossBooster(int boosterLevel);

	// How its time goes

	// Hold the level, and let it go on when as many resumes have come as pauses.
	virtual void Pause();
	virtual void Resume();
	// Have all on the board come to rest over so many seconds.
	void Stop(float slowDownTime);
	// Call that after so many seconds of real time. They do not count while a popup covers the level.
	void After(float seconds, std::function<void()> call);
	// How fast the game's time runs, at once or over some seconds.
	virtual void SetGameSpeed(float newSpeed);
	virtual void SetGameSpeed(float newSpeed, float time);
	float gameSpeed() const { return _gameSpeed; }
	// Have it come to rest over so many seconds, until the lesson is over. Slow time ends, or its end would wake it.
	void StopTimeForLesson(float seconds);

	// What popups have it do

	static void ShowPopup(Popup *popup, bool withAnimation = true);
	void ResetLevel() override;
	// The levels of the daily challenge have no place on the map.
	void GoBackToMap() override { GoBackToMap(isDailyChallengeLevel() ? -1 : _level, false); }
	void GoBackToMap(int levelToShow, bool openNewLevel) override;
	void ReStartStage() override;
	void RefreshStage() override;
	void UseSaveMe() override;
	void UseExtraSlashBooster() override;
	void UseExtraSwordBooster() override;
	void LevelFailedBySaveMeHelperPopup() override { BreakTheSword(0.f); }
	void LevelFailedByExtraSlashHelperPopup() override { BreakTheSword(0.f); }
	void LevelFailedByExtraSwordHelperPopup() override { LevelFailed(0.f); }

	// What power-ups and boosters do to the level

	virtual void ExplodeStarByPowerUp(Star &star, bool isBonus);
	virtual void FreezeStarByPowerUp(Star &star);
	virtual void ChageStarToBambooByPowerUp(Star &star);
	// Time runs slowly, until it is over or ended early; in zen mode with music of its own.
	virtual void OnBuddhaPowerUpStart();
	virtual void OnBuddhaPowerUpDidFinish();
	virtual void OnBuddhaPowerUpInterrupted();
	virtual void OnBuddhaPowerUpTimerRewinded();
	virtual void OnBuddhaPowerUpZenModeStart();
	virtual void OnBuddhaPowerUpZenModeDidFinish() { PlayGameMusic(); }
	// Slashes go through iron.
	virtual void OnPowerSlashPowerUpStart();
	virtual void OnPowerSlashPowerUpDidFinished();
	void OnPowerComboEnd();
	// A gust over the board that blows fires out.
	virtual void OnDragonBreathPowerUpUsed();
	virtual void OnExtraSlashPowerUpUsed(bool isPreBooster);
	virtual void OnExtraBambooPowerUpUsed();
	virtual void OnExtraSwordPowerUpUsed();
	// The show of the boosters that the player brought along is over.
	virtual void OnPowerUpShowEnd();

protected:
	void Created() override;
	void Enabled() override;
	void FirstFrame() override;
	void Update() override;
	void LateUpdate() override;
	void Destroyed() override;
	void ApplicationPaused(bool isPaused) override;

	// The level

	// Whether there is such a level to play.
	virtual bool SetLevelData();
	void InitScoreKeeper();
	virtual void SetScene();
	// 0 in levels that are played without.
	virtual int SwordsForLevel() const;
	virtual void SetSwordCount(int count, bool withAnimation);
	// Popups cover the level: nothing begins, and nothing ends, below them.
	static bool IsCovered();
	// Switch the buttons and bonuses on or off.
	void SetInteractionEnabled(bool enabled);
	void OnPhysicalBackButtonPressed();
	void OnPauseButtonPressed() { ShowPausePopup(true); }
	void ShowPausePopup(bool withAnimation);
	void DoStatisticsJobs();
	// Put the finger on what the step is about, and see to it that nothing else takes touches.
	void OnTutorialActionReady(TutorialAction *action);

	// A stage

	virtual void SetStage(int stageIdx, bool withAnimation);
	// The back end wants the level easier or harder. It can say so until the first stage begins.
	void OnUserLevelDifficultyChanged(const UserLevelDifficultyData &newDifficulty);
	void ApplyDifficulty();
	void ApplyDifficulty(Star &star) const;
	void CreateBoard();
	void AddBoss();
	// A share of the board as it counts for the player.
	float AdjustShare(float share) const
	{
		return share * (_slicePercentageModifier > 0.f ? _slicePercentageModifier : 1.f);
	}
	bool IsStageWon() const { return _boss ? _boss->isBeaten() : _shapePercentageAdjusted <= _targetPercentage; }
	void AddStageObjects();
	// The slashes of a stage; 0 for any number.
	virtual int SlashBudget() const
	{
		constexpr int MOST = 999; // three digits have room in the counter
		return _levelMode == LevelMode::Ninja ? std::min(_stageData->slashCount, MOST) : 0;
	}
	// What of it the player has when the stage begins, for the first time or again.
	virtual int SlashesAtStart() const { return targetSlashCount; }
	virtual void TakeSlash() { SetRemainingSlashCount(_remainingSlashCount - 1, true, false, true); }
	void SetRemainingSlashCount(int slashCount, bool withShake, bool withCountAnimation, bool withWarningFadeAnimation);
	// Everything on the board moves at this share of its speed.
	void ChangeAllObjectsSpeedFactor(float speed, float time);
	void SetObjectsInMotion();
	void UnlinkAllShapeObjects();
	void ClearStageForNextStage();

	// From stage to stage

	// Wait in a routine as After does.
	Routine::Condition Delay(float seconds);
	virtual void StartGame(float delay);
	// First hand the player the booster that he has reached, or offer him those that help from the start.
	void StartStageWithUnlockedBoosterCheck();
	virtual bool ShouldOfferPrebooster() const;
	void StartStageWithUnlockedBooster();
	// Have the player learn a booster where he can use it for the first time.
	void TeachBooster();
	// Let what the player brought along take effect; the stage waits for it.
	virtual void UsePreBoosters();
	// False where it is of no use. Otherwise it flies to its place, and an item is spent if one is to be.
	bool UsePreBooster(BoosterType type, bool dropItemCount);
	virtual void StartStageWithPreBoosterCheck();
	void StartStageAfterAllChecks(float delay);
	void PlayGameMusic() { PlayGameMusic(_gameMode); }
	void PlayGameMusic(GameMode mode);
	// After help: the player goes on where he was, or from the stage's beginning when he had lost it.
	void ResumeStoppedGame(float speedUpTime);
	bool IsLastStage() const { return _stage + 1 == int(_levelData->stages.size()); }
	// Which one is played for the stage.
	virtual int Jingle() const { return _stage; }
	// Tell analytics, with one of its functions, how the stage goes.
	using StageReport = void(const std::string &levelSetName, LevelMode levelMode, int level, int stage);
	virtual void ReportStage(StageReport *report) const { report(_levelSetName, _levelMode, _level, _stage); }
	// Tell achievements, with one of their functions, how the stage went.
	void ReportFeat(void (*report)(const StageFeat &)) const;
	virtual void StageFailed();
	virtual void StageCompleted();
	void SlowDownForNextStage();
	virtual Routine NextStage();
	virtual void LevelCompleted();
	virtual void LevelFailed(float actionDelay);
	// The player has what the level earned, or has lost what it cost, from then on.
	virtual void RecordLevelComplete();
	virtual void RecordLevelFail();
	ShowReason LeaveReason() const;
	// Wipe over the screen and build the stage anew behind it.
	void PlayStageRefreshAnimation();
	// Forget everything about the running play; with its objects, build the stage anew.
	virtual void Reset(bool resetGameObjects);
	void OnLevelCompleteAnimationDidFinish();

	// From the slash to the cut

	// A cut took that much, as a share of what it left.
	virtual void ThrowBonus(float share, const IntersectionPoint &point1, const IntersectionPoint &point2, vec3 push)
	{
		_bonusCtrl->ThrowBonus(share, point1, point2, push);
	}
	// Whether the board was cut.
	virtual bool CreateSlices(const IntersectionPoint &point1, const IntersectionPoint &point2);
	// Count and score a cut share of the board. Gives the share as it counts towards the stage's end.
	virtual float ApplySlice(float cut);
	// Show the player that the board cannot be cut there.
	void RefuseSlice(vec2 from, vec2 to);
	virtual void OnShapeSliced(int slices, float slicePercentage);
	void ShowSlashParticles(const BoardCut &cut);

	// What is on the board

	// Whether a slash there meets a star or another danger.
	bool WouldHurt(vec2 from, vec2 to) const;
	bool Suffer(const MoveableObject &object, const SlashHit &hit, vec2 from);
	void SliceCollidedWithIron(vec3 position, float angle);
	// Which of the two pieces must stay. Both: the cut is refused.
	struct SidesToKeep {
		bool first = false;
		bool second = false;
	};
	SidesToKeep DecideToRemaningPart(const ShapeOutline::Slices &slices, const Slash &slash) const;
	void UpdateObjectCounts();

	// Hits and swords

	void PlayDamageAnimation(vec3 position);
	// Its halves fall from there.
	void ShowBrokenSword(vec3 position);
	virtual void BreakTheSword(float actionDelay);
	// Begin the board anew after so many seconds. Whoever fights a boss there is first offered help.
	void TryStageAgain(float delay);

	void SetSlashType(SlashType type);

	GameStatus _status = GameStatus::Initializing;
	GameMode _gameMode = GameMode::Standard;
	std::string _levelSetName;
	LevelMode _levelMode = LevelMode::Casual;
	int _level = 0;
	int _stage = -1;
	std::shared_ptr<const LevelData> _levelData;
	const LevelStageData *_stageData = nullptr;
	UserLevelDifficultyData difficulty;
	bool _hasLevelPlayed = false;
	bool _hasLevelStarted = false;
	bool isPlayedAgain = false;
	bool _isTutorialEnabled = false;
	// The player watches an advert before the stage goes on.
	bool isAdOpen = false;
	bool _isGameWaitPreBoostersForStart = false;
	// What the player brought along helps in every stage, but costs one item a level.
	std::set<BoosterType> activePreBoosters;
	// It comes into the bar before the first stage begins.
	BoosterType _newUnlockedBooster = BoosterType::None;
	int _pauseRetainCount = 0;
	// What the buttons and bonuses were told last.
	bool isInteractionEnabled = false;

	// Shares of the board as it was when the stage began. The adjusted one is what counts for the player.
	float _targetPercentage = 0.f;
	float _shapePercentage = 1.f;
	float _shapePercentageAdjusted = 1.f;
	float _slicePercentageModifier = 1.f;
	// Hit points that a cut of the whole board takes from a boss.
	float _bossBoosterPower = 100.f;
	// 0 without a limit.
	int targetSlashCount = 0;
	int _remainingSlashCount = 0;
	int _swordCount = -1;
	int _defaultSwordCount = 0;
	// The one that a later part of a challenge brings.
	bool hasSwordComeBack = false;
	SlashType _slashType = SlashType::Normal;
	SlashType defaultSlashType = SlashType::Normal;
	float _gameSpeed = 1.f;
	float _oldGameSpeed = 1.f;
	float _ax = 0.f; // the tilt, as smoothed
	double _lastShieldUseTime = -1.;
	double lastIronHitPlayTime = -1.;

	bool willUpdateObjectCounts = false;
	int _explodableStarCount = 0;
	int _removeableIronObjectCount = 0;
	int _sliceableIronObjectCount = 0;

	std::unique_ptr<NewScoreKeeper> _scoreKeeper;
	std::unique_ptr<LevelStats> _levelStats;
	HelpOffers help{*this};

	// Of the scene
	Ref<GameSoundManager> _soundManager;
	Ref<MusicManager> _musicManager;
	Ref<CameraFade> _cameraFade;
	Ref<GameBoard> _gameBoard;
	Ref<PowerUpController> _powerUpCtrl;
	Ref<BoosterController> _boosterCtrl;
	Ref<BonusController> _bonusCtrl;
	Ref<Combo> combo;
	Ref<TutorialManager> _tutorialManager;
	Ref<StageHud> hud;
	Ref<SlashInput> slashInput;
	Ref<SlashLineController> _slashLineCtrl;
	Ref<ParticleEmitter> slashParticles;
	Ref<Object> fxContainer;

	// Made for a level or a stage
	Ref<GameBackground> _bg;
	Ref<BoundaryShape> _boundaryShape;
	Ref<Boss> _boss;
	Ref<BuddhaFx> buddhaFx;
	Ref<Object> refreshPanel;
	Sequence refreshAnimation;
	Sequence speedChange;
	Color _slashParticleColor1{1.f}, _slashParticleColor2{1.f};
};
