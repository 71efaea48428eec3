/*
 * Runs many transfers side by side on the calling thread with libcurl's multi interface, without
 * blocking. Get sets up a handle and adds it; Update moves the transfers on and passes those that
 * ended to Finish, which frees the handle and gives the answer. The map owns the requests by
 * handle, while libcurl holds bare pointers to them, so an entry must live as long as its
 * transfer.
 */
#include "online/downloads/WebClient.h"

#include <curl/curl.h>

#include "engine/base/Log.h"

namespace {

constexpr long SECONDS_TO_CONNECT = 15;
// A transfer that hardly moves for so long has failed.
constexpr long SECONDS_OF_SILENCE = 20, LEAST_BYTES_A_SECOND = 50;

}

struct WebClient::Request {
	std::string url;
	size_t mostBytes;
	Done done;
	std::string content;

	// Taking fewer bytes than were offered makes libcurl fail the transfer. With a limit of 100
	// and 90 bytes held, a piece of 10 is kept and one of 11 is refused.
	static size_t Receive(const char *data, size_t, size_t size, Request *request)
	{
		if(request->content.size() + size > request->mostBytes)
			return 0; // ends the transfer
		request->content.append(data, size);
		return size;
	}
};

WebClient::WebClient() : client(curl_multi_init())
{
}

WebClient::~WebClient()
{
	// Transfers still under way are dropped without calling their callbacks. Easy handles have to
	// leave the multi handle before it is cleaned up.
	for(const auto &[handle, request] : requests) {
		curl_multi_remove_handle(client, handle);
		curl_easy_cleanup(handle);
	}
	curl_multi_cleanup(client);
}

void WebClient::Get(const std::string &url, size_t mostBytes, Done done)
{
	CURL *handle = curl_easy_init();
	auto request = std::make_unique<Request>(Request{url, mostBytes, std::move(done), {}});
	curl_easy_setopt(handle, CURLOPT_URL, url.c_str());
	curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, "http,https");
	// Nobody may lead from a safe address to an unsafe one.
	curl_easy_setopt(handle, CURLOPT_REDIR_PROTOCOLS_STR, url.starts_with("https:") ? "https" : "http,https");
	curl_easy_setopt(handle, CURLOPT_FOLLOWLOCATION, 1L);
	curl_easy_setopt(handle, CURLOPT_MAXREDIRS, 5L);
	// A status of 400 or above becomes a failure, so that an error page is not handed on as
	// content.
	curl_easy_setopt(handle, CURLOPT_FAILONERROR, 1L);
	curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
	curl_easy_setopt(handle, CURLOPT_CONNECTTIMEOUT, SECONDS_TO_CONNECT);
	curl_easy_setopt(handle, CURLOPT_LOW_SPEED_TIME, SECONDS_OF_SILENCE);
	curl_easy_setopt(handle, CURLOPT_LOW_SPEED_LIMIT, LEAST_BYTES_A_SECOND);
	curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, &Request::Receive);
	// The request lies on the heap, so this address still holds after the pointer moves into the
	// map.
	curl_easy_setopt(handle, CURLOPT_WRITEDATA, request.get());
	requests.emplace(handle, std::move(request));
	curl_multi_add_handle(client, handle);
}

void WebClient::Update()
{
	if(requests.empty())
		return;
	int count = 0;
	curl_multi_perform(client, &count);
	while(const CURLMsg *message = curl_multi_info_read(client, &count))
		if(message->msg == CURLMSG_DONE) {
			CURL *handle = message->easy_handle;
			// The message is no longer valid once its handle is removed, so handle and result are
			// copied before Finish.
			const CURLcode result = message->data.result;
			if(result != CURLE_OK)
				Log::Warning("Not fetched: " + requests.at(handle)->url + ": " + curl_easy_strerror(result));
			Finish(handle, result == CURLE_OK);
		}
}

void WebClient::Finish(void *handle, bool isGood)
{
	// The request is out of the map and its handle freed before the callback runs, which may
	// therefore call Get itself.
	const auto request = std::move(requests.extract(handle).mapped());
	curl_multi_remove_handle(client, handle);
	curl_easy_cleanup(handle);
	request->done(isGood ? std::optional(std::move(request->content)) : std::nullopt);
}
