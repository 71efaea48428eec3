/*
 * Passes the end of the tutorial's animation on as the message OnTutorialAnimDidFinish. The
 * receiver is optional; without one nothing is sent.
 */
#include "ui/popups/LevelRewardTutorial.h"

void LevelRewardTutorial::Describe(Description<LevelRewardTutorial> &d)
{
	d.Optional("onAnimCompleteReceiverObject", &LevelRewardTutorial::onAnimCompleteReceiverObject);
	d.Method("OnAnimDidFinish", &LevelRewardTutorial::OnAnimDidFinish);
}

void LevelRewardTutorial::OnAnimDidFinish()
{
	if(onAnimCompleteReceiverObject)
		onAnimCompleteReceiverObject->Send("OnTutorialAnimDidFinish");
}
