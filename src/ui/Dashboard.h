#pragma once

#include "ui/DashboardCell.h"
#include "ui/DashboardTimer.h"
#include "ui/TextBadge.h"

class Popup;

NAMED_ENUM(DashboardStatus, WillVisible, Visible, WillInvisible, Invisible)

// The bar along the top of the menus: the player's lives and coins, and the way to the store. It slides in and out as
// screens need it, and rests, darkened, while a popup is open.
class Dashboard : public Component {
public:
	static void Describe(Description<Dashboard> &d);

	// The scene's, or none.
	static Dashboard *Instance();

	void Show(bool withAnimation);
	void Hide(bool withAnimation);
	DashboardStatus status() const { return _status; }
	// On the screen or on its way there.
	bool IsShown() const { return _status == DashboardStatus::WillVisible || _status == DashboardStatus::Visible; }

	// How much of its way onto the screen it has come, 0..1.
	float ShownPart() const;

	// Whether its buttons work.
	bool isActive() const { return _isActive; }
	// Let them work whenever no popup is open, or never.
	void SetActive(bool active);

	void UpdateEnergy(bool withAnimation);
	void UpdateSoftCoin(bool withAnimation);
	void UpdateHardCoin(bool withAnimation);

	// Let lives that friends gave fly in when the player has none left, after so many seconds.
	void CheckCollectedEnergy(float delay);

	static constexpr float dashboardHeight = .6f;

protected:
	void Created() override;
	void Enabled() override;
	void Update() override;

private:
	void UpdateActive();
	void Layout();
	float HeightWhen(bool visible) const;
	void MoveTo(bool visible, bool withAnimation);
	void SetDarkness(float value);
	void ShowCoins(DashboardCell &cell, int &shown, int count, bool withAnimation);
	void UpdateStoreBadge();
	void OnPopupLayerChanged(bool visible);
	void OnPopup(Popup *popup, bool visible);
	void On_ButtonUp(Button *button);

	DashboardStatus _status = DashboardStatus::Invisible;
	bool isAllowed = true, isCovered = false;
	bool _isActive = true;
	bool isCollectedEnergyAnimPlaying = false;
	float darkness = 0.f;
	int energyCount = 0, softCoinCount = 0, hardCoinCount = 0;
	vec2 screen{0.f}; // for which it is laid out

	Ref<Object> board;
	Ref<DashboardCell> energyCell, softCoinCell, hardCoinCell;
	Ref<DashboardTimer> energyTimer;
	Ref<Button> storeButton;
	Ref<TextBadge> badge;
	std::shared_ptr<const Sprite> infiniteEnergySprite;
	Sequence moving, darkening;
};
