/*
 * Holds the rewinding that derived bosses steer. StartRewinding plays the effect, and its callback
 * moves the state from Begins to Runs and brings back the first piece. Later pieces come from the
 * derived class calling RewindTimeForOnePiece, until StopRewinding or Reset returns the state to
 * No.
 */
#include "board/bosses/TimeTurningBoss.h"

#include "shape/BoundaryShape.h"
#include "stagecraft/SoundManager.h"

void TimeTurningBoss::Describe(Description<TimeTurningBoss> &d)
{
	d.Field("timeAttackFx", &TimeTurningBoss::timeAttackFx);
	d.Field("soundPlayer", &TimeTurningBoss::soundPlayer);
}

void TimeTurningBoss::Init(
	const LevelBossData &data, const BossSettings &settings, LevelMode levelMode, BossArena &newArena)
{
	newArena.RememberCuts();
	Boss::Init(data, settings, levelMode, newArena);
}

void TimeTurningBoss::Reset()
{
	Boss::Reset();
	rewinding = Rewinding::No;
	timeAttackFx->Reset();
	soundPlayer->Stop();
}

bool TimeTurningBoss::CanRewindTime() const
{
	return arena().hasBoard() && arena().boundaryShape().IsReadyForGetBackPiece();
}

bool TimeTurningBoss::AllPiecesAreItsPlace() const
{
	return !arena().hasBoard() || arena().boundaryShape().IsHistoryEmpty();
}

void TimeTurningBoss::StartRewinding()
{
	rewinding = Rewinding::Begins;
	StartAttack(BossAnimator::Attack::Cast, "Boss Time Attack");
	soundPlayer->Play(AudioClip::Load("Boss Time Loop"), 1.f, 0.f, 0.f, true);
	timeAttackFx->Play([this] {
		if(!isPlaying)
			return;
		// Set before the piece returns, so that a StopRewinding reached during that call is not
		// overwritten.
		rewinding = Rewinding::Runs;
		RewindTimeForOnePiece();
	});
}

void TimeTurningBoss::StopRewinding(float delay)
{
	// Callers may ask for a stop at any cut, and one that finds no rewind must leave the animation
	// and sound alone.
	if(!isRewinding())
		return;
	rewinding = Rewinding::No;
	bossAnimator->StopAttackMode();
	timeAttackFx->Stop(delay);
	soundPlayer->Stop(.75f, delay);
}

bool TimeTurningBoss::RewindTimeForOnePiece()
{
	const std::optional<float> damage = arena().UndoCut();
	// When nothing came back, the action count and the waiting time stay as they were.
	if(!damage)
		return false;
	++actionCount;
	// The next piece follows after the combo delay instead of the usual action time.
	actionTime = comboDelay;
	if(SoundManager *sounds = SoundManager::Instance())
		sounds->Play("Boss Time Piece");
	Heal(*damage);
	return true;
}
