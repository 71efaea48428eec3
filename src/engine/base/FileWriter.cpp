/*
 * Hands file writes to one background thread, so that the caller need not wait for the disk. Jobs
 * run in the order in which they came; the results of those with a callback gather in a list until
 * Update calls them on its own thread. One mutex guards both lists and the ending flag.
 */
#include "engine/base/FileWriter.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include <utility>
#include <vector>

#include "engine/base/Files.h"

namespace {

class Writer {
public:
	~Writer()
	{
		{
			std::lock_guard lock(mutex);
			// Jobs still waiting are written first, because Run returns only once the line is
			// empty.
			isEnding = true;
		}
		changed.notify_all();
		thread.join();
	}

	void Add(std::function<bool()> write, std::function<void(bool)> done = nullptr)
	{
		std::lock_guard lock(mutex);
		waiting.push_back({std::move(write), std::move(done)});
		changed.notify_all();
	}

	void Finish()
	{
		std::unique_lock lock(mutex);
		changed.wait(lock, [this] { return waiting.empty(); });
	}

	std::vector<std::function<void()>> TakeResults()
	{
		std::lock_guard lock(mutex);
		return std::exchange(results, {});
	}

private:
	struct Job {
		std::function<bool()> write;
		std::function<void(bool)> done;
	};

	void Run()
	{
		std::unique_lock lock(mutex);
		while(true) {
			changed.wait(lock, [this] { return isEnding || !waiting.empty(); });
			if(waiting.empty())
				return;
			// The job stays in line while it runs, so that Finish waits for it; new ones come in behind it.
			const Job &job = waiting.front();
			// Unlocked, so that Add need not wait for the disk. A deque keeps references to its
			// elements valid when others are pushed behind them.
			lock.unlock();
			const bool written = job.write();
			lock.lock();
			if(job.done)
				results.push_back([done = job.done, written] { done(written); });
			waiting.pop_front();
			changed.notify_all();
		}
	}

	std::mutex mutex;
	std::condition_variable changed;
	std::deque<Job> waiting;
	std::vector<std::function<void()>> results;
	bool isEnding = false;
	// Declared last, because the thread starts at once and uses the members above.
	std::thread thread{&Writer::Run, this};
};

Writer &TheWriter()
{
	static Writer writer;
	return writer;
}

}

void FileWriter::Replace(const std::filesystem::path &file, std::string content, std::function<void(bool)> done)
{
	TheWriter().Add(
		[file, content = std::move(content)] {
			// Must come before the replacing, while the name still leads to the old content.
			Files::KeepAsPrevious(file);
			return AtomicFile::Replace(file, content);
		},
		std::move(done));
}

void FileWriter::AppendToLog(const std::filesystem::path &file, std::string lines, size_t limit)
{
	TheWriter().Add([file, lines = std::move(lines), limit] {
		Files::AppendToLog(file, lines, limit);
		return true;
	});
}

void FileWriter::Update()
{
	for(const std::function<void()> &tell : TheWriter().TakeResults())
		tell();
}

void FileWriter::Finish()
{
	TheWriter().Finish();
}
