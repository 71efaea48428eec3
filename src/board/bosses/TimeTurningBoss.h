#pragma once

#include "board/bosses/Boss.h"
#include "board/bosses/BossAttackFx.h"
#include "stagecraft/GameSoundPlayer.h"

// A boss who can turn time back: the pieces that the player has cut off return to the board, one after the other, and
// each heals him.
class TimeTurningBoss : public Boss {
public:
	static void Describe(Description<TimeTurningBoss> &d);

	void Init(const LevelBossData &data, const BossSettings &settings, LevelMode levelMode, BossArena &arena) override;
	void Reset() override;

protected:
	// A cut that takes less of the board does not disturb him.
	static constexpr float minSlicePercent = .002f;
	// After such a cut he waits at least that long for the next piece, in seconds.
	static constexpr float SMALL_CUT_PAUSE = .2f;

	bool isRewinding() const { return rewinding != Rewinding::No; }
	// The first piece comes back when the light of the attack is full. Until then there is nothing to do.
	bool isWaitingForTheLight() const { return rewinding == Rewinding::Begins; }
	bool CanRewindTime() const;
	bool AllPiecesAreItsPlace() const;
	void StartRewinding();
	void StopRewinding(float delay);
	// Whether a piece came back.
	bool RewindTimeForOnePiece();

	float comboDelay = 0.f; // seconds between two pieces

private:
	enum class Rewinding { No, Begins, Runs };

	Rewinding rewinding = Rewinding::No;
	Ref<BossAttackFx> timeAttackFx;
	Ref<GameSoundPlayer> soundPlayer;
};
