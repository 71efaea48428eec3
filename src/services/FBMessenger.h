#pragma once

#include <string>

// In whose name messages to friends are sent. Nobody signs in on this device.
struct FBMessenger {
	static FBMessenger &Instance()
	{
		static FBMessenger messenger;
		return messenger;
	}

	std::string currentPlayerId;
};
