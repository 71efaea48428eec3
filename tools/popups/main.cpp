/*
 * Starts the game without window or sound, gives it a made-up player, and photographs one popup
 * after the other into a single PNG. For each pair of language and screen shape, main switches the
 * running game over and then lets Photograph open, picture and close every page. Sheet collects
 * the pictures, a column for each pair and a row for each page. SizeOf and Sheet both read the
 * shared height, so it has to be final before the sheet is made. The exit code is 0 only if the
 * sheet was saved and no error was logged.
 */
#include <algorithm>
#include <cmath>
#include <fstream>
#include <functional>
#include <iostream>
#include <string>
#include <vector>

#include "core/Device.h"
#include "core/EventManager.h"
#include "core/Localization.h"
#include "core/Utils.h"
#include "data/SaveMeSettings.h"
#include "data/rewards/DailyChallengeManager.h"
#include "data/rewards/RewardManager.h"
#include "data/rewards/StoreOfferManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/platform/Application.h"
#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "engine/render/ImageFile.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "ninjaplus/PopupManagerNP.h"
#include "services/NewsItem.h"
#include "services/SocialManager.h"
#include "start/StartGame.h"
#include "support/TempFolder.h"
#include "ui/CircleButton.h"
#include "ui/Dashboard.h"
#include "ui/EnergyCostLabel.h"
#include "ui/FakeLevel.h"
#include "ui/Popup.h"
#include "ui/PurchaseButton.h"
#include "ui/SpriteButton.h"
#include "ui/popups/FriendListContent.h"
#include "ui/popups/LeaderboardPopup.h"
#include "ui/popups/LevelStartReqItem.h"
#include "ui/popups/PopupManager.h"
#include "ui/popups/ProductPurchase.h"
#include "ui/popups/RealAndNewPriceTag.h"

namespace {

constexpr const char *USAGE =
	R"(Shows every popup and button on one sheet, in all languages and on a wide, a usual and a tall screen.

usage: popups FILE.png [NAME]      NAME shows one popup alone, larger
)";

// Width to height.
constexpr float SCREENS[] = {.75f, .5625f, .45f};
// In pixels. One popup alone is shown as large as in a window.
int height = 640;

ivec2 SizeOf(float screen)
{
	// At height 640 the three screens are 480, 360 and 288 pixels wide; at 1136 they are 852, 639
	// and 511.
	return {int(std::lround(screen * float(height))), height};
}

// What open returns decides how Photograph treats the page: a popup is shown and closed, while
// null means that the page has already put its objects into the scene.
struct Page {
	std::string name;
	std::function<Popup *()> open;
};

void Pass(float seconds)
{
	// Time moves in fixed steps of a sixtieth of a second, so half a second is 30 frames; a part
	// of a frame is dropped.
	for(int i = 0; i < int(seconds * 60.f); ++i)
		Application::Frame(1. / 60., false);
}

// Every button there is, in place of a popup.
Popup *ShowButtons()
{
	// Photograph finds this object by its name to remove it, so the name has to be the same in
	// both places.
	Object &page = Object::Create("Buttons");
	page.SetLayer(Camera::OVERLAY_LAYER);
	page.SetPosition({0.f, 0.f, -3.f});
	page.SetScale(.66f * Device::contentScale());
	SpriteRenderer &paper = page.Add<SpriteRenderer>();
	paper.SetSprite("Panel");
	paper.size = {9.f, 12.f};
	int count = 0;
	// The argument is there only to tell the compiler which component to add. Callers pass a typed
	// null pointer, which is never read.
	const auto add = [&]<class T>(T *) -> T & {
		Object &object = Object::Create("Button", &page);
		object.SetPosition({-2.7f + 2.7f * float(count % 3), 4.8f - 1.2f * float(count / 3), -.1f});
		++count;
		return object.Add<T>();
	};
	for(const auto &type : EnumValues<ButtonType>)
		for(const auto &size : EnumValues<ButtonSize>) {
			StandardButton &button = add(static_cast<StandardButton *>(nullptr));
			button.SetText("BUTTON/PLAY_ON");
			button.SetButtonSize(size.value);
			button.SetButtonType(type.value);
		}
	for(const int price : {0, 90, 123456})
		add(static_cast<PurchaseButton *>(nullptr)).SetPrice(price);
	for(const auto &type : EnumValues<CircleButtonType>)
		add(static_cast<CircleButton *>(nullptr)).SetType(type.value);
	// There is no popup to show or close.
	return nullptr;
}

