#pragma once

#include <string_view>

#include <nlohmann/json_fwd.hpp>

#include "core/NameTable.h"

// Helpers for the statistics of purchases.
namespace UserStatsTools {

// The last part of a store's product id: "pack" of "a.b.pack".
std::string_view GetIAPPackageName(std::string_view uniformId);

// The same counts under the package names.
NameCounts ReduceToPackageNames(const NameCounts &counts);

nlohmann::ordered_json ToJson(const NameCounts &counts);

}
