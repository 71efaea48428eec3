/*
 * Drives the bar of lives, coins and store button: where it stands, what it shows and when its
 * buttons answer. Events call the Update methods, which write to the cells, while Show, Hide and
 * Layout move the bar through MoveTo. They share _status, which changes at the start of a slide
 * and again at its end. Popups and SetActive each hold one flag, and UpdateActive joins the two
 * into one state that also darkens the bar.
 */
#include "ui/Dashboard.h"

#include "core/Config.h"
#include "core/Device.h"
#include "core/EventManager.h"
#include "data/DataManager.h"
#include "data/rewards/DailyChallengeManager.h"
#include "data/rewards/StoreOfferManager.h"
#include "engine/scene/Template.h"
#include "stagecraft/TweenTools.h"
#include "ui/CollectedEnergyUse.h"
#include "ui/Popup.h"
#include "ui/popups/PopupManager.h"
#include "ui/popups/StoreContent.h"

namespace {

// Set by Created, so a second dashboard would take the first one's place here.
Ref<Dashboard> dashboard;

// Share of the light taken away while the buttons are off: white becomes a grey of .65.
constexpr float DARK = .35f;
// Cells grow when there is more than the first between them, if the second is left then.
constexpr float MUCH_ROOM = .5f, ENOUGH_ROOM = .2f;

}

void Dashboard::Describe(Description<Dashboard> &d)
{
	d.Field("board", &Dashboard::board);
	d.Field("energyCell", &Dashboard::energyCell);
	d.Field("softCoinCell", &Dashboard::softCoinCell);
	d.Field("hardCoinCell", &Dashboard::hardCoinCell);
	d.Field("energyTimer", &Dashboard::energyTimer);
	d.Field("storeButton", &Dashboard::storeButton);
	d.Field("badge", &Dashboard::badge);
	d.Field("infiniteEnergySprite", &Dashboard::infiniteEnergySprite);
	d.Method("On_ButtonUp", &Dashboard::On_ButtonUp);
}

Dashboard *Dashboard::Instance()
{
	return dashboard.Get();
}

void Dashboard::Created()
{
	dashboard = this;
	// The status is still Invisible, so this also puts the bar above the screen's edge.
	Layout();
	board->SetActive(false);
	energyTimer->Hide(false);
}

void Dashboard::Enabled()
{
	const auto refresh = [this] { UpdateEnergy(false); };
	Listen(EventManager::OnHardCoinCountChanged, [this] { UpdateHardCoin(true); });
	Listen(EventManager::OnSoftCoinCountChanged, [this] { UpdateSoftCoin(true); });
	Listen(EventManager::OnInGameItemChanged, [this](InGameItem *item) {
		if(item == DataManager::Instance()->userData().energyItem())
			UpdateEnergy(true);
	});
	Listen(EventManager::OnGameSettingsChanged, refresh);
	Listen(EventManager::OnUserChanged, [refresh](const std::string &, UserData *) { refresh(); });
	Listen(EventManager::OnVGoodsChanged, [refresh](const std::vector<std::string> &) { refresh(); });
	Listen(EventManager::OnPopupLayerVisible, [this] { OnPopupLayerChanged(true); });
	Listen(EventManager::OnPopupLayerInvisible, [this] { OnPopupLayerChanged(false); });
	Listen(EventManager::OnPopupVisible, [this](Popup *popup) { OnPopup(popup, true); });
	Listen(EventManager::OnPopupInvisible, [this](Popup *popup) { OnPopup(popup, false); });
}

void Dashboard::Update()
{
	if(screen != vec2(Device::orthoScreenWidth(), Device::orthoScreenHeight()))
		Layout();
}

