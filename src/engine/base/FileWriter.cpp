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
			isEnding = true;
		}
		changed.notify_all();
		thread.join();
	}

	void Add(const std::filesystem::path &file, std::string content, std::function<void(bool)> done)
	{
		std::lock_guard lock(mutex);
		waiting.push_back({file, std::move(content), std::move(done)});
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
		std::filesystem::path file;
		std::string content;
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
			lock.unlock();
			Files::KeepAsPrevious(job.file);
			const bool written = AtomicFile::Replace(job.file, job.content);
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
	TheWriter().Add(file, std::move(content), std::move(done));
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
