/*
 * Serves the objects on a stage: picks a start angle, compares two objects by what a file holds,
 * and sets a position from the path.
 */
#include "level/LevelObjectData.h"

#include "core/Math.h"
#include "engine/base/Random.h"

float PickStartAngle(StartAngleType type, float angleStart, float angle)
{
	switch(type) {
	case StartAngleType::Random:
		return Random::Range(0.f, 360.f);
	case StartAngleType::Range:
		// Here angle is the width of the range: an angleStart of 30 and an angle of 60 give 30 to
		// 90.
		return Random::Range(angleStart, angleStart + angle);
	default:
		return angle;
	}
}

bool LevelObjectData::operator==(const LevelObjectData &other) const
{
	return position == other.position && pathData == other.pathData && unbinded == other.unbinded;
}

void LevelObjectData::UpdatePositionOnPath()
{
	// Without a path the position stays as it is.
	if(pathData.IsPath())
		position = Math::PointOnSpline(pathData.points, pathData.positionOnPath);
}
