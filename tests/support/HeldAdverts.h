#pragma once

#include <utility>

#include "online/AdManager.h"

// Adverts that are always at hand, and stay on the screen until the test closes them.
class HeldAdverts {
public:
	HeldAdverts()
	{
		AdManager::Init({.load = [](auto &, auto answer) { answer(""); },
			.show =
				[this](auto &, auto onOpened, auto onClosed) {
					close = std::move(onClosed);
					onOpened();
				}});
	}
	~HeldAdverts()
	{
		AdManager::Init({.load = [](auto &&...) {}, .show = nullptr});
	}
	HeldAdverts(const HeldAdverts &) = delete;

	bool IsOpen() const { return bool(close); }
	void Close(AdManager::RewardedVideoStatus status = AdManager::RewardedVideoStatus::Finished)
	{
		std::exchange(close, nullptr)(status);
	}

private:
	AdManager::Service::Closed close;
};
