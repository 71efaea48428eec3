/*
 * Answers HTTP requests on the loopback interface from a background thread, one connection at a
 * time. The constructor binds and listens before it starts the thread, which looks up the path of
 * each request in the fixed answers and counts the request. The destructor shuts the listener down
 * to wake that thread and joins it.
 */
#pragma once

#include <arpa/inet.h>
#include <atomic>
#include <iterator>
#include <map>
#include <poll.h>
#include <string>
#include <sys/socket.h>
#include <thread>

#include "engine/base/FileDescriptor.h"

// A web server on this machine that gives what a test puts into it.
class WebServer {
public:
	// What is sent by path, head and all.
	explicit WebServer(std::map<std::string, std::string> answers)
		: answers(std::move(answers)), listener(socket(AF_INET, SOCK_STREAM, 0))
	{
		sockaddr_in address{};
		address.sin_family = AF_INET;
		address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
		socklen_t size = sizeof address;
		bind(listener.Number(), reinterpret_cast<sockaddr *>(&address), size);
		listen(listener.Number(), 8);
		// The address was bound with port 0, which lets the system pick a free one, so the number
		// has to be read back for Url.
		getsockname(listener.Number(), reinterpret_cast<sockaddr *>(&address), &size);
		port = ntohs(address.sin_port);
		thread = std::thread([this] { Serve(); });
	}
	~WebServer()
	{
		shutdown(listener.Number(), SHUT_RDWR);
		thread.join();
	}

	static std::string Page(const std::string &content, const std::string &status = "200 OK")
	{
		return "HTTP/1.1 " + status + "\r\nConnection: close\r\nContent-Length: " + std::to_string(content.size()) +
			   "\r\n\r\n" + content;
	}
	std::string Url(const std::string &path) const { return "http://127.0.0.1:" + std::to_string(port) + path; }

	std::atomic<int> requests = 0;

private:
	void Serve()
	{
		while(true) {
			const FileDescriptor client(accept(listener.Number(), nullptr, nullptr));
			if(!client)
				return;
			// The game asks between its frames, and has none while it waits for this to end.
			pollfd events[] = {{client.Number(), POLLIN, 0}, {listener.Number(), 0, 0}};
			poll(events, std::size(events), -1);
			char request[4096];
			// If only the listener woke the poll, size is 0, the loop goes round and the failing
			// accept ends the thread.
			const ssize_t size = events[0].revents ? recv(client.Number(), request, sizeof request, 0) : 0;
			if(size <= 4)
				continue;
			++requests;
			const std::string text(request, size);
			// For "GET /a HTTP/1.1" the blank after index 4 is at 6, so the key is the two
			// characters "/a".
			const auto answer = answers.find(text.substr(4, text.find(' ', 4) - 4));
			const std::string page = answer == answers.end() ? Page("nothing here", "404 Not Found") : answer->second;
			send(client.Number(), page.data(), page.size(), MSG_NOSIGNAL);
		}
	}

	const std::map<std::string, std::string> answers;
	const FileDescriptor listener;
	int port = 0;
	std::thread thread;
};
