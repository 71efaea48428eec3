#pragma once

#include "core/GameTypes.h"
#include "ui/StandardButton.h"

NAMED_ENUM(PurchaseButtonSize, Normal, Small)

// The green button that names a price: coins with their icon, or "free", and a short text beside them if wanted.
class PurchaseButton : public Button {
public:
	static void Describe(Description<PurchaseButton> &d);

	int price() const { return _price; }
	void SetPrice(int price);
	void SetPrice(int price, CoinType type);
	void SetCoinType(CoinType type);
	// Whether a price of 0 reads "free".
	void SetUseFreeText(bool use);
	// An empty text leaves the price alone in the middle.
	void SetText(const std::string &text);
	void SetButtonSize(PurchaseButtonSize size);
	void SetPriceTextColor(Color color);
	// The button is grey when the player lacks the coins. It can be pressed all the same.
	void SetCanPay(bool can);

	vec3 size() const override;
	void SetAttractionAnimation(bool enabled) override { SetAttractionAnimation(enabled, true); }
	void SetAttractionAnimation(bool enabled, bool useGlow);

protected:
	void Created() override;

private:
	void Refresh();
	void Place();

	PurchaseButtonSize _size = PurchaseButtonSize::Normal;
	CoinType coinType = CoinType::Hard;
	int _price = 0;
	bool useFreeText = true, canPay = true;
	std::string text;
	float contentLeftMargin = .2f, contentRightMargin = .2f;
	Color priceTextColor{1.f};

	Ref<SpriteRenderer> bg, shadow, glow, coinIcon;
	Ref<Label> priceLabel, textLabel;
	ButtonGlow light;
};
