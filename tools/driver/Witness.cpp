/*
 * Turns the running game into short texts: what is on the screen, what sounds, what analytics
 * recorded and what the player owns. See walks the tree of scene objects once; the places it finds
 * collect named things, and the texts of smaller parts flow up into the thing around them. No
 * state is kept here between calls: the caller holds the read position for TakeReports and the
 * earlier purse for Difference.
 */
#include "Witness.h"

#include <algorithm>
#include <fstream>
#include <nlohmann/json.hpp>
#include <regex>
#include <set>

#include "LevelView.h"
#include "board/bosses/BossAnimator.h"
#include "core/Localization.h"
#include "data/DataManager.h"
#include "engine/audio/AudioSource.h"
#include "engine/base/FileWriter.h"
#include "engine/base/Files.h"
#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "engine/render/Label.h"
#include "engine/render/ParticleEmitter.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/World.h"
#include "map/MapItem.h"
#include "map/MapMenu.h"
#include "map/MapPiece.h"
#include "stagecraft/MusicManager.h"
#include "start/MainMenu.h"
#include "ui/Dashboard.h"
#include "ui/Popup.h"
#include "ui/PopupController.h"

namespace {

using Witness::Place;

// Parts that say nothing. What is just called "sprite" never changes.
const std::set<std::string> ADORNMENTS{"sprite", "shadow", "glow", "light", "light1", "light2", "rays", "ring1",
	"ring2", "backgroundRenderer", "bgLeft", "bgMid", "bgRight"};

// Whether a camera for flat things, which sees no boards, looks at that place.
bool IsInView(vec3 place, int layer)
{
	const vec2 screen = Graphics::ScreenSize();
	return std::ranges::any_of(Camera::All(), [&](const Camera *camera) {
		const vec2 pixel = camera->WorldToScreen(place);
		// The shift binds tighter than the &, so this tests the bit of the object's layer in the
		// camera's mask.
		return camera->orthographic && camera->layers >> layer & 1 && pixel.x >= 0.f && pixel.y >= 0.f &&
			   pixel.x < screen.x && pixel.y < screen.y;
	});
}

// Without colours, on one line.
std::string TellText(const Label &label)
{
	static const std::regex colors("<[^>]*>"), breaks("\\s*\n\\s*");
	// Translating comes first, so tags and line breaks that the translation brings in are dealt
	// with as well: "Level<b>", a line break and " 5" become "Level / 5".
	const std::string text = std::regex_replace(Localization::Translate(label.Text()), colors, "");
	return '"' + std::regex_replace(text, breaks, " / ") + '"';
}

// Bars are told as full as a glance shows.
std::string TellPicture(const SpriteRenderer &picture)
{
	const vec2 shown = picture.shownMax - picture.shownMin;
	// The share is width times height in tenths: half the width at full height gives 5 and is told
	// as 50%, while .96 rounds to 10 and gets no percentage.
	const int tenths = int(std::lround(shown.x * shown.y * 10.f));
	return picture.GetSprite()->name + (tenths < 10 ? ' ' + std::to_string(tenths * 10) + '%' : "");
}

// What that part of a thing says; nothing for most parts.
std::string Tell(const Component &part)
{
	const auto *look = dynamic_cast<const Renderer *>(&part);
	// The centre of the bounds decides whether a part is in view, so one that is cut off at the
	// edge still counts while its centre is on the screen.
	if(!look || !look->IsLive() || look->color.a < .1f || ADORNMENTS.contains(part.Owner().Name()) ||
		!IsInView(look->WorldBounds().Center(), part.Owner().Layer()))
		return "";
	if(const auto *label = dynamic_cast<const Label *>(look); label && !label->Text().empty())
		return TellText(*label);
	// Only panels and the like have borders.
	const auto *picture = dynamic_cast<const SpriteRenderer *>(look);
	return picture && picture->GetSprite() && picture->GetSprite()->border == vec4(0.f) ? TellPicture(*picture) : "";
}

// Walks through the scene and writes down what it finds.
class Walk {
public:
	Walk()
	{
		const PopupController *popups = PopupController::Instance();
		top = popups ? popups->TopPopup() : nullptr;
		// The scene itself is the first place, and what LevelView tells is merged into it below.
		// Empty places are dropped after that merge, so that front() is still the scene until
		// then.
		places.push_back({World::SceneName(), top != nullptr, {}});
		for(const Object *object : Lifecycle::Roots())
			Visit(*object, 0, nullptr);
		places.front().things.merge(LevelView::Tell());
		std::erase_if(places, [](const Place &place) { return place.things.empty(); });
	}
	std::vector<Place> places;

private:
	// The look is that of the thing to which the object belongs; none at the top of a place.
	void Visit(const Object &object, size_t place, std::string *look)
	{
		const Popup *popup = object.Get<Popup>();
		// Returning here leaves out everything below the object, too.
		if(!object.IsActive() || object.Scale().x == 0.f || (popup && !popup->IsOnScreen()) || MovesByItself(object))
			return;
		if(popup || object.Get<Dashboard>() || object.Get<MapMenu>() || object.Get<MainMenu>()) {
			const std::string name = object.Name();
			// A popup's object must be named "Popup - X", of which X is kept.
			places.push_back({popup ? name.substr(std::string("Popup - ").size()) : name, top && popup != top, {}});
			// An index, because a push_back deeper in the walk can move the places in memory and
			// would leave a reference dangling.
			place = places.size() - 1;
			look = nullptr;
		}
		const std::vector<Object *> children = object.Children();
		const Button *button = object.Get<Button>();
		std::string own;
		// An object starts a thing of its own at the top of a place, as a button, or as a group
		// with children outside a button. Others, such as a single label, add their text to the
		// thing above them, so a button with a price and an icon below it is told as one text.
		const bool isThing = !look || button || (!isInButton && !children.empty() && object.Name() != "node");
		if(isThing)
			look = &own;
		for(const Component *part : object.Components())
			if(const std::string text = Tell(*part); !text.empty())
				*look += (look->empty() ? "" : ", ") + text;
		// Set for the children and put back after them, so that the button's siblings are not
		// taken for parts of it.
		const bool wasInButton = std::exchange(isInButton, isInButton || button);
		for(const Object *child : children)
			Visit(*child, place, look);
		isInButton = wasInButton;
		// This must wait for the children, which write into the same text through the look
		// pointer.
		if(isThing)
			Add(places[place], object, button, own);
	}
	static bool MovesByItself(const Object &object)
	{
		return object.Get<ParticleEmitter>() || object.Get<MapPiece>() || object.Get<BossAnimator>();
	}
	static void Add(Place &place, const Object &object, const Button *button, const std::string &look)
	{
		// Map items out of view get an entry with an empty text, so that Story does not take them
		// as gone.
		const bool isAway = object.Get<MapItem>() && !IsInView(object.WorldPosition(), object.Layer());
		if((button && place.isCovered) || (look.empty() && !isAway))
			return;
		std::string &text = place.things[object.Name()];
		if(isAway)
			return;
		const bool isLive = button && button->isActive() && !button->isDisabled;
		// Things of the same name in one place share an entry: two groups called "Row" become
		// "first | second".
		text += text.empty() ? "" : " | ";
		text += !button ? look : isLive ? '[' + look + ']' : '(' + look + ')';
	}

