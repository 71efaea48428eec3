/*
 * Shows the settings on two pages and applies a change as soon as its button is released. ShowPage
 * copies the stored values into the buttons, and On_ButtonUp carries a button's new state back to
 * DataManager, QualityManager or Localization. Init takes a snapshot with Current, and
 * OnExitScreen compares it with a second one, so that only real changes are logged. Meanwhile
 * login and user events refresh the Facebook button and the id label.
 */
#include "ui/popups/SettingsPopupContent.h"

#include "core/EventManager.h"
#include "core/Localization.h"
#include "core/Utils.h"
#include "data/DataManager.h"
#include "engine/platform/Application.h"
#include "online/AchievementManager.h"
#include "online/GSManager.h"
#include "services/AnalyticsManager.h"
#include "services/GSEventManager.h"
#include "stagecraft/QualityManager.h"
#include "ui/popups/PopupManager.h"

namespace {

constexpr const char *SUPPORT_ADDRESS = "wardens@vorlik.example";

void LogSetting(const std::string &event)
{
	AnalyticsManager::LogEvent("UI:Settings:" + event);
}

std::string DataVersions()
{
	// Settings, levels and daily levels, in this order: 3, 12 and 7 would give "3,12,7".
	const GSManager &backEnd = *GSManager::Instance();
	return std::to_string(backEnd.GetSettingsVersion()) + "," + std::to_string(backEnd.GetLevelsVersionInt()) + "," +
		   std::to_string(backEnd.GetDailyLevelsVersion());
}

std::string BuildVersion()
{
	return GSManager::GetAppVersion() + "." + std::to_string(GSManager::GetBuildNumber());
}

// As addresses write it: everything but letters, digits and "-_.~" as "%xx".
std::string Escape(const std::string &text)
{
	// The upper and lower half of a byte pick one digit each: a space, 0x20, becomes "%20", and a
	// line break "%0A".
	constexpr const char *DIGITS = "0123456789ABCDEF";
	std::string escaped;
	for(const char c : text) {
		// A char can be negative, which neither isalnum nor the index into DIGITS can take.
		const auto byte = uint8_t(c);
		// Bytes from 128 up are parts of longer UTF-8 characters. They are escaped one by one,
		// whatever the locale counts as a letter.
		if(byte < 128 && (std::isalnum(byte) || std::string_view("-_.~").find(c) != std::string_view::npos))
			escaped += c;
		else
			escaped += {'%', DIGITS[byte >> 4], DIGITS[byte & 15]};
	}
	return escaped;
}

}

void SettingsPopupContent::Describe(Description<SettingsPopupContent> &d)
{
	d.Base<PopupContent>();
	d.Field("mainSettigns", &SettingsPopupContent::mainSettigns);
	d.Field("infoSettings", &SettingsPopupContent::infoSettings);
	d.Field("debugButtonContainer", &SettingsPopupContent::debugButtonContainer);
	d.Field("buttonSound", &SettingsPopupContent::buttonSound);
	d.Field("buttonMusic", &SettingsPopupContent::buttonMusic);
	d.Field("buttonQuality", &SettingsPopupContent::buttonQuality);
	d.Field("buttonBatterySaveMode", &SettingsPopupContent::buttonBatterySaveMode);
	d.Field("buttonLangugage", &SettingsPopupContent::buttonLangugage);
	d.Field("buttonNotification", &SettingsPopupContent::buttonNotification);
	d.Field("buttonDebug", &SettingsPopupContent::buttonDebug);
	d.Field("buttonFacebook", &SettingsPopupContent::buttonFacebook);
	d.Field("labelUserID", &SettingsPopupContent::labelUserID);
	d.Method("On_ButtonUp", &SettingsPopupContent::On_ButtonUp);
}

