#include "level/LevelObjectData.h"

#include "core/Math.h"

void LevelObjectData::UpdatePositionOnPath()
{
	if(pathData.IsPath())
		position = Math::PointOnSpline(pathData.points, pathData.positionOnPath);
}
