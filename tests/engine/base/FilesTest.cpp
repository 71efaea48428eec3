/*
 * Checks that files are replaced whole or not at all, that background writes keep their order, and
 * that the data folder belongs to one process at a time. Full disks, kills and a second game are
 * played out with real child processes, so the test process stays unharmed. Each test works in a
 * temporary folder of its own and then looks at the content, the names or the status that it finds
 * there.
 */
#include "engine/base/Files.h"

#include <chrono>
#include <csignal>
#include <gmock/gmock.h>
#include <random>
#include <sys/resource.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

#include "engine/base/FileDescriptor.h"
#include "engine/base/FileWriter.h"
#include "engine/base/Log.h"
#include "support/FullDisk.h"
#include "support/TempFolder.h"

namespace fs = std::filesystem;
using testing::ElementsAre;

namespace {

// Runs the work in a process of its own and gives its answer.
template<class Work>
bool InChild(Work work)
{
	// Limits, signal settings and locks that the work changes stay in the child.
	const pid_t child = fork();
	// _exit skips the exit handlers and buffered output that the child inherited from the test
	// program.
	if(child == 0)
		_exit(work() ? 0 : 1);
	int status = 0;
	waitpid(child, &status, 0);
	// A child that was killed by a signal counts as a failure.
	return WIFEXITED(status) && WEXITSTATUS(status) == 0;
}

std::vector<std::string> Names(const fs::path &folder)
{
	std::vector<std::string> names;
	for(const auto &entry : fs::directory_iterator(folder))
		names.push_back(entry.path().filename());
	// A directory is listed in no particular order, so the names are sorted to be comparable.
	std::ranges::sort(names);
	return names;
}

}

TEST(AtomicFile, ReplacesTheFileForThePlayerAlone)
{
	const TempFolder folder;
	const fs::path file = folder / "a/b/save";
	EXPECT_TRUE(AtomicFile::Replace(file, "old"));
	// The zero in the middle shows that the length counts, not the end of a C string.
	EXPECT_TRUE(AtomicFile::Replace(file, std::string_view("n\0w", 3)));
	EXPECT_EQ(Files::Read(file).content, std::string("n\0w", 3));
	// A single name also means that no temporary file is left beside it.
	EXPECT_THAT(Names(file.parent_path()), ElementsAre("save"));
	struct stat info;
	ASSERT_EQ(stat(file.c_str(), &info), 0);
	EXPECT_EQ(info.st_mode & 0777, 0600u);
}

TEST(AtomicFile, KeepsTheOldFileWhenTheDiskIsFull)
{
	const TempFolder folder;
	const fs::path file = folder / "save";
	ASSERT_TRUE(AtomicFile::Replace(file, "old"));
	EXPECT_TRUE(InChild([&] {
		// By default this signal kills a process that writes past its file size limit. Ignored, it
		// lets the write fail with an error, as on a full disk.
		signal(SIGXFSZ, SIG_IGN);
		const rlimit limit{4096, 4096};
		setrlimit(RLIMIT_FSIZE, &limit);
		return !AtomicFile::Replace(file, std::string(100000, 'x')) && Log::TakeErrors().size() == 1;
	}));
	EXPECT_EQ(Files::Read(file).content, "old");
	EXPECT_THAT(Names(file.parent_path()), ElementsAre("save"));
}

// A process that saves all the time is killed at random moments. VORLIK_KILLS sets how often.
TEST(AtomicFile, IsWholeWheneverTheProgramIsKilled)
{
	const TempFolder folder;
	const fs::path file = folder / "save";
	// Each version is one letter repeated, and neighbours differ in letter and length. Version 8
	// is 29000 times 'i'. A mixture shows by its letters, a cut by its length.
	const auto content = [](int version) { return std::string(20000 + version % 7 * 9000, char('a' + version % 26)); };
	const auto start = std::chrono::steady_clock::now();
	ASSERT_TRUE(AtomicFile::Replace(file, content(0)));
	// The time of one save scales the waits below, so the kills fall amid saves on fast and slow
	// disks alike.
	const auto oneSave = std::chrono::steady_clock::now() - start;
	const char *setting = std::getenv("VORLIK_KILLS");
	const int kills = setting ? std::atoi(setting) : 200;
	// Not seeded, so each run draws the same waits.
	std::mt19937 random;
	for(int i = 0; i < kills; ++i) {
		// Through this pipe the child reports its first finished save. Without it the kill could
		// come before the child has saved at all.
		int firstSave[2];
		ASSERT_EQ(pipe(firstSave), 0);
		const FileDescriptor reader(firstSave[0]);
		FileDescriptor writer(firstSave[1]);
		const pid_t child = fork();
		// The child saves ever new versions until it is killed, and leaves by itself only when a
		// save or the report fails.
		if(child == 0)
			for(int version = i;; ++version)
				if(!AtomicFile::Replace(file, content(version)) || (version == i && write(firstSave[1], "", 1) != 1))
					_exit(1);
		// The parent's copy of the writing end must be closed: otherwise the read below would wait
		// for ever, instead of returning 0, if the child died early.
		writer.Close();
		char byte;
		EXPECT_EQ(read(reader.Number(), &byte, 1), 1) << "nothing could be saved";
		// Between 0 and 2.99 times the length of a save.
		std::this_thread::sleep_for(oneSave * int(random() % 300) / 100);
		kill(child, SIGKILL);
		waitpid(child, nullptr, 0);
		const ReadResult found = Files::Read(file);
		ASSERT_TRUE(found);
		const bool whole = found.content.find_first_not_of(found.content[0]) == std::string::npos &&
						   found.content.size() >= 20000 && (found.content.size() - 20000) % 9000 == 0;
		ASSERT_TRUE(whole) << "after kill " << i;
	}
}

