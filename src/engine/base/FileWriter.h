#pragma once

#include <filesystem>
#include <functional>
#include <string>

// Writes files beside the game, in the order in which they were handed over, so that a slow disk never holds up a
// frame. Whoever reads, renames or deletes such a file calls Finish first.
namespace FileWriter {

// Replace the file whole (see AtomicFile), soon, and keep the old one as its previous version (see Files). Update then
// tells whether that worked.
void Replace(const std::filesystem::path &file, std::string content, std::function<void(bool written)> done = nullptr);

// Add lines to a log (see Files).
void AppendToLog(const std::filesystem::path &file, std::string lines, size_t limit);

// Tell the results that came in since the last call. Called each frame.
void Update();

// Wait until everything is on the disk. Called when the game pauses; the end of the program waits by itself.
void Finish();

}
