#pragma once

#include <string>
#include <vector>

#include "board/BoardKeeper.h"
#include "board/Slash.h"
#include "core/GameTypes.h"
#include "engine/scene/Describe.h"

class AssetManager;
class BoundaryShape;
class Camera;
class GameSoundManager;
class MusicManager;
struct LevelData;
struct LevelObstacleData;
struct LevelStageData;
struct LevelStarData;
struct PathData;

// Runs one level: builds its stages, turns the player's slashes into cuts, and decides when a stage or the level is won
// or lost. One lives in the scene "Game" for as long as the scene does.
class GameController : public BoardKeeper {
public:
	static void Describe(Description<GameController> &d);

	// The cameras of the running level, or none: the one that sees the board, and the one for what lies over it.
	static Camera *cameraPerspective();
	static Camera *cameraOrthographic();

	// What runs, and how far it is

	GameStatus status() const { return _status; }
	GameMode gameMode() const { return _gameMode; }
	const std::string &levelSetName() const { return _levelSetName; }
	LevelMode levelMode() const { return _levelMode; }
	// From 1; the stage from 0.
	int level() const { return _level; }
	int stage() const { return _stage; }
	const LevelData &levelData() const { return *_levelData; }
	const LevelStageData &stageData() const { return *_stageData; }
	bool isPaused() const { return _isPaused; }
	bool isTutorialEnabled() const { return _isTutorialEnabled; }
	bool isDebugMode() const { return _isDebugMode; }
	SlashType slashType() const { return _slashType; }

	// What the things on the board need

	BoundaryShape &boundaryShape() const override;
	GameSoundManager &soundManager() const;
	MusicManager &musicManager() const;
	AssetManager &assetManager() const;

	// Put something on the board. None when its kind has no template. New things stand still until the stage starts.
	Star *AddStar(const LevelStarData &data);
	Star *AddStar(StarType type, vec2 position, float angle, const PathData &path, bool changing, float scale) override;
	void AddStar(Star &star) override;
	Obstacle *AddObstacle(const LevelObstacleData &data);
	// Put iron on the edge of the board that starts at that corner.
	IronEdge *AddIronEdge(int shapePointIndex);
	void DetachObject(MoveableObject &object) override;
	void RemoveObject(MoveableObject &object) override;

	// The player was hurt there: a shield takes it, or a sword breaks.
	virtual void PlayerHadDamage(vec3 damagePosition);
	void Shake(float magnitude, float time, bool shakeBackground = true, float maxMagnitudeTime = 0.f,
		bool useUnscaledTime = false) override;

protected:
	GameStatus _status = GameStatus::Initializing;
	GameMode _gameMode = GameMode::Standard;
	std::string _levelSetName;
	LevelMode _levelMode = LevelMode::Casual;
	int _level = 0;
	int _stage = -1;
	std::shared_ptr<const LevelData> _levelData;
	const LevelStageData *_stageData = nullptr;
	bool _isPaused = false;
	bool _isTutorialEnabled = false;
	bool _isDebugMode = false;
	SlashType _slashType = SlashType::Normal;
};