	const Popup *top = nullptr;
	bool isInButton = false;
};

}

std::vector<Place> Witness::See()
{
	return Walk().places;
}

std::string Witness::Hear()
{
	std::string sounds;
	for(const Component *component : Lifecycle::Live()) {
		const auto *source = dynamic_cast<const AudioSource *>(component);
		if(!source || !source->IsPlaying() || source->IsMuted() || source->Volume() <= 0.f)
			continue;
		sounds += (sounds.empty() ? "" : ", ") + source->clip->Name();
		if(source->Pitch() < 1.f)
			sounds += " slow";
		// Music that is slowed and turned down reads "Gameplay slow soft". Sources whose object
		// has no MusicManager are not called soft.
		if(source->Owner().Get<MusicManager>() && source->Volume() < MusicManager::Instance()->DefaultVolume())
			sounds += " soft";
	}
	return sounds;
}

std::string Witness::TakeReports(size_t &position)
{
	// Events still waiting to be written must reach the file before it is read.
	FileWriter::Finish();
	std::ifstream file(Files::DataFolder() / "analytics.jsonl");
	file.seekg(std::streamoff(position));
	std::string reports;
	// The position moves on by the line and its newline, so the next call starts at the next
	// event. It passes the Gameplay events as well, though they are not told.
	for(std::string line; std::getline(file, line); position += line.size() + 1) {
		const nlohmann::json event = nlohmann::json::parse(line);
		std::string report;
		for(const nlohmann::json &text : event["texts"])
			report += (report.empty() ? "" : ":") + text.get<std::string>();
		if(!report.starts_with("Gameplay:"))
			reports += (reports.empty() ? "" : ", ") + report;
	}
	return reports;
}

Witness::Purse Witness::Count()
{
	UserData &user = DataManager::Instance()->userData();
	Purse purse{{"gold", user.hardCoin()}, {"silver", user.softCoin()}};
	for(const auto &[key, item] : user.inGameItems())
		purse[key] = item.count();
	for(const auto &[name, count] : user.vGoods())
		purse[name] = count;
	for(const LevelMode mode : {LevelMode::Casual, LevelMode::Ninja})
		purse[std::string(NameOf(mode)) + " gates"] = int(user.UnlockedRoadblocks(mode).size());
	return purse;
}

std::string Witness::Difference(Purse before, const Purse &after)
{
	std::string text;
	// The lookup adds a missing name with a count of 0, so a new item is told with its full count.
	// That changes the map, which is why it is taken as a copy.
	for(const auto &[name, count] : after)
		if(const int change = count - before[name])
			text += (text.empty() ? "" : ", ") + name + (change > 0 ? " +" : " ") + std::to_string(change);
	return text;
}
