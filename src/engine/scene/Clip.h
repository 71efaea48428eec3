#pragma once

#include <string>
#include <utility>
#include <vector>

// A short animation that a template describes: values of nodes over time, and methods that are called on the way.
struct Clip {
	struct Key {
		float time;
		float value;
	};
	struct Track {
		std::string node;
		// "x", "y", "z", "angle", "scale", "scaleX", "scaleY", "alpha", "active" or "Component.field".
		std::string property;
		std::vector<Key> keys;
		float (*ease)(float) = nullptr; // between two keys

		float ValueAt(float time) const;
	};
	struct Event {
		float time;
		std::string method;
	};

	std::string name;
	std::string trigger;
	std::string flag;
	bool flagValue = true;
	std::string next;
	bool isLooping = false;
	bool startsItself = false;
	float length = 0.f;
	std::vector<Track> tracks;
	std::vector<Event> events;
};
