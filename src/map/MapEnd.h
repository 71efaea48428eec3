#pragma once

#include "engine/scene/Sequence.h"

// The clouds at the end of the map, behind which new levels are being made. They billow.
class MapEnd : public Component {
protected:
	void Created() override;
};
