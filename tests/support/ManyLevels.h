#pragma once

#include "core/Crypto.h"
#include "core/FileUtils.h"
#include "core/Keys.h"
#include "engine/base/Files.h"
#include "engine/base/Preferences.h"

// As if a newer set of levels had been downloaded: those of the game again and again, as many as the map will hold one
// day. Call it before the game starts.
inline void UseManyLevels()
{
	std::string text = *FileUtils::LoadEncryptedResources("Data/LevelData", Keys::GameData());
	const size_t begin = text.find("<lvl"), end = text.rfind("</lvl>") + 6;
	const std::string levels = text.substr(begin, end - begin);
	for(int i = 0; i < 15; ++i)
		text.insert(end, levels);
	AtomicFile::Replace(Files::DataFolder() / "Data/LevelData", Crypto::Encrypt(text, Keys::GameData()));
	Preferences::Set("LastDownladedLevelDataVersion", 1000);
}
