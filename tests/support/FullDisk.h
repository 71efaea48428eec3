#pragma once

#include <csignal>
#include <sys/resource.h>

// A disk on which no file can grow beyond a few bytes.
class FullDisk {
public:
	FullDisk()
	{
		std::signal(SIGXFSZ, SIG_IGN);
		getrlimit(RLIMIT_FSIZE, &usual);
		const rlimit full{100, usual.rlim_max};
		setrlimit(RLIMIT_FSIZE, &full);
	}
	~FullDisk() { setrlimit(RLIMIT_FSIZE, &usual); }

private:
	rlimit usual;
};
