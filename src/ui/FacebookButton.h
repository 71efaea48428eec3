#pragma once

#include "ui/StandardButton.h"

// Connects the game with the social network, or disconnects it. While a reward waits for those who connect, it shows a
// gift.
class FacebookButton : public StandardButton {
public:
	static void Describe(Description<FacebookButton> &d) { d.Base<StandardButton>(); }

	void SetAsConnectButton();
	void SetAsDisconnectButton();

protected:
	void Enabled() override;

private:
	void UpdateGift();

	bool isConnectButton = false;
};
