#include "play/tutorial/TutorialHand.h"

#include <cmath>

#include "core/Device.h"
#include "core/EventManager.h"

namespace {

// A slash begins and ends so far outside the board.
constexpr float MARGIN = .5f;
// Units a second. A player who imitates it is fast enough for a cut.
constexpr float SPEED = 7.f;
// From the finger's tip to the far side of the palm.
constexpr float WIDTH = .8f;

}

void TutorialHand::Describe(Description<TutorialHand> &d)
{
	d.Field("image", &TutorialHand::image);
	d.Optional("dashline", &TutorialHand::dashline);
	d.Method("OnHandTouchDown", &TutorialHand::OnHandTouchDown);
	d.Method("OnHandAnimDidFinish", &TutorialHand::OnHandAnimDidFinish);
	d.Method("OnLeft", &TutorialHand::OnLeft);
}

void TutorialHand::Enabled()
{
	Listen(EventManager::OnPopupLayerVisible, [this] { SetPaused(true); });
	Listen(EventManager::OnPopupLayerInvisible, [this] { SetPaused(false); });
}

void TutorialHand::StartSlashAnimation(vec3 start, vec3 end)
{
	const vec3 way = end - start;
	const vec3 margin = glm::length(way) > 1e-5f ? glm::normalize(way) * MARGIN : vec3(0.f);
	slashPoint1 = start - margin;
	slashPoint2 = end + margin;
	OnHandAnimDidFinish();
}

void TutorialHand::StartAt(vec3 point, float angle, const std::string &clip)
{
	Owner().SetWorldPosition(point);
	Owner().SetAngle(angle);
	// The left hand points where the right one would not fit on the screen.
	const float palm = point.x + std::cos(glm::radians(angle)) * WIDTH;
	image->flipX = std::abs(palm) > Device::orthoScreenWidth() * .5f;
	Clips().Play(clip);
}

void TutorialHand::OnHandAnimDidFinish()
{
	StartAt(slashPoint1, 0.f, "Touch Down");
}

void TutorialHand::OnHandTouchDown()
{
	slide = Sequence(this);
	slide
		.Run(glm::distance(slashPoint1, slashPoint2) / SPEED,
			[this](float share) {
				const vec3 tip = glm::mix(slashPoint1, slashPoint2, share);
				Owner().SetWorldPosition(tip);
				dashline->points = {slashPoint1, tip};
			})
		.Ease(Ease::InOutSine)
		.Then([this] { Clips().Play("Touch Up"); });
}

void TutorialHand::UseArrowSprite()
{
	image->SetSprite("Arrow");
}

void TutorialHand::Leave()
{
	slide.Stop();
	Clips().Play("Leave");
}

void TutorialHand::SetPaused(bool paused)
{
	Clips().speed = paused ? 0.f : 1.f;
	slide.SetPaused(paused);
}
