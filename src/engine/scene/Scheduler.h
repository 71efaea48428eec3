#pragma once

#include "engine/scene/Routine.h"

// What the frame does with the routines and sequences that run. Called by World::Step alone.
namespace Scheduler {

// Go on with the routines whose wait at this moment of the frame is over.
void ResumeRoutines(Routine::Condition::Moment moment);
void AdvanceSequences();

}