// Small parts that popups are put together from.
Popup *ShowParts()
{
	Popup *popup = PopupManager::CreateTextInfo("", "", "", "BUTTON/OK", true);
	// Parts hang below the popup's content, so they belong to the popup that is returned. The
	// small negative z sets them apart from the content's own plane.
	const auto add = [popup](const char *name, vec2 place) -> Object & {
		Object &part = *Template::Instantiate(name, &popup->content()->Owner());
		part.SetPosition(vec3(place, -.3f));
		return part;
	};
	add("Energy Cost Label", {-1.2f, 1.3f}).Get<EnergyCostLabel>()->SetCount(3);
	add("Level Start Req Item", {1.2f, .9f}).Get<LevelStartReqItem>()->Init("Star On", "12 / 20");
	add("Level Reward Tutorial", {-1.2f, 0.f});
	const Price realPrice{"$9.99", 9.99, "USD"}, newPrice{"$4.99", 4.99, "USD"};
	// The tag appears twice, once with both prices and once with null for the real one, so that
	// the sheet has both cases.
	add("Price Tag", {-.1f, .25f}).Get<RealAndNewPriceTag>()->Init(&realPrice, &newPrice);
	add("Price Tag", {-.1f, -.35f}).Get<RealAndNewPriceTag>()->Init(nullptr, &newPrice);
	Object &button = Object::Create("Sprite Button", &popup->content()->Owner());
	button.SetPosition({1.2f, -.1f, -.3f});
	button.Add<SpriteRenderer>().SetSprite("Circle Green");
	button.Add<SpriteButton>();
	return popup;
}

constexpr const char *NEWS = "The cherry trees are in bloom, and the stars are up to something.\n\nNew boards wait!";

StoreOfferPack Offer(const std::string &id)
{
	// The id has to exist, because the result is dereferenced at once. The caller gets a copy of
	// its own.
	return *DataManager::Instance()->storeOfferManager().GetOfferPack(id);
}

RewardData Reward(const std::string &id)
{
	// As with Offer, the id has to be a known one.
	return *DataManager::Instance()->rewardManager().FindRawRewardData(id);
}

// A player with friends and coins.
void FillTheWorld()
{
	DataManager &data = *DataManager::Instance();
	data.SetHardCoin(128, false);
	data.SetSoftCoin(2450, false);
	const int64_t day = 86400;
	// The offer's end lies a day ahead of the current time, so it does not run out while the sheet
	// is being made.
	const int64_t end = Utils::GetGMTInSeconds() + day;
	data.userData().AddSpecialOfferStatus({"StarterPack", 1, day, end, SpecialOfferStatus::Running, false}, false);
	data.ChangeInGameItemCount(*data.userData().energyItem(), 2, false);
	std::vector<FriendProfile> friends;
	std::vector<VWMessages::Message> messages;
	constexpr auto types = EnumValues<VWMessages::MessageType>;
	for(const char *name : {"Hana", "Kenji Yamamoto", "Old Master Wu", "Bartholomew of the Green Valley"}) {
		friends.push_back({name, name, name, false, {}});
		VWMessages::Message &message = messages.emplace_back();
		// The size already counts the new message, so the four messages take the types at 2, 3, 4
		// and 1. The type at 0 is left out, and the enum needs at least five values.
		message.type = types[messages.size() % 4 + 1].value;
		message.fromFacebookId = message.displayName = name;
	}
	SocialManager::Instance().SetFriendProfiles(friends);
	SocialManager::Instance().SetMessages(messages);
	// The 3 and "Casual" fit the "Leaderboard" page, which asks for level 3 in casual mode; change
	// them together.
	LevelLeaderboard scores{3, {}};
	// The size is read before the new entry goes in, so the scores are 9000, 8300, 7600 and 6900
	// with ranks 1 to 4, already in order.
	for(const FriendProfile &profile : friends)
		scores.scores.push_back({profile.playerId, profile.displayName, profile.facebookId,
			9000 - 700 * int64_t(scores.scores.size()), int64_t(scores.scores.size()) + 1});
	SocialManager::Instance().SetLeaderboard("Casual", scores);
}

