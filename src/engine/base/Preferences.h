#pragma once

#include <cstdint>
#include <string>

#include "engine/base/Event.h"

// Small settings kept between runs, each a name with a text or a whole number. They live in one file
// of the data folder that is replaced whole. Changes reach the disk with Save, which the frame loop also calls
// when the game pauses or quits.
namespace Preferences {

bool Has(const std::string &key);
std::string GetText(const std::string &key, const std::string &fallback = "");
int GetInt(const std::string &key, int fallback = 0);
void Set(const std::string &key, const std::string &value);
void Set(const std::string &key, const char *value);
void Set(const std::string &key, int value);
void Remove(const std::string &key);
void RemoveAll();

// The disk refused the changes.
extern Event<> OnSaveFailed;

// Hand the changes to the FileWriter. Those that it cannot write go out again with the next call.
void Save();
// Save, and wait until everything is on the disk. False when something is not.
bool Flush();

// Forget what is in memory and read the file again. For tests that change the data folder.
void Reload();

}