TEST(FileWriter, WritesInOrderAndTellsTheResults)
{
	const TempFolder folder;
	std::vector<std::string> told;
	// A folder stands where the file should go, so both writes to that name fail.
	fs::create_directory(folder / "folder");
	for(const char *name : {"a", "folder", "b"})
		for(const char *content : {"old", "new"})
			FileWriter::Replace(folder / name, content,
				[&told, name](bool written) { told.push_back(name + std::string(written ? " written" : " failed")); });
	FileWriter::Finish();
	EXPECT_EQ(Files::Read(folder / "a").content, "new");
	EXPECT_EQ(Files::Read(folder / "b").content, "new");
	// Finish waits for the writes but tells nobody. The results are handed out by Update, on the
	// thread that calls it.
	EXPECT_TRUE(told.empty());
	FileWriter::Update();
	EXPECT_THAT(
		told, ElementsAre("a written", "a written", "folder failed", "folder failed", "b written", "b written"));
}

TEST(FileWriter, ALogStaysShortAndItsLinesWhole)
{
	const TempFolder folder;
	const fs::path log = folder / "log";
	const std::string line = std::string(39, '.') + '\n';
	{
		const FullDisk disk;
		for(int i = 0; i < 4; ++i)
			FileWriter::AppendToLog(log, line, 1000);
		FileWriter::Finish();
	}
	// Of the four lines two remain, and no torn piece of a third.
	EXPECT_EQ(Files::Read(log).content, line + line);
	for(int i = 0; i < 52; ++i)
		FileWriter::AppendToLog(log, line, 1000);
	FileWriter::AppendToLog(folder / "none" / "log", line, 1000);
	FileWriter::Finish();
	// Lines of 40 bytes fill a log of 1000 after 25. The 2 + 52 lines make 25 + 25 + 4: the first
	// 25 are gone, the next are the previous log, and 4 are in the new one.
	EXPECT_EQ(fs::file_size(log), 4 * line.size());
	EXPECT_EQ(fs::file_size(Files::PreviousOf(log)), 25 * line.size());
}

TEST(Files, TellMissingFromUnreadable)
{
	const TempFolder folder;
	EXPECT_EQ(Files::Read(folder / "none").status, ReadStatus::Missing);
	// A folder exists but cannot be read as a file, so it must not pass for missing.
	EXPECT_EQ(Files::Read(Files::DataFolder()).status, ReadStatus::Failed);
}

TEST(Files, SetAsideKeepsEveryOlderFile)
{
	const TempFolder folder;
	for(const char *content : {"1", "2", "3"}) {
		ASSERT_TRUE(AtomicFile::Replace(folder / "save", content));
		ASSERT_TRUE(Files::SetAside(folder / "save"));
	}
	EXPECT_THAT(Names(Files::DataFolder()), ElementsAre("save.old", "save.old2", "save.old3"));
	EXPECT_EQ(Files::Read(folder / "save.old2").content, "2");
}

TEST(Files, OneGameHoldsTheDataFolder)
{
	const TempFolder folder;
	const fs::path first = Files::DataFolder();
	const auto anotherGameLocksIt = [&] {
		return InChild([&] {
			// The fork inherits this process's state, so the child sets the folder anew before it
			// tries the lock, as another game would.
			Files::SetDataFolder(first);
			return Files::LockDataFolder() == Files::FolderLock::Held;
		});
	};
	ASSERT_EQ(Files::LockDataFolder(), Files::FolderLock::Held);
	EXPECT_EQ(Files::LockDataFolder(), Files::FolderLock::Held);
	EXPECT_FALSE(anotherGameLocksIt());
	// Moving to another folder gives up the lock on the first.
	Files::SetDataFolder(folder / "other");
	EXPECT_TRUE(anotherGameLocksIt());
}