std::vector<Page> Pages()
{
	using namespace PopupManager;
	RegisterComponent<FakeLevel>("FakeLevel");
	// Being static, the level outlives this function and can be used by the lambdas below without
	// a capture. They run later, from Photograph, and all share this one level.
	static FakeLevel &level = Object::Create("Level").Add<FakeLevel>();
	level.Owner().Persist();
	return {
		{"Buttons", ShowButtons},
		{"Parts", ShowParts},
		{"Level Start", [] { return CreateLevelStartPopup("Main", LevelMode::Casual, 28, true); }},
		{"Pause", [] { return CreatePausePopup(level); }},
		{"Level Complete", [] { return CreateLevelCompletePopup(level); }},
		{"Level Failed", [] { return CreateLevelFailedPopup(level); }},
		{"Save Me", [] { return CreateSaveMePopup(level, SaveMeOfferReason::Percentage); }},
		{"Extra Slash Buy", [] { return CreateExtraSlashBuyPopup(level); }},
		{"Extra Sword Buy", [] { return CreateExtraSwordBuyPopup(level); }},
		{"Boss Booster Helper", [] { return CreateBossBoosterHelperPopup(level); }},
		{"Level Boss", [] { return CreateBossBoosterPopup("Main", 25, nullptr); }},
		{"You Will Lose Streak", [] { return PopupManagerNP::CreateYouWillLoseStreakPopup(level); }},
		{"Daily Sword Buy",
			[] {
				// The flag is on only while the popup is created. Left on, it would change the
				// level for every page that comes after.
				level.isDaily = true;
				Popup *popup = CreateExtraSwordBuyPopup(level);
				level.isDaily = false;
				return popup;
			}},
		{"Energy Buy", [] { return CreateOutOfEnergyPopup(1, "Sheet"); }},
		{"Energy Buy In Game", [] { return CreateOutOfEnergyPopup(3, level, "Sheet"); }},
		{"Energy Buy Big", [] { return CreateEnergyBuyBigPopup("Sheet"); }},
		{"Booster Buy", [] { return CreateBoosterBuyPopup(BoosterType::Thunderbolt, false, false); }},
		{"Booster Unlock", [] { return CreateBoosterUnlockPopup(BoosterType::DragonBreath); }},
		{"PreBoosters", [] { return CreatePreboosterPopup(level); }},
		{"Collect Reward",
			[] {
				RewardData reward;
				reward.vGoods = {{"Bomb", 2}};
				return CreateCollectReward(reward);
			}},
		{"Roadblock", [] { return CreateRoadblock("R1", "Main", LevelMode::Casual); }},
		{"Daily Challenge", [] { return CreateDailyChallengePopup(LevelMode::Casual); }},
		{"Level Mode Req", [] { return CreateLevelModeRequiretments("Main"); }},
		{"Level Mode Unlocked", [] { return CreateLevelModeUnlocked(DailyChallenge::generalSetName); }},
		{"Level Mode Wait", [] { return CreateLevelModeWaitPopup("Event", Utils::GetGMTInSeconds() + 9000); }},
		{"Store Coins", [] { return CreateStorePopup("Sheet", "Coins"); }},
		{"Store Offers", [] { return CreateStorePopup("Sheet", "Offers"); }},
		{"Practice Purchase",
			[] {
				const char *const product = "game.vorlik.wardens.coins2";
				// The biller has to know this product, since the item is dereferenced straight
				// away.
				return CreatePracticePurchase(product, *StoreBiller::GetPurchasableItemById(product), nullptr);
			}},
		{"Special Offer", [] { return CreateSpeicalOfferPopup(Offer("StarterPack")); }},
		{"Item Buy Info",
			[] {
				return ProductPurchase::CreateInfo({"50 Gold", "Hard Coin Item Icon"}, true);
			}},
		{"News",
			[] {
				return CreateNews({1, "News", NEWS, "OK", "", "", {}, "", ""}, "");
			}},
		{"Facebook Connect", [] { return CreateFacebookConnect("Sheet"); }},
		{"Friend Invite", [] { return CreateFriendInvite(); }},
		{"Reward Collect", [] { return CreateFriendInviteReward(Reward("facebook_friends")); }},
		{"Friend List", [] { return CreateFriendList(FriendListAction::RequestEnergy, ""); }},
		{"Leaderboard",
			[] {
				Popup *popup = CreateLevelStartPopup("Main", LevelMode::Casual, 3, true);
				// The strip is added to a level start popup for the same level, so Photograph
				// handles both as one page.
				auto &strip = *Template::Instantiate("Leaderboard", &popup->Owner())->Get<LeaderboardPopup>();
				strip.Init("Main", LevelMode::Casual, 3);
				popup->AddBottomPopup(strip);
				return popup;
			}},
		{"Messages", [] { return CreateMessages(); }},
		{"Settings", [] { return CreateSettings("Sheet"); }},
		{"Achievements", [] { return CreateAchievements(); }},
		{"About", [] { return CreateAbout(); }},
		{"App Update", [] { return CreateAppUpdate(false); }},
		{"Update Features", [] { return CreateUpdateFeaturesPopup(); }},
		{"Text Info", [] { return CreateBoosterInfo(BoosterType::Thunderbolt); }},
		{"Error", [] { return CreateError(); }},
		{"User Data Save Failed", [] { return CreateUserDataSaveFailed(); }},
	};
}

