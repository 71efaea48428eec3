#pragma once

#include "level/LevelObjectData.h"
#include "level/LevelXml.h"

namespace LevelXml {

// The table of a kind of board object: its own fields around those that all kinds share.
template<class R>
Fields<R> ObjectFields(Fields<R> before, Fields<R> after)
{
	Fields<R> fields = std::move(before);
	fields.push_back({"p", &R::position});
	fields.push_back({"path", &R::pathData, [](const R &, const PathData &path) { return path.IsPath(); }});
	fields.push_back(Flag<R>("ub", &R::unbinded));
	fields.insert(fields.end(), after.begin(), after.end());
	return fields;
}

}
