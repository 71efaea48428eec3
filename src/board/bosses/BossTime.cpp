/*
 * Starts a rewind when an action comes due, brings back one piece per further action, and stops
 * when none returns or a cut interrupts.
 */
#include "board/bosses/BossTime.h"

#include <algorithm>

void BossTime::DoAction()
{
	if(isWaitingForTheLight())
		return;
	if(!isRewinding()) {
		if(CanRewindTime())
			StartRewinding();
	} else if(!RewindTimeForOnePiece()) {
		StopRewinding(0.f);
	}
}

void BossTime::OnChangeBossHitPoint(float change)
{
	if(change <= 0.f || !AllPiecesAreItsPlace())
		return;
	// Nothing is left to turn back until the player cuts again.
	isActionEnabled = false;
	StopRewinding(1.f);
}

void BossTime::OnShapeSliced(float share)
{
	if(isActionEnabled && share <= minSlicePercent) {
		// The pause is only lengthened: .05 becomes .2, while .5 stays.
		actionTime = std::max(actionTime, SMALL_CUT_PAUSE);
		return;
	}
	EnableActions();
	StopRewinding(0.f);
}
