/*
 * Reads, replaces and extends files through system calls, and knows the folders of the game. A
 * replacement is written beside the file, flushed and renamed over it; Read and Exists fall back
 * on a previous version when the file itself is missing. The folder paths are worked out on first
 * use unless they were set before, and a descriptor kept here holds the data folder's lock.
 */
#include "engine/base/Files.h"

#include <cerrno>
#include <cstdlib>
#include <cstring>
#include <fcntl.h>
#include <pwd.h>
#include <sys/file.h>
#include <sys/stat.h>

#include "engine/base/FileDescriptor.h"
#include "engine/base/Log.h"

namespace fs = std::filesystem;

namespace {

fs::path dataFolder;
fs::path resourceFolder;
FileDescriptor dataFolderLock;

bool WriteAll(int file, std::string_view content)
{
	while(!content.empty()) {
		const ssize_t written = write(file, content.data(), content.size());
		// The system may take only a part, so the rest goes out in the next round. EINTR means
		// that a signal broke in before anything was written.
		if(written >= 0)
			content.remove_prefix(written);
		else if(errno != EINTR)
			return false;
	}
	return true;
}

bool WriteAndFlush(const fs::path &path, std::string_view content)
{
	FileDescriptor file(open(path.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, S_IRUSR | S_IWUSR));
	// Close is called here for its result, which the destructor would drop.
	return file && WriteAll(file.Number(), content) && fsync(file.Number()) == 0 && file.Close();
}

// Until its folder is flushed, a renamed file can come back under its old name after a power cut.
bool FlushFolder(const fs::path &path)
{
	const FileDescriptor folder(open(path.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC));
	// Some file systems have nothing to flush here and say EINVAL.
	return folder && (fsync(folder.Number()) == 0 || errno == EINVAL);
}

// Climbs only when the parent is missing. For a/b/c with only a there, the first mkdir gives
// ENOENT, the inner call makes a/b, and the second mkdir makes c. An empty path ends the climb of
// a relative one.
bool MakeFolder(const fs::path &folder)
{
	if(folder.empty() || mkdir(folder.c_str(), S_IRWXU) == 0 || errno == EEXIST)
		return true;
	return errno == ENOENT && MakeFolder(folder.parent_path()) && mkdir(folder.c_str(), S_IRWXU) == 0;
}

fs::path UserDataHome()
{
	const char *xdg = std::getenv("XDG_DATA_HOME");
	if(xdg && fs::path(xdg).is_absolute())
		return xdg;
	if(const char *home = std::getenv("HOME"); home && *home)
		return fs::path(home) / ".local/share";
	const passwd *user = getpwuid(getuid());
	return fs::path(user ? user->pw_dir : "/tmp") / ".local/share";
}

// False, with the reason in errno, when the missing file has no previous version or it cannot take the file's place.
bool RestorePrevious(const fs::path &file)
{
	if(rename(Files::PreviousOf(file).c_str(), file.c_str()) != 0)
		return false;
	Log::Warning("Went back to the previous version of " + file.string());
	return true;
}

}

bool AtomicFile::Replace(const fs::path &file, std::string_view content)
{
	const fs::path folder = file.has_parent_path() ? file.parent_path() : ".";
	fs::path beside = file;
	beside += ".new";
	if(MakeFolder(folder) && WriteAndFlush(beside, content) && rename(beside.c_str(), file.c_str()) == 0 &&
		FlushFolder(folder))
		return true;
	// Saved first, because unlink may change errno.
	const int reason = errno;
	unlink(beside.c_str());
	Log::Error("Cannot write " + file.string() + ": " + std::strerror(reason));
	return false;
}

ReadResult Files::Read(const fs::path &path)
{
	const FileDescriptor file(open(path.c_str(), O_RDONLY | O_CLOEXEC));
	// The rename uses the previous version up, so the inner call finds the file or ends. When the
	// rename fails, errno is now its own: ENOENT still means Missing, another reason gives Failed.
	if(!file && errno == ENOENT && RestorePrevious(path))
		return Read(path);
	if(!file)
		return {errno == ENOENT ? ReadStatus::Missing : ReadStatus::Failed, {}};
	struct stat info;
	std::string content;
	if(fstat(file.Number(), &info) == 0 && info.st_size > 0)
		content.reserve(info.st_size + 1);
	char buffer[65536];
	while(true) {
		const ssize_t count = read(file.Number(), buffer, sizeof buffer);
		if(count == 0)
			return {ReadStatus::Ok, std::move(content)};
		if(count > 0)
			content.append(buffer, count);
		else if(errno != EINTR)
			return {ReadStatus::Failed, {}};
	}
}