void Dashboard::Layout()
{
	screen = {Device::orthoScreenWidth(), Device::orthoScreenHeight()};
	const float scale = Device::contentScale();
	DashboardCell *const cells[] = {energyCell.Get(), softCoinCell.Get(), hardCoinCell.Get()};
	storeButton->SetScale(scale);
	// It keeps its room while a full-screen popup's close button stands there.
	const float store = storeButton->size().x;

	const auto gapWith = [&](bool longBg) {
		float room = screen.x - 2.f * Config::uiContentMargin - store;
		for(const DashboardCell *cell : cells)
			room -= cell->GetWidth(longBg) * scale;
		// Three gaps: two between the cells and one before the store button. Negative room becomes
		// 0, so the cells stand edge to edge and do not overlap each other.
		return std::max(room / 3.f, 0.f);
	};
	// At a scale of 1, with 2 units left beside short cells, the gap is .67. Long cells take 3 *
	// .42 = 1.26 more and leave a gap of .25, so they are used. With 1.8 left the long gap would
	// be .18, so the cells stay short.
	const bool isLong = gapWith(false) > MUCH_ROOM && gapWith(true) > ENOUGH_ROOM;
	const float gap = gapWith(isLong);

	float x = Config::uiContentMargin - screen.x / 2.f;
	for(DashboardCell *cell : cells) {
		cell->Owner().SetScale({scale, scale, 1.f});
		cell->SetLongBg(isLong);
		const float width = cell->currentWidth() * scale;
		// x is the left end of the cell, but objects are placed by their middle.
		XOf(cell->Owner()).set(x + width / 2.f);
		x += width + gap;
	}
	XOf(storeButton->Owner()).set(screen.x / 2.f - Config::uiContentMargin - store / 2.f);
	// Under the lives' number, away from what hangs at the map's edge.
	XOf(energyTimer->Owner()).set(energyCell->Owner().Position().x + (energyCell->currentWidth() / 2.f - .48f) * scale);
	energyTimer->Owner().SetScale({scale, scale, 1.f});
	// A slide under way keeps its course; a resting bar is put at its height for the new screen.
	if(!moving.IsRunning())
		MoveTo(IsShown(), false);
}

float Dashboard::HeightWhen(bool visible) const
{
	const float edge = screen.y / 2.f;
	// Height 0 is the middle of the screen. On a screen 10 high without a top margin, the bar
	// stands at 5 - .3 - .05 = 4.65 when shown and at 5.6 when hidden.
	return visible ? edge - dashboardHeight / 2.f - .05f - Device::screenMargin().top : edge + dashboardHeight;
}

float Dashboard::ShownPart() const
{
	const float hidden = HeightWhen(false);
	// With the heights 4.65 and 5.6, a bar at 5.125 gives -.475 / -.95 = .5.
	return (Owner().Position().y - hidden) / (HeightWhen(true) - hidden);
}

void Dashboard::MoveTo(bool visible, bool withAnimation)
{
	moving = Sequence(this)
				 .To(YOf(Owner()), HeightWhen(visible), visible ? .25f : .2f)
				 .Ease(visible ? Ease::OutSine : Ease::InSine)
				 .Then([this, visible] {
					 // Settled only when the slide ends, so the board stays active while it
					 // leaves.
					 _status = visible ? DashboardStatus::Visible : DashboardStatus::Invisible;
					 board->SetActive(visible);
				 });
	// The same sequence is used without an animation, so both ways end in the callback above.
	if(!withAnimation)
		moving.Finish();
}

void Dashboard::Show(bool withAnimation)
{
	if(IsShown())
		return;
	// Has to come before the updates, since those for lives and coins do nothing while the status
	// is Invisible.
	_status = DashboardStatus::WillVisible;
	board->SetActive(true);
	UpdateEnergy(false);
	UpdateSoftCoin(false);
	UpdateHardCoin(false);
	UpdateStoreBadge();
	MoveTo(true, withAnimation);
}

void Dashboard::Hide(bool withAnimation)
{
	if(!IsShown())
		return;
	_status = DashboardStatus::WillInvisible;
	MoveTo(false, withAnimation);
}

void Dashboard::SetActive(bool active)
{
	isAllowed = active;
	UpdateActive();
}

void Dashboard::UpdateActive()
{
	const bool active = isAllowed && !isCovered;
	// Without a change there is no new fade: a popup over a bar already switched off leaves it as
	// it is.
	if(_isActive == active)
		return;
	_isActive = active;
	for(Button *button : Owner().GetAllBelow<Button>())
		button->SetActive(active);
	// Starts from the present darkness, so a fade turned back halfway does not jump.
	const float from = darkness, to = active ? 0.f : DARK;
	darkening = Sequence(this).Run(.3f, [this, from, to](float t) { SetDarkness(glm::mix(from, to, t)); });
}

void Dashboard::SetDarkness(float value)
{
	darkness = value;
	// Sets a grey instead of multiplying the old colour, so the many calls of a fade do not add
	// up. Alpha is kept.
	const auto darken = [value](Renderer &renderer) { renderer.color = Color(vec3(1.f - value), renderer.color.a); };
	for(const Object *cell : {&energyCell->Owner(), &softCoinCell->Owner(), &hardCoinCell->Owner()})
		for(Renderer *renderer : cell->GetAllBelow<Renderer>())
			darken(*renderer);
	// Its badge has colours of its own.
	darken(*storeButton->Owner().Get<Renderer>());
	energyTimer->SetDarkness(value);
}

