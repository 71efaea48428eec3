#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>

// Fetches things from web servers while the game goes on. An answer comes with a later Update, in no particular order.
class WebClient {
public:
	// Told what the server sent. None when anything was wrong: no answer in time, an answer other than success, a
	// certificate that does not fit, or more than was asked for.
	using Done = std::function<void(std::optional<std::string> content)>;

	WebClient();
	~WebClient();
	WebClient(const WebClient &) = delete;
	WebClient &operator=(const WebClient &) = delete;

	// Only http and https. An answer of more than mostBytes is given up.
	void Get(const std::string &url, size_t mostBytes, Done done);
	// Called each frame.
	void Update();

private:
	struct Request;

	void Finish(void *handle, bool isGood);

	void *client;
	std::map<void *, std::unique_ptr<Request>> requests;
};