bool Files::Exists(const fs::path &file)
{
	std::error_code error;
	return fs::exists(file, error) || RestorePrevious(file);
}

std::optional<fs::path> Files::SetAside(const fs::path &file)
{
	fs::path name = file;
	name += ".old";
	std::error_code error;
	// Tries NAME.old, NAME.old2, NAME.old3 and so on. A link that leads nowhere also counts as a
	// taken name, since symlink_status does not follow it.
	for(int number = 2; fs::exists(fs::symlink_status(name, error)); ++number)
		(name = file) += ".old" + std::to_string(number);
	fs::rename(file, name, error);
	if(error) {
		Log::Error("Cannot set " + file.string() + " aside: " + error.message());
		return std::nullopt;
	}
	return name;
}

fs::path Files::PreviousOf(const fs::path &file)
{
	return file.string() + ".previous";
}

void Files::KeepAsPrevious(const fs::path &file)
{
	// Only another name for the same content, which nobody changes in place. Where the disk has no such thing, there is
	// no second version.
	std::error_code ignored;
	// Without a file to keep, an earlier previous version stays where it is.
	if(!fs::is_regular_file(file, ignored))
		return;
	// A hard link cannot be made over an existing name.
	fs::remove(PreviousOf(file), ignored);
	fs::create_hard_link(file, PreviousOf(file), ignored);
}

void Files::AppendToLog(const fs::path &path, std::string_view lines, size_t limit)
{
	std::error_code error;
	const uintmax_t length = fs::file_size(path, error);
	// The length is checked before adding, so a log may pass its limit: with a limit of 1000, 990
	// bytes grow by 50 to 1040, and only the next call begins a new file. A missing log sets error
	// and is made below.
	if(!error && length >= limit && rename(path.c_str(), PreviousOf(path).c_str()) != 0)
		return;
	const FileDescriptor file(open(path.c_str(), O_WRONLY | O_CREAT | O_APPEND | O_CLOEXEC, S_IRUSR | S_IWUSR));
	if(!file)
		return;
	// Where to cut the file again when only part of the lines found room.
	const off_t end = lseek(file.Number(), 0, SEEK_END);
	if(!WriteAll(file.Number(), lines))
		fs::resize_file(path, end, error);
}

const fs::path &Files::DataFolder()
{
	if(dataFolder.empty())
		SetDataFolder(UserDataHome() / "vorlik-wardens");
	return dataFolder;
}

void Files::SetDataFolder(const fs::path &folder)
{
	dataFolder = fs::absolute(folder);
	// The assignment swaps, and the temporary then closes the old descriptor, which gives up the
	// lock on the folder named before.
	dataFolderLock = FileDescriptor();
	if(!MakeFolder(dataFolder))
		Log::Error("Cannot make " + dataFolder.string() + ": " + std::strerror(errno));
}

const fs::path &Files::ResourceFolder()
{
	if(resourceFolder.empty())
		resourceFolder = fs::read_symlink("/proc/self/exe").parent_path() / "resources";
	return resourceFolder;
}

void Files::SetResourceFolder(const fs::path &folder)
{
	resourceFolder = fs::absolute(folder);
}

Files::FolderLock Files::LockDataFolder()
{
	if(dataFolderLock)
		return FolderLock::Held;
	FileDescriptor file(open((DataFolder() / "lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, S_IRUSR | S_IWUSR));
	// LOCK_NB answers at once instead of waiting. The lock lasts as long as the file stays open,
	// so the descriptor moves to dataFolderLock below; the system drops it when the process ends,
	// even by a crash.
	if(!file || flock(file.Number(), LOCK_EX | LOCK_NB) != 0) {
		Log::Warning("Cannot lock " + DataFolder().string() + ": " + std::strerror(errno));
		return file ? FolderLock::Taken : FolderLock::NotWritable;
	}
	dataFolderLock = std::move(file);
	return FolderLock::Held;
}