SettingsPopupContent::Choices SettingsPopupContent::Current()
{
	// Battery saving and debug mode are not part of the snapshot, so OnExitScreen does not log
	// changes to them.
	const DataManager &data = *DataManager::Instance();
	// The values fill Choices by position, and as all are strings, the compiler would not notice
	// two that are swapped.
	return {Utils::ConvertToString(data.isSoundEnabled()), Utils::ConvertToString(data.isMusicEnabled()),
		Utils::ConvertToString(data.isReminderNotificationsEnabled()), Localization::LanguageCode(),
		std::string(NameOf(QualityManager::selectedQualityPreset()))};
}

void SettingsPopupContent::Init(const std::string &refererInfo)
{
	// Has to be taken before the player can change anything, or OnExitScreen would miss the
	// change.
	initial = Current();
	ShowPage(false);
	UpdateFacebookButton();
	UpdateUserID();
	LogSetting("Open:" + refererInfo);
}

void SettingsPopupContent::Enabled()
{
	Listen(GSEventManager::OnFacebookAuthChange, [this](bool) { UpdateFacebookButton(); });
	Listen(GSEventManager::OnFacebookLoginPossibleChanged, [this](bool) { UpdateFacebookButton(); });
	Listen(EventManager::OnUserChanged, [this](const std::string &, UserData *) { UpdateUserID(); });
}

void SettingsPopupContent::ShowPage(bool isInfo)
{
	const DataManager &data = *DataManager::Instance();
	mainSettigns->SetActive(!isInfo);
	infoSettings->SetActive(isInfo);
	// Both pages are refreshed at each switch, so that the buttons agree with the stored values
	// even when these were changed elsewhere.
	buttonSound->SetOn(data.isSoundEnabled());
	buttonMusic->SetOn(data.isMusicEnabled());
	buttonNotification->SetOn(data.isReminderNotificationsEnabled());
	buttonQuality->SetSelectedItem(std::string(NameOf(QualityManager::selectedQualityPreset())));
	buttonBatterySaveMode->SetSelectedItem(Utils::ConvertToString(QualityManager::batterySaveMode()));
	buttonLangugage->SetSelectedItem(Localization::LanguageCode());
	// The debug switch is for test users only, though its state is set in any case.
	debugButtonContainer->SetActive(data.userData().isTestUser());
	buttonDebug->SetSelectedItem(Utils::ConvertToString(data.isDebugModeEnable()));
}

void SettingsPopupContent::UpdateFacebookButton()
{
	const GSManager &backEnd = *GSManager::Instance();
	const bool isLoggedIn = backEnd.IsFacebookLoggedIn();
	// The button offers the step that comes next, logging out or logging in, and hides when that
	// step is not possible.
	buttonFacebook->Owner().SetActive(
		isLoggedIn ? backEnd.IsFacebookLogoutPossible() : backEnd.IsFacebookLoginPossible());
	if(isLoggedIn)
		buttonFacebook->SetAsDisconnectButton();
	else
		buttonFacebook->SetAsConnectButton();
}

void SettingsPopupContent::UpdateUserID()
{
	// Another user brings another id, which is why OnUserChanged leads here again.
	labelUserID->SetText(
		"version " + BuildVersion() + " (" + DataVersions() + ")\n" + DataManager::Instance()->currentPlayerId());
}

// Switches and changers show their new state already.
void SettingsPopupContent::On_ButtonUp(Button *button)
{
	DataManager &data = *DataManager::Instance();
	// The table is built for each press and used before the method returns, so its lambdas may
	// hold the local data by reference. Its keys have to match the names of the buttons.
	const std::map<std::string, std::function<void()>> actions = {
		{"Sound", [&] { data.SetSoundEnabled(buttonSound->isOn()); }},
		{"Music", [&] { data.SetMusicEnabled(buttonMusic->isOn()); }},
		{"Notifications", [&] { data.SetReminderNotificationsEnabled(buttonNotification->isOn()); }},
		{"DebugMode", [&] { data.SetDebugModeEnable(buttonDebug->currentItemName() == "On"); }},
		{"BatterySave",
			[this] { QualityManager::SetBatterySaveMode(buttonBatterySaveMode->currentItemName() == "On", true); }},
		{"Language", [this] { ChangeLanguage(); }},
		{"Quality", [this] { ChangeQuality(); }},
		{"Facebook", [this] { ConnectOrDisconnect(); }},
		{"Contact", [this] { WriteToUs(); }},
		{"Achievements",
			[] {
				AchievementManager::ShowAchievements();
				LogSetting("Achievements");
			}},
		{"Info", [this] { ShowPage(true); }},
		{"Back", [this] { ShowPage(false); }},
		{"About",
			[] {
				PopupManager::CreateAbout()->Show(true, true);
				LogSetting("About");
			}},
	};
	if(const auto action = actions.find(button->buttonName()); action != actions.end())
		action->second();
	else
		button->ReportUnknown();
}

