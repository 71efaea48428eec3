#pragma once

#include "engine/render/Label.h"
#include "ui/popups/StoreSubContent.h"

// The store's tab of offers: up to three packs that the player does not own yet.
class StoreOfferContent : public StoreSubContent {
public:
	static void Describe(Description<StoreOfferContent> &d);

	bool Init(StoreContent &storeContent) override;
	void OnContentClosed() override { Log("Close"); }

protected:
	void Enabled() override;

private:
	bool InitPacks();
	void Log(const std::string &event) const;

	Ref<StoreContent> storeContent;
	Ref<Object> items;
	// Shown when there are no offers.
	Ref<Label> label;
};