void Dashboard::UpdateEnergy(bool withAnimation)
{
	if(_status == DashboardStatus::Invisible)
		return;
	UserData &user = DataManager::Instance()->userData();
	const InGameItem *energy = user.energyItem();
	if(!energy)
		return;
	const int count = energy->count(), most = energy->settings()->maxAmount;
	const bool isInfinite = user.hasInfiniteEnergy();
	using Animation = DashboardCell::AnimationType;
	// An equal count is taken as an increase.
	const Animation change = count < energyCount ? Animation::Decrease : Animation::Increase;
	if(isInfinite)
		energyCell->SetContent(infiniteEnergySprite);
	else
		energyCell->SetContent(
			std::to_string(count) + "/" + std::to_string(most), withAnimation ? change : Animation::None);
	energyCount = count;
	// The countdown is for lives below the maximum that are not infinite. It fades only on a
	// resting bar; during a slide it switches at once.
	if(!isInfinite && count < most)
		energyTimer->Show(_status == DashboardStatus::Visible);
	else
		energyTimer->Hide(_status == DashboardStatus::Visible);
}

void Dashboard::UpdateSoftCoin(bool withAnimation)
{
	const DataManager &data = *DataManager::Instance();
	const int uncollected = data.dailyChallengeManager().uncollectedReward().softCoinCount;
	// The coins of an uncollected reward are held back from the number: a balance of 500 with 50
	// uncollected shows 450.
	ShowCoins(*softCoinCell, softCoinCount, data.userData().softCoin() - uncollected, withAnimation);
}

void Dashboard::UpdateHardCoin(bool withAnimation)
{
	const DataManager &data = *DataManager::Instance();
	const int uncollected = data.dailyChallengeManager().uncollectedReward().hardCoinCount;
	ShowCoins(*hardCoinCell, hardCoinCount, data.userData().hardCoin() - uncollected, withAnimation);
}

void Dashboard::ShowCoins(DashboardCell &cell, int &shown, int count, bool withAnimation)
{
	if(_status == DashboardStatus::Invisible)
		return;
	using Animation = DashboardCell::AnimationType;
	// Only a rise is animated; a smaller number appears at once.
	cell.SetContent(std::to_string(count), withAnimation && count > shown ? Animation::Increase : Animation::None);
	shown = count;
}

void Dashboard::CheckCollectedEnergy(float delay)
{
	UserData &user = DataManager::Instance()->userData();
	if(isCollectedEnergyAnimPlaying || user.energyItem()->count() > 0 || user.collectedEnergyCount() == 0 ||
		user.hasInfiniteEnergy())
		return;
	// Set before the delay, so another call while the first one waits or flies starts nothing. The
	// callback given to Init clears it.
	isCollectedEnergyAnimPlaying = true;
	TweenTools::Invoke(
		this,
		[this] {
			// Read when the delay is over, as the bar may have moved meanwhile.
			const vec3 cell = energyCell->Owner().WorldPosition();
			Template::Instantiate("Collected Energy Use", &Owner())
				->Get<CollectedEnergyUse>()
				->Init(cell - vec3(0.f, 1.25f, .5f), energyCell->IconPlace() - vec3(0.f, 0.f, .5f),
					[this] { isCollectedEnergyAnimPlaying = false; });
		},
		delay, TweenTools::UpdateType::GameTime);
}

void Dashboard::UpdateStoreBadge()
{
	StoreOfferManager &offers = DataManager::Instance()->storeOfferManager();
	const auto offer = offers.GetActiveSpecialOffer(false);
	badge->ShowAsNew(offer && !offers.HasSpecialOfferSeen(offer->id, offer->number));
}

void Dashboard::OnPopupLayerChanged(bool visible)
{
	isCovered = visible;
	UpdateActive();
	// An offer may have been seen while the popup was open, so the badge is worked out again.
	if(!visible && IsShown())
		UpdateStoreBadge();
}

void Dashboard::OnPopup(Popup *popup, bool visible)
{
	// The close button of a full-screen popup takes the store's place.
	if(popup->type() == PopupType::FullScreen)
		storeButton->Owner().SetActive(!visible);
}

void Dashboard::On_ButtonUp(Button *button)
{
	// The status is tested too, because the buttons can be active while the bar is still sliding.
	if(!_isActive || _status != DashboardStatus::Visible)
		return;
	// Buttons that are neither the store's nor in the cell of the lives open the coins tab, so a
	// new kind of cell needs a branch of its own.
	if(button == storeButton.Get())
		PopupManager::CreateStorePopup("Dashboard")->Show(true, true);
	else if(button->Owner().GetAbove<DashboardCell>() == energyCell.Get())
		PopupManager::CreateEnergyBuyBigPopup("EnergyCell")->Show(true, true);
	else
		PopupManager::CreateStorePopup("Dashboard", StoreContent::TAB_COINS)->Show(true, true);
}