void SettingsPopupContent::ChangeLanguage()
{
	// The code is set before the event goes out, so that listeners find the new language in place.
	Localization::SetLanguageCode(buttonLangugage->currentItemName());
	EventManager::LanguageChanged();
}

void SettingsPopupContent::ChangeQuality()
{
	const std::string &preset = buttonQuality->currentItemName();
	QualityManager::SetQuality(preset);
	// The preset is already set when this reminder appears; closing it does not take the choice
	// back.
	if(preset == "High")
		PopupManager::CreateTextInfo("", "SETTINGS/QUALITY/ANDROID_HIGH/REMINDER_TITLE",
			"SETTINGS/QUALITY/ANDROID_HIGH/REMINDER_TEXT", "BUTTON/OK", true)
			->Show(true, true);
}

void SettingsPopupContent::ConnectOrDisconnect()
{
	GSManager &backEnd = *GSManager::Instance();
	// Asked once, before anything is requested, so that the logged event and the action agree.
	const bool isConnected = backEnd.IsFacebookLoggedIn();
	AnalyticsManager::LogEvent(
		std::string("Social:Facebook:") + (isConnected ? "Disconnect" : "Connect") + ":Settings");
	// Neither call redraws the button here; that happens when a login event reaches
	// UpdateFacebookButton.
	if(isConnected)
		backEnd.UserPressedFacebookLogOutButton();
	else
		backEnd.UserPressedFacebookLogInButton();
}

void SettingsPopupContent::WriteToUs()
{
	const DataManager &data = *DataManager::Instance();
	const std::string subject =
		"Inquiry [" + data.currentPlayerId() + "][" + BuildVersion() + " - (" + DataVersions() + ")]";
	// The empty lines at the top leave room for the player's own words; his ids, if there are
	// some, follow below.
	std::string body = "\n\nPlease describe your issue above this line.";
	if(const std::string players = data.GetAllPlayerIds(); !players.empty())
		body += "\n" + players;
	// Subject and body contain spaces, brackets and line breaks, which cannot stand in an address
	// as they are. An unescaped "&" in them would start a new field.
	Application::OpenAddress(
		std::string("mailto:") + SUPPORT_ADDRESS + "?subject=" + Escape(subject) + "&body=" + Escape(body));
	LogSetting("Contact Us");
	LogSetting("FAQ");
}

void SettingsPopupContent::OnCloseButtonPressed()
{
	// Only a press on the close button is logged here; changed settings are left to OnExitScreen.
	PopupContent::OnCloseButtonPressed();
	LogSetting("Close");
}

void SettingsPopupContent::OnExitScreen()
{
	PopupContent::OnExitScreen();
	const Choices now = Current();
	// Each entry pairs a prefix for the log with the member to compare. Sound turned off and on
	// again logs nothing, while going from code "en" to "de" logs "Language:de".
	const std::pair<const char *, std::string Choices::*> settings[] = {{"Sound:", &Choices::sound},
		{"Music:", &Choices::music}, {"Notifications:", &Choices::notifications}, {"Language:", &Choices::language},
		{"Quality:", &Choices::quality}};
	for(const auto &[name, setting] : settings)
		if(now.*setting != initial.*setting)
			LogSetting(name + now.*setting);
	// The back end hears of a new language only now, so a player who tries several sends just the
	// last one.
	if(now.language != initial.language)
		GSManager::ChangeLanguageCode(now.language);
}
