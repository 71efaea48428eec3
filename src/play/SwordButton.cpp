/*
 * The count and the label are kept apart. SetSwordCount stores the new count at once and starts a
 * clip, and the clips call the two bound methods when the label should catch up.
 */
#include "play/SwordButton.h"

void SwordButton::Describe(Description<SwordButton> &d)
{
	d.Base<GameBoardButton>();
	d.Field("badgeLabel", &SwordButton::badgeLabel);
	d.Method("OnChangeBadgeNumber", &SwordButton::OnChangeBadgeNumber);
	d.Method("OnChangeBadgeNumberWithAnimation", &SwordButton::OnChangeBadgeNumberWithAnimation);
}

void SwordButton::SetSwordCount(int count, bool withAnimation)
{
	if(count == swordCount)
		return;
	Animator &animator = *Owner().Get<Animator>();
	// Compared before swordCount is overwritten, or every change would look like a gain.
	const bool isFewer = count < swordCount;
	swordCount = count;
	if(!withAnimation) {
		animator.Play("Reset");
		ShowNumber(count);
	} else if(isFewer) {
		animator.Play(count > 0 ? "Break" : "Break Last");
	} else {
		animator.Play("Count Fill");
	}
}

void SwordButton::OnChangeBadgeNumber()
{
	ShowNumber(swordCount);
}

void SwordButton::OnChangeBadgeNumberWithAnimation()
{
	// From 2 to 5, an eased share of .5 gives 3.5, shown as 4.
	Sequence(this)
		.Run(.5f, [this, from = shownNumber, to = swordCount](
					  float share) { ShowNumber(int(std::lround(glm::mix(float(from), float(to), share)))); })
		.Ease(Ease::OutQuad);
}

void SwordButton::ShowNumber(int number)
{
	shownNumber = number;
	badgeLabel->SetText(std::to_string(number));
}
