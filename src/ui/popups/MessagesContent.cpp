/*
 * Lists the messages still to be processed and keeps the list, caption, accept-all button and
 * energy badge in step with them. Init asks for new messages if the last load is old enough, but
 * fills the popup at once with those at hand. After that, the events subscribed to in Enabled call
 * UpdateContent, which rebuilds the list from scratch. Changes are animated only while the popup
 * is fully visible.
 */
#include "ui/popups/MessagesContent.h"

#include <algorithm>

#include "core/EventManager.h"
#include "core/Localization.h"
#include "data/DataManager.h"
#include "engine/scene/Template.h"
#include "services/AnalyticsManager.h"
#include "services/GSEventManager.h"
#include "services/SocialManager.h"

constexpr int64_t SECONDS_BETWEEN_UPDATES = 10;

void MessagesContent::Describe(Description<MessagesContent> &d)
{
	d.Base<PopupContent>();
	d.Field("labelDesc", &MessagesContent::labelDesc);
	d.Field("scroller", &MessagesContent::scroller);
	d.Field("scrollContent", &MessagesContent::scrollContent);
	d.Field("emptyPicture", &MessagesContent::emptyPicture);
	d.Field("btnAcceptAll", &MessagesContent::btnAcceptAll);
	d.Field("collectedEnergy", &MessagesContent::collectedEnergy);
	// Nobody on this device carries answers to friends.
	d.Method("On_ButtonUp", &MessagesContent::On_ButtonUp);
}

void MessagesContent::Enabled()
{
	Listen(GSEventManager::OnMessagesUpdated, &MessagesContent::UpdateContent);
	Listen(EventManager::OnEnergyReceivedFromFriend, [this](int) { UpdateContent(); });
}

void MessagesContent::Init()
{
	SocialManager &social = SocialManager::Instance();
	// Opening the popup again 4 seconds after a load reuses the messages at hand.
	if(Utils::GetGMTInSeconds() - social.messagesLastUpdateTime() > SECONDS_BETWEEN_UPDATES)
		social.LoadMessages();
	UpdateContent();
	AnalyticsManager::LogEvent("Social:Messages:Open");
}

void MessagesContent::UpdateContent()
{
	// Empties the list before the old items are destroyed, so the new ones start from an empty
	// list.
	for(const Ref<MessagesContentItem> &item : std::exchange(messageItems, {}))
		item->Owner().Destroy();
	std::vector<FriendRow *> rows;
	for(const VWMessages::Message &message : SocialManager::Instance().messages()) {
		if(message.messageCompletedProcessing)
			continue;
		messageItems.push_back(Template::Instantiate("Message Item", scrollContent.Get())->Get<MessagesContentItem>());
		messageItems.back()->Init(message);
		rows.push_back(messageItems.back().Get());
	}
	scroller->SetContentSize(FriendRow::ArrangeDown(rows));
	const size_t count = rows.size();
	// An empty list passes the bare key; otherwise the count is filled in, with a key of its own
	// for exactly one.
	labelDesc->SetText(
		count == 0 ? "MESSAGES/NO_MESSAGE"
				   : Localization::Get(count == 1 ? "MESSAGES/X_NEW_MESSAGE" : "MESSAGES/X_NEW_MESSAGES", count));
	emptyPicture->SetActive(count == 0);
	ShowAcceptAllButton(
		std::ranges::any_of(messageItems, [](const auto &item) { return item->status() == MessageItemStatus::Ready; }));

	const int collected = DataManager::Instance()->userData().collectedEnergyCount();
	// The badge itself remembers the last number shown, so an update that leaves the energy
	// unchanged causes no bounce.
	if(collected == collectedEnergy->number())
		return;
	collectedEnergy->SetNumber(collected);
	if(popup().status() != PopupStatus::Visible)
		return;
	Object &badge = collectedEnergy->Owner();
	// Ends a bounce still under way before the scale is read. Otherwise a size from the middle of
	// it would become the new resting size, and the badge would grow with quick updates.
	bounce.Finish();
	const vec3 scale = badge.Scale();
	bounce = Sequence(this);
	bounce.To(ScaleOf(badge), scale * 1.3f, .15f).Ease(Ease::OutSine);
	bounce.To(ScaleOf(badge), scale, .3f).Ease(Ease::OutBounce);
}

void MessagesContent::ShowAcceptAllButton(bool visible)
{
	Object &button = btnAcceptAll->Owner();
	// A button that is shrinking away is still active but already disabled. Counting it as hidden
	// lets a repeated request to hide return early without disturbing the animation.
	const bool wasVisible = button.IsActive() && !btnAcceptAll->isDisabled;
	btnAcceptAll->isDisabled = !visible;
	if(visible == wasVisible)
		return;
	// Stops the old animation so that its last step can't switch the button to the earlier state.
	buttonAnimation.Stop();
	btnAcceptAll->SetScale(1.f);
	if(popup().status() != PopupStatus::Visible)
		return button.SetActive(visible);
	// Has to be active while it shrinks as well, or the animation would not be seen; the last step
	// then switches it off.
	button.SetActive(true);
	button.SetScale(visible ? 0.f : 1.f);
	// Both ways pass through 1.2: showing goes 0, 1.2, 1 and hiding goes 1, 1.2, 0.
	buttonAnimation = Sequence(this)
						  .To(ScaleOf(button), vec3(1.2f, 1.2f, 1.f), .25f)
						  .Ease(Ease::InOutSine)
						  .To(ScaleOf(button), vec3(visible ? 1.f : 0.f), .25f)
						  .Ease(Ease::InOutSine)
						  .Then([this, visible] { btnAcceptAll->Owner().SetActive(visible); });
}

void MessagesContent::OnCloseButtonPressed()
{
	PopupContent::OnCloseButtonPressed();
	AnalyticsManager::LogEvent("Social:Messages:Close");
}