ImageFile::Image Photograph(const Page &page, const TempFolder &folder)
{
	// Every page writes to the same file, so the picture has to be read back before the next page
	// is opened.
	const std::string file = folder / "page.png";
	if(Popup *popup = page.open()) {
		popup->Show(true, true);
		Pass(4.f);
		// Unlike the frames in Pass, this one leaves the second argument at its default. It has to
		// come right before the picture is saved.
		Application::Frame(1. / 60.);
		Graphics::SavePicture(file);
		popup->Close(true, false);
	} else {
		Pass(1.f);
		Application::Frame(1. / 60.);
		Graphics::SavePicture(file);
		// No popup owns the buttons, so they are removed here; otherwise they would still be in
		// the scene for the next page.
		if(Object *buttons = Object::FindInScene("Buttons"))
			buttons->Destroy();
	}
	// Gives the closed page half a second to go away before the next one opens.
	Pass(.5f);
	return ImageFile::Read(file).value_or(ImageFile::Image());
}

// One row a page; in each, all screens in one language after the other.
class Sheet {
public:
	explicit Sheet(int rows)
	{
		// The width has room for every screen in every language: at height 640, each language
		// takes 480 + 360 + 288 = 1128 pixels.
		for(const float screen : SCREENS)
			image.size.x += SizeOf(screen).x * int(Localization::Languages().size());
		image.size.y = rows * height;
		// Four bytes a pixel, all zero until a picture covers them. The sizes are widened before
		// they are multiplied, as a big sheet could overflow an int.
		image.pixels.assign(size_t(image.size.x) * size_t(image.size.y) * 4, 0);
	}
	// Here x is the left edge in pixels, but row counts pages. The picture has to fit into its
	// cell, because nothing is cut off.
	void Put(const ImageFile::Image &picture, int x, int row)
	{
		const size_t length = size_t(picture.size.x) * 4;
		for(int y = 0; y < picture.size.y; ++y) {
			const int target = image.size.y - (row + 1) * height + y;
			std::copy_n(picture.pixels.begin() + long(length) * y, length,
				image.pixels.begin() + (long(image.size.x) * target + x) * 4);
		}
	}
	bool Save(const std::string &file) const
	{
		std::ofstream out(file, std::ios::binary);
		out << ImageFile::EncodePng(image);
		return bool(out);
	}

private:
	ImageFile::Image image;
};

}

int main(int count, char **words)
{
	// The count is tested first, so the search never gets a range that ends before it begins.
	// There are no options, so a word with a leading dash brings up the usage.
	if(count < 2 || std::any_of(words + 1, words + count, [](const char *word) { return *word == '-'; })) {
		std::cerr << USAGE;
		return 1;
	}
	const TempFolder folder;
	if(!Application::Start({.window = false, .sound = false}))
		return 1;
	const auto services = StartGame();
	// The player is filled in and popups are opened only once the menu scene is there.
	while(World::SceneName() != "Menu")
		Pass(.5f);
	FillTheWorld();
	std::vector<Page> pages = Pages();
	if(count > 2) {
		// The name has to match exactly, with capitals and spaces, as in "Level Start".
		std::erase_if(pages, [&](const Page &page) { return page.name != words[2]; });
		// This has to happen before the sheet is made, which takes its size from the height.
		height = 1136;
	}

	Sheet sheet(int(pages.size()));
	int x = 0;
	for(const Localization::Language &language : Localization::Languages())
		for(const float screen : SCREENS) {
			// The code is set before the event goes out, so that listeners already find the new
			// language.
			Localization::SetLanguageCode(language.code);
			EventManager::LanguageChanged();
			Graphics::SetScreenSize(SizeOf(screen));
			Pass(.5f);
			for(size_t row = 0; row < pages.size(); ++row)
				sheet.Put(Photograph(pages[row], folder), x, int(row));
			// Moves on by the same width that the sheet's constructor added up, so the last column
			// ends at the right edge.
			x += SizeOf(screen).x;
		}
	const bool saved = sheet.Save(words[1]);
	Application::Stop();
	// An error logged on the way fails the run even when the picture was written.
	return saved && Log::TakeErrors().empty() ? 0 : 1;
}
