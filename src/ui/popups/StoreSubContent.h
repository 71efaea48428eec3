#pragma once

#include "engine/scene/Describe.h"

class StoreContent;

// What one tab of the store sells; it hangs down from its place. Its template is called "Store " and the tab's name.
class StoreSubContent : public Component {
public:
	// Whether there is anything to sell.
	virtual bool Init(StoreContent &storeContent) = 0;
	// Another tab takes its place, or the store closes.
	virtual void OnContentClosed() {}
};
