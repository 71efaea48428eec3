/*
 * Picks a praise by score, sets its text, and plays a jingle and then the clip, which calls back
 * for the voice and for the end. The memory of recent choices belongs to the file and not to the
 * component, so it outlasts each animation and is cleared with a level's last stage. A restart of
 * the level destroys the component.
 */
#include "play/StageCompleteAnimation.h"

#include <algorithm>
#include <deque>

#include "core/Device.h"
#include "core/EventManager.h"
#include "engine/base/Random.h"
#include "engine/scene/Sequence.h"
#include "stagecraft/SoundManager.h"

namespace {

constexpr float TEXT_DELAY = 1.5f;
constexpr int JINGLES = 5;

// Three ways to say it; the last two are not used again at once.
struct Praise {
	int minScore;
	const char *key;
	const char *voice;
	std::deque<int> recent;

	int Pick()
	{
		// Draws a place among the choices not used recently, then steps over the spent ones. They
		// must be passed in rising order: with 1 and 2 spent, a draw of 1 becomes 2 and then 3.
		int choice = Random::Range(1, 4 - int(recent.size()));
		for(int spent : {1, 2, 3})
			if(spent <= choice && std::ranges::count(recent, spent))
				++choice;
		recent.push_back(choice);
		if(recent.size() > 2)
			recent.pop_front();
		return choice;
	}
};
Praise praises[]{{27501, "HIGH", "High", {}}, {20001, "MID", "Mid", {}}, {0, "LOW", "Low", {}}};

}

void StageCompleteAnimation::Describe(Description<StageCompleteAnimation> &d)
{
	d.Field("label", &StageCompleteAnimation::label);
	d.Method("PlayVoiceOver", &StageCompleteAnimation::PlayVoiceOver);
	d.Method("OnAnimComplete", &StageCompleteAnimation::OnAnimComplete);
}

void StageCompleteAnimation::Enabled()
{
	Listen(EventManager::OnLevelRestarted, [this](auto &&...) { Destroy(); });
}

void StageCompleteAnimation::Init(int jingle, int stageScore, LevelMode levelMode, bool isLastStage)
{
	Owner().SetScale(Device::contentScaleMax());
	// The first threshold that is met wins, so praises must stay sorted from high to low. A score
	// of 27500 misses HIGH and gets MID.
	Praise &fitting =
		*std::ranges::find_if(praises, [=](const Praise &praise) { return stageScore >= praise.minScore; });
	// Text and voice share one number, so they have to match for each key.
	const std::string choice = std::to_string(fitting.Pick());
	label->SetText(std::string("GAMEPLAY/STAGE_CLEAR_") + fitting.key + "_" + choice);
	voice = (levelMode == LevelMode::Ninja ? "Praise Ninja " : "Praise ") + std::string(fitting.voice) + " " + choice;
	if(isLastStage)
		for(Praise &praise : praises)
			praise.recent.clear();

	// The jingles go round: 0 to 4 play numbers 1 to 5, and 5 plays number 1 again.
	Sequence(this).Wait(jingle < 2 ? .3f : 0.f).Then([jingle] {
		if(SoundManager *sounds = SoundManager::Instance())
			sounds->Play("Jingle " + std::to_string(jingle % JINGLES + 1), .4f);
	});
	Sequence(this).Wait(TEXT_DELAY).Then([this] { Owner().Get<Animator>()->Play("Stage Complete"); });
}

void StageCompleteAnimation::PlayVoiceOver()
{
	if(SoundManager *sounds = SoundManager::Instance())
		sounds->Play(voice);
}
