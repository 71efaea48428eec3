/*
 * Runs the store popup: a row of tabs and, below it, the content of the selected one, created from
 * a template named after the tab. Init only records what to open; OnEnterScreen does the layout
 * and selects the tab. From then on SelectTab swaps contents, and OnExitScreen reports counts and
 * time spent to the server.
 */
#include "ui/popups/StoreContent.h"

#include "core/Config.h"
#include "core/Device.h"
#include "data/DataManager.h"
#include "data/rewards/StoreOfferManager.h"
#include "engine/scene/Template.h"
#include "online/GSManager.h"

void StoreContent::Describe(Description<StoreContent> &d)
{
	d.Base<PopupContent>();
	d.Field("topContainer", &StoreContent::topContainer);
	d.Field("subContentContainer", &StoreContent::subContentContainer);
	d.Field("topBg", &StoreContent::topBg);
	d.Method("OnTabButtonUp", &StoreContent::OnTabButtonUp);
}

void StoreContent::Created()
{
	// The order found here is the order of the tabs on screen and the one in which SelectFirstTab
	// tries them.
	for(TabButton *button : topContainer->GetAllBelow<TabButton>())
		tabButtons.push_back(button);
}

void StoreContent::Update()
{
	// Lays out again only when the screen's size has changed, for instance after a rotation.
	if(screen != vec2(Device::orthoScreenWidth(), Device::orthoScreenHeight()))
		Layout();
}

void StoreContent::Layout()
{
	screen = {Device::orthoScreenWidth(), Device::orthoScreenHeight()};
	topBg->size.x = screen.x + .3f;
	const float scale = Device::contentScale();
	// x is the left edge of the next button, while a position is its centre. From -5 with width 2
	// and scale 1, the centre is at -4 and the next edge at -2.85.
	float x = Config::uiContentMargin - screen.x / 2.f;
	for(const Ref<TabButton> &button : tabButtons) {
		button->SetScale(scale);
		const float width = button->size().x;
		XOf(button->Owner()).set(x + width / 2.f);
		x += width + .15f * scale;
	}
	subContentContainer->SetScale({scale, scale, 1.f});
}

void StoreContent::Init(const std::string &refererInfo, const std::string &selectedTab)
{
	_refererInfo = refererInfo;
	firstTab = selectedTab;
	StoreOfferManager &offers = DataManager::Instance()->storeOfferManager();
	const auto offer = offers.GetActiveSpecialOffer(false);
	const bool isNew = offer && !offers.HasSpecialOfferSeen(offer->id, offer->number);
	for(const Ref<TabButton> &button : tabButtons)
		button->SetNewBadgeVisible(isNew && button->buttonName() == TAB_OFFERS);
	storePopupOpenTime = Utils::GetGMTInSeconds();
	GSManager::Instance()->StoreOpened(refererInfo);
}

bool StoreContent::SelectTab(const std::string &tabName)
{
	const std::string name = "Store " + tabName;
	// The open content stays untouched if the tab is already selected or has no template.
	if(tabName == _currentTabName || !Template::Exists(name))
		return false;
	if(subContent) {
		// The old content is told before it is destroyed, as it still logs its closing.
		subContent->OnContentClosed();
		subContent->Owner().Destroy();
	}
	subContent = Template::Instantiate(name, subContentContainer.Get())->Get<StoreSubContent>();
	_currentTabName = tabName;
	for(const Ref<TabButton> &button : tabButtons)
		button->Selected(button->buttonName() == tabName);
	// The tab stays open even when this is false; the result only says whether it has something to
	// sell.
	return subContent->Init(*this);
}

void StoreContent::SelectFirstTab()
{
	// Trying a tab really opens it, so tabs passed over also log an opening and a closing. If none
	// has anything to sell, the first one is shown.
	for(const Ref<TabButton> &button : tabButtons)
		if(SelectTab(button->buttonName()))
			return;
	SelectTab(tabButtons.front()->buttonName());
}

void StoreContent::OnTabButtonUp(Button *tabButton)
{
	SelectTab(tabButton->buttonName());
}

// Only now are its parts awake.
void StoreContent::OnEnterScreen()
{
	PopupContent::OnEnterScreen();
	Layout();
	if(firstTab.empty())
		SelectFirstTab();
	else
		SelectTab(firstTab);
}

void StoreContent::OnExitScreen()
{
	PopupContent::OnExitScreen();
	if(subContent)
		subContent->OnContentClosed();
	GSManager::StoreClosed(
		transactionButtons, transactionCompleted, Utils::GetGMTInSeconds() - storePopupOpenTime, _refererInfo);
	// Raised at every close, even after a purchase, so listeners must not conclude from it that
	// nothing was bought.
	OnPurchaseCanceled.Raise(&popup());
}
