/*
 * Downloads files and asset bundles from a small local web server into a temporary folder. The
 * callbacks put their results into a list as text, and TakeAnswers lets the downloads and the file
 * writer run until enough have come, then hands them over. The tests look at what ends up on the
 * disk, what survives a failure and how often the server is really asked.
 */
#include <fstream>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "online/downloads/DownloadManager.h"
#include "support/Pack.h"
#include "support/TempFolder.h"
#include "support/WebServer.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class DownloadsTest : public testing::Test {
protected:
	// Let frames pass until so many answers have come, and a few more.
	std::vector<std::string> TakeAnswers(size_t count)
	{
		// At least ten rounds pass even when all answers are there, which gives a surplus one the
		// chance to show up. After 10000 rounds of 2 ms, about 20 seconds, a missing answer ends
		// in a failed expectation rather than an endless wait.
		for(int i = 0; i < 10000 && (answers.size() < count || i < 10); ++i) {
			downloads->Update();
			FileWriter::Update();
			usleep(2000);
		}
		return std::exchange(answers, {});
	}

	// Declared first and therefore destroyed last, so the folder is still there while the download
	// manager ends.
	const TempFolder folder;
	std::unique_ptr<DownloadManager> downloads = std::make_unique<DownloadManager>();
	std::vector<std::string> answers;
	// The name is the last part of the path: "Levels" for "Data/Levels".
	const Downloads::FileDone there = [this](const std::string &name) { answers.push_back(name + " is there"); };
	const Downloads::FileDone failed = [this](const std::string &name) { answers.push_back(name + " failed"); };
	const Downloads::BundleDone loaded = [this](const std::string &, int version) {
		answers.push_back("loaded " + std::to_string(version));
	};
	const Downloads::BundleDone lost = [this](const std::string &, int version) {
		answers.push_back("lost " + std::to_string(version));
	};
};

}

TEST_F(DownloadsTest, OnlyGoodAnswersReplaceAFile)
{
	// Besides one good page there are an empty one, a redirect to a local file, an answer that
	// breaks off after 7 of 1000 promised bytes, and a page of 9 MiB, which is more than is
	// accepted.
	const WebServer server({
		{"/levels", WebServer::Page("new levels")},
		{"/nothing", WebServer::Page("")},
		{"/moved", "HTTP/1.1 302 Found\r\nConnection: close\r\nLocation: file:///etc/passwd\r\n\r\n"},
		{"/cut", "HTTP/1.1 200 OK\r\nConnection: close\r\nContent-Length: 1000\r\n\r\nhalf of"},
		{"/huge", WebServer::Page(std::string(9 << 20, 'x'))},
	});
	downloads->DownloadFile(server.Url("/levels"), "Data/Levels", there, failed);
	EXPECT_THAT(TakeAnswers(1), ElementsAre("Levels is there"));
	for(const char *path : {"/nothing", "/moved", "/cut", "/huge", "/missing"}) {
		downloads->DownloadImage(server.Url(path), "Data/Levels", there, failed);
		EXPECT_THAT(TakeAnswers(1), ElementsAre("Levels failed")) << path;
	}
	downloads->DownloadFile("file:///etc/passwd", "Data/Levels", there, failed);
	EXPECT_THAT(TakeAnswers(1), ElementsAre("Levels failed"));
	// After six failures for the same target, the content of the first download must be untouched.
	EXPECT_EQ(Files::Read(folder / "Data/Levels").content, "new levels");

	// An ordinary file now stands where a folder would be needed, so the download arrives but
	// can't be stored. That has to be reported as a failure too.
	std::ofstream(folder / "file");
	downloads->DownloadFile(server.Url("/levels"), "file/below", there, failed);
	EXPECT_THAT(TakeAnswers(1), ElementsAre("below failed"));
}

TEST_F(DownloadsTest, ABundleIsFetchedOnce)
{
	WebServer server(
		{{"/event", WebServer::Page(Pack({{"MapPoints", "points"}}))}, {"/broken", WebServer::Page("no zip")}});
	const std::string url = server.Url("/event");
	downloads->DownloadAssetBundle(url, 3, loaded, lost);
	// The second request comes while the first is running. Both get their answer, but from a
	// single fetch.
	downloads->DownloadAssetBundle(url, 3, loaded, lost);
	EXPECT_THAT(TakeAnswers(2), ElementsAre("loaded 3", "loaded 3"));
	EXPECT_EQ(downloads->GetAssetBundle(url, 3)->LoadText("MapPoints"), "points");
	EXPECT_EQ(downloads->GetAssetBundle(url, 3)->LoadText("Other"), std::nullopt);
	EXPECT_EQ(downloads->GetAssetBundle(url, 4), nullptr);
	downloads->DownloadAssetBundle(url, 3, loaded, lost);
	// For a bundle that is already loaded, neither callback is called.
	EXPECT_THAT(TakeAnswers(0), IsEmpty());

	// It can be unloaded by whoever uses it, and comes back from the disk, in the next run as well.
	downloads->GetAssetBundle(url, 3)->Unload();
	EXPECT_EQ(downloads->GetAssetBundle(url, 3), nullptr);
	// The old manager has to be gone before the new one is made; assigning directly would let both
	// exist for a moment.
	downloads = nullptr;
	downloads = std::make_unique<DownloadManager>();
	// Cached means on the disk, not loaded: the bundle has to be requested again before it can be
	// used.
	EXPECT_TRUE(downloads->IsAssetBundleCached(url, 3));
	downloads->DownloadAssetBundle(url, 3, loaded, lost);
	EXPECT_THAT(TakeAnswers(1), ElementsAre("loaded 3"));
	EXPECT_EQ(server.requests, 1);

	for(const char *path : {"/broken", "/missing"}) {
		downloads->DownloadAssetBundle(server.Url(path), 1, loaded, lost);
		EXPECT_THAT(TakeAnswers(1), ElementsAre("lost 1"));
		// A page that can't be opened as a bundle must not stay in the cache, or it would be taken
		// for a good one next time.
		EXPECT_FALSE(downloads->IsAssetBundleCached(server.Url(path), 1));
	}
}
