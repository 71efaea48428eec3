/*
 * Ties each component class to the name under which it is registered.
 */
#include "board/bosses/Components.h"

#include "board/bosses/BossGeneral.h"
#include "board/bosses/BossIron.h"
#include "board/bosses/BossSmoke.h"
#include "board/bosses/BossSmokeAttack.h"
#include "board/bosses/BossSmokeBomb.h"
#include "board/bosses/BossTime.h"
#include "board/bosses/Pendulum.h"

void RegisterBossComponents()
{
	RegisterComponent<BossAnimator>("BossAnimator");
	RegisterComponent<BossAttackFx>("BossAttackFx");
	RegisterComponent<BossGeneral>("BossGeneral");
	RegisterComponent<BossIron>("BossIron");
	RegisterComponent<BossSmoke>("BossSmoke");
	// The bomb and its cloud need entries too, since the smoke code fetches these components from
	// instantiated templates. TimeTurningBoss has none, as it serves only as a base class.
	RegisterComponent<BossSmokeAttack>("BossSmokeAttack");
	RegisterComponent<BossSmokeBomb>("BossSmokeBomb");
	RegisterComponent<BossTime>("BossTime");
	RegisterComponent<Pendulum>("Pendulum");
}
