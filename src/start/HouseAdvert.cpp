/*
 * Offers the game's own adverts as an AdManager service and runs the one on the screen. The
 * service's show calls Show, which instantiates the template; Created picks a picture and slides
 * the sheet in, and Update counts real seconds. Skip or a full bar leads to Close, which slides
 * the sheet out and destroys the component. Only then does Tell report the result.
 */
#include "start/HouseAdvert.h"

#include <cmath>

#include "core/Config.h"
#include "core/Device.h"
#include "core/Localization.h"
#include "data/DataManager.h"
#include "engine/base/Clock.h"
#include "engine/scene/Template.h"

namespace {

// Real seconds. They are here to make the flow real, not to annoy.
constexpr double BETWEEN_SCREENS_PAUSE = 600.;
constexpr float UNTIL_CLOSE = 3.f, VIDEO_LENGTH = 15.f;
constexpr float SLIDE = .35f;

Ref<HouseAdvert> current;
// When the last one between two screens came, or the game began.
double lastTime = 0.;
size_t nextPicture = 0;

// Whoever has ever bought something sees none.
bool CanShowBetweenScreens()
{
	return !DataManager::Instance()->userData().didSpendMoney() &&
		   Clock::RealTime() - lastTime >= BETWEEN_SCREENS_PAUSE;
}

}

void HouseAdvert::Describe(Description<HouseAdvert> &d)
{
	d.Field("pictures", &HouseAdvert::pictures);
	d.Field("sheet", &HouseAdvert::sheet);
	d.Field("picture", &HouseAdvert::picture);
	d.Field("frame", &HouseAdvert::frame);
	d.Field("tag", &HouseAdvert::tag);
	d.Field("closeButton", &HouseAdvert::closeButton);
	d.Field("closeLabel", &HouseAdvert::closeLabel);
	d.Field("rewardLabel", &HouseAdvert::rewardLabel);
	d.Field("bar", &HouseAdvert::bar);
	d.Field("barFill", &HouseAdvert::barFill);
	d.Method("On_ButtonUp", &HouseAdvert::On_ButtonUp);
}

AdManager::Service HouseAdvert::Network(bool isTest)
{
	// The pause counts from this call too, so outside a test the first advert between screens
	// waits 600 seconds.
	lastTime = Clock::RealTime();
	return {.load = [](const std::string &, const AdManager::Service::Loaded &answer) { answer(""); },
		.show =
			[](const std::string &placement, const AdManager::Service::Opened &onOpened,
				AdManager::Service::Closed onClosed) {
				// A placement that names an AdLocation lies between two screens; any other is a
				// video, which leaves the pause alone.
				const bool isVideo = !ParseEnum<AdManager::AdLocation>(placement);
				if(!isVideo)
					lastTime = Clock::RealTime();
				Show(isVideo, std::move(onClosed));
				onOpened();
			},
		.canShow = [isTest](const std::string &) { return isTest || CanShowBetweenScreens(); }};
}

HouseAdvert *HouseAdvert::Current()
{
	return current.Get();
}

void HouseAdvert::Show(bool isVideo, AdManager::Service::Closed onClosed)
{
	auto &advert = *Template::Instantiate("House Advert")->Get<HouseAdvert>();
	advert.isVideo = isVideo;
	advert.onClosed = std::move(onClosed);
	advert.bar->SetActive(isVideo);
	current = advert;
}

void HouseAdvert::Created()
{
	// The counter runs on from advert to advert: three pictures come as 0, 1, 2, 0. The list must
	// not be empty, since the remainder needs a divisor.
	Template::Instantiate(pictures[nextPicture++ % pictures.size()], picture.Get());
	barLength = barFill->size.x;
	Layout();
	// Layout must have run by now, as it sets the screen height by which the sheet starts lower.
	const vec3 place = sheet->Position();
	sheet->SetPosition(place - vec3(0.f, screen.y, 0.f));
	Sequence(this).To(PositionOf(*sheet), place, SLIDE).Ease(Ease::OutSine);
}

void HouseAdvert::Layout()
{
	screen = {Device::orthoScreenWidth(), Device::orthoScreenHeight()};
	const float scale = Device::contentScale();
	picture->SetScale({scale, scale, 1.f});
	// Cancels the picture's scale: 0.8 times 1.25 is 1, so the backdrop keeps its size.
	picture->Find("Backdrop")->SetScale({1.f / scale, 1.f / scale, 1.f});
	frame->SetScale({scale, scale, 1.f});
	// Divided by the scale because the frame multiplies by it again: at 0.8, a place at 5 shows at
	// 4.
	const vec2 corner = (screen / 2.f - Config::uiContentMargin) / scale;
	const vec2 half = vec2(closeButton->size()) / scale / 2.f;
	closeButton->Owner().SetPosition({corner - half, closeButton->Owner().Position().z});
	closeLabel->Owner().SetPosition({corner - half, 0.f});
	tag->SetPosition({.75f - corner.x, corner.y - half.y, 0.f});
}

void HouseAdvert::Update()
{
	if(screen != vec2(Device::orthoScreenWidth(), Device::orthoScreenHeight()))
		Layout();
	if(isClosing)
		return;
	seconds += Clock::RealDelta();
	// After 2.4 seconds an advert between screens has 0.6 left and shows 1. At 0 the close button
	// takes the number's place.
	const float left = std::max((isVideo ? VIDEO_LENGTH : UNTIL_CLOSE) - seconds, 0.f);
	const std::string count = std::to_string(int(std::ceil(left)));
	closeButton->Owner().SetActive(!isVideo && left == 0.f);
	closeLabel->SetText(isVideo || left == 0.f ? "" : count);
	rewardLabel->SetText(Localization::Get("ADVERT/REWARD_IN_X", count));
	// Its round ends keep their shape.
	barFill->size.x = std::max(barLength * (1.f - left / VIDEO_LENGTH), barFill->size.y);
	// Keeps the left end still while the bar grows. With a length of 6 and 5 seconds left, the
	// size is 4 and the centre -1, so the left end stays at -3.
	XOf(barFill->Owner()).set((barFill->size.x - barLength) / 2.f);
	if(isVideo && left == 0.f)
		Close();
}

void HouseAdvert::Skip()
{
	if(!isVideo && seconds >= UNTIL_CLOSE)
		Close();
}

void HouseAdvert::Close()
{
	// Skip may be called again during the slide; only the first call starts it.
	if(std::exchange(isClosing, true))
		return;
	// Whatever destroys the advert before this point leaves the status at Skipped.
	status = AdManager::RewardedVideoStatus::Finished;
	Sequence(this).To(YOf(*sheet), -screen.y, SLIDE).Ease(Ease::InSine).Then([this] { Destroy(); });
}

void HouseAdvert::Tell()
{
	// Emptied before the call, so that the callback is told once at most.
	if(const auto tell = std::exchange(onClosed, nullptr))
		tell(status);
}
