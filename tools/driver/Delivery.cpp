/*
 * Turns an XML file into what the game would otherwise fetch from a server. Bundles and pictures
 * are built first and become the pages of a local web server; only then are the events and the
 * news that point to those pages handed to the game. After an event, the download and file queues
 * are run until the game reports it as active, so a failure shows up with the delivery that caused
 * it. The server outlives the call, and a later delivery replaces it together with its pages.
 */
#include "Delivery.h"

#include <filesystem>
#include <memory>
#include <sstream>
#include <stdexcept>
#include <unistd.h>

#include "core/Crypto.h"
#include "core/FileUtils.h"
#include "core/Keys.h"
#include "data/DataManager.h"
#include "engine/base/FileWriter.h"
#include "engine/base/Files.h"
#include "level/LevelXml.h"
#include "online/SessionDataManager.h"
#include "online/downloads/DownloadManager.h"
#include "services/GSEventManager.h"
#include "services/ServerData.h"
#include "start/NewsManager.h"
#include "support/Pack.h"
#include "support/WebServer.h"

namespace {

// Serves until the next delivery, as the game may fetch a picture later.
std::unique_ptr<WebServer> server;

// Raw format adds no indentation or line breaks, so elements can be joined directly one after
// another.
std::string Print(pugi::xml_node element)
{
	std::ostringstream text;
	element.print(text, "", pugi::format_raw);
	return text.str();
}

std::string Picture(const std::string &name)
{
	// The name may hold a folder: "Map/Cherry 1" is read from art/Map/Cherry 1.png.
	const ReadResult file = Files::Read(Files::ResourceFolder() / "art" / (name + ".png"));
	if(!file)
		throw std::runtime_error("there is no picture " + name);
	return file.content;
}

// The event's bundle, enciphered like all of the game's data.
std::string Bundle(pugi::xml_node event)
{
	const auto main = LevelXml::Parse(*FileUtils::LoadEncryptedResources("Data/LevelData", Keys::GameData()));
	const std::vector<pugi::xml_node> known = LevelXml::FindElements(*main, "lvl");
	std::string levels, points;
	// Level numbers count from 1 in the order of the found elements, so "1,2,3" takes known[0] to
	// known[2]. For 0 or a number beyond the last level, at() throws std::out_of_range.
	for(LevelXml::NumberList numbers(event.attribute("levels").value()); numbers.HasMore();)
		levels += Print(known.at(size_t(numbers.Int() - 1)));
	// Rewards share the levels element with the levels and follow them.
	for(pugi::xml_node reward : event.children("levelReward"))
		levels += Print(reward);
	for(pugi::xml_node point : event.children("point"))
		points += Print(point);
	const auto encipher = [](const std::string &text) { return Crypto::Encrypt(text, Keys::GameData()); };
	std::map<std::string, std::string> files = {
		{"LevelData_New", encipher("<levels>" + levels + "</levels>")},
		{"MapPoints", encipher("<map>" + points + "</map>")},
	};
	// Pictures go in as they were read, not enciphered. The name attribute is the key, so one
	// named MapPoints would replace the points.
	for(pugi::xml_node picture : event.children("picture"))
		files[picture.attribute("name").value()] = Picture(picture.child_value());
	return Pack(files);
}

void Fetch(const char *what, const std::function<bool()> &isThere)
{
	// Up to 5000 rounds of 2 ms give the game at least 10 s. Downloads and file writes are moved
	// along by hand, because no frame runs meanwhile.
	for(int i = 0; i < 5000 && !isThere(); ++i) {
		DownloadManager::Instance()->Update();
		FileWriter::Update();
		usleep(2000);
	}
	if(!isThere())
		throw std::runtime_error(std::string("the game does not take the ") + what);
}

void SendEvent(pugi::xml_node element)
{
	const std::string name = element.attribute("name").value();
	DataManager &data = *DataManager::Instance();
	ServerData news;
	news.valid = true;
	news.playerId = data.userData().playerId();
	news.specialEvents.emplace();
	ServerData::VorlikEvent &event = (*news.specialEvents)[name];
	event.name = name;
	// 40 hours end the event 144000 s from now; without the attribute it lasts 24 hours.
	event.endTS = Utils::GetGMTInSeconds() + element.attribute("hours").as_int(24) * 3600;
	event.minStars = element.attribute("stars").as_int();
	data.userData().IngestServerData(news);
	// The path must be the one under which Send stored the event's page: a slash and the name.
	GSEventManager::EventURLsLoaded(GSEventManager::AssetURLs{{name, {name, server->Url("/" + name), 1}}});
	Fetch("event", [&] {
		const SpecialEventData *event = data.GetSpecialEvent(name);
		return event && event->IsActive();
	});
}

void SendNews(pugi::xml_node delivery)
{
	std::vector<NewsItem> items;
	for(pugi::xml_node element : delivery.children("news")) {
		const std::string picture = element.attribute("picture").value(),
						  product = element.attribute("product").value();
		// Send stores the page under the attribute's text, while the address here is built from
		// the parsed number, so the id must be written plainly: 1, not 01.
		const int id = element.attribute("id").as_int();
		items.push_back({.newsId = id,
			.title = element.attribute("title").value(),
			.text = element.child_value(),
			.buttonText = element.attribute("button").value(),
			.imageId = picture.empty() ? "" : "driver",
			.imageURL = picture.empty() ? "" : server->Url("/news" + std::to_string(id)),
			.actionType = product.empty() ? NewsItemAction::Dismiss : NewsItemAction::Buy,
			.actionLinkURL = {},
			.actionIAP = product});
	}
	if(items.empty())
		return;
	SessionDataManager::Instance().SetNewsItems(items);
	// Without a news manager there is no list to watch, so nothing is waited for. Otherwise only
	// the number of items is compared.
	if(NewsManager *manager = NewsManager::Instance())
		Fetch("news", [&] { return manager->NewsItems().size() >= items.size(); });
}

}

void Delivery::Send(const std::string &file)
{
	const ReadResult text = Files::Read(file);
	const auto document = text ? LevelXml::Parse(text.content) : std::nullopt;
	if(!document)
		throw std::runtime_error(file + " cannot be read");
	const pugi::xml_node delivery = document->child("delivery");
	std::map<std::string, std::string> pages;
	// All pages are built before the old server goes: a missing picture throws while the previous
	// delivery is still being served.
	for(pugi::xml_node event : delivery.children("event"))
		pages["/" + std::string(event.attribute("name").value())] = WebServer::Page(Bundle(event));
	for(pugi::xml_node news : delivery.children("news"))
		if(const std::string picture = news.attribute("picture").value(); !picture.empty())
			pages["/news" + std::string(news.attribute("id").value())] = WebServer::Page(Picture(picture));
	// The old server is gone before the new one is made; assigning directly would keep both alive
	// for a moment.
	server = nullptr;
	server = std::make_unique<WebServer>(std::move(pages));
	for(pugi::xml_node event : delivery.children("event"))
		SendEvent(event);
	SendNews(delivery);
}
