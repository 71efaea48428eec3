/*
 * Checks chains of timed steps and calls that animate an object's position on behalf of an owning
 * component. Each test builds sequences, lets frames pass and compares positions and the calls
 * noted in the story. Much of it is about conflicts: two sequences on one value, or an owner or
 * target that disappears midway.
 */
#include "engine/scene/Sequence.h"
#include "SceneTest.h"

namespace {

class SequenceTest : public SceneTest {
protected:
	Object &object = Object::Create("object");
	Actor &actor = object.Add<Actor>();
	// A whole number of frames lasts a second.
	static void Seconds(float seconds) { Frames(int(seconds * 64)); }
	float X() const { return object.Position().x; }
	static auto Say(const char *text)
	{
		return [text] { story.push_back(text); };
	}
};

}

TEST_F(SequenceTest, StepsFollowEachOther)
{
	Sequence running = Sequence(&actor)
						   .To(XOf(object), 4.f, 1.f)
						   .To(YOf(object), 2.f, .5f)
						   .Along()
						   .Then(Say("arrived"))
						   .Wait(1.f)
						   .To(XOf(object), 0.f, 1.f)
						   .Ease([](float t) { return t * t; })
						   .Then(Say("back"));
	// The first frame starts the sequence at time 0, so the times that follow count from here.
	Frames(1);
	EXPECT_EQ(X(), 0.f);
	Seconds(.5f);
	EXPECT_FLOAT_EQ(X(), 2.f);
	EXPECT_FLOAT_EQ(object.Position().y, 2.f);
	Seconds(.5f);
	EXPECT_EQ(X(), 4.f);
	EXPECT_THAT(TakeStory(), ElementsAre("arrived"));
	// Now 2.5 s in: the way back began at 2 s, so t is .5, eased to .25, and x is 4 - 4 * .25 = 3.
	Seconds(1.5f);
	EXPECT_FLOAT_EQ(X(), 3.f);
	EXPECT_TRUE(running.IsRunning());
	Seconds(.5f);
	EXPECT_THAT(TakeStory(), ElementsAre("back"));
	EXPECT_FALSE(running.IsRunning());
}

TEST_F(SequenceTest, TheNewerAnimationTakesOver)
{
	Sequence(&actor).To(XOf(object), 10.f, 1.f).To(YOf(object), 1.f, 1.f).Along().Then(Say("old"));
	Seconds(.5f);
	// Taking over x costs the older sequence its closing call, but its y step, which runs
	// alongside, still reaches 1.
	Sequence(&actor).To(XOf(object), 0.f, .25f).Then(Say("new"));
	Seconds(1.f);
	EXPECT_EQ(X(), 0.f);
	EXPECT_EQ(object.Position().y, 1.f);
	EXPECT_THAT(TakeStory(), ElementsAre("new"));
}

TEST_F(SequenceTest, TakesOverInTheFrameInWhichTheOlderOneWouldEnd)
{
	Sequence(&actor).To(XOf(object), 10.f, .5f).Then(Say("old"));
	// With the first frame at time 0, 32 frames bring the older one to 31/64 s. It would end in
	// the very next frame, in which the newer one starts.
	Seconds(.5f);
	Sequence(&actor).To(XOf(object), 0.f, .5f).Then(Say("new"));
	Seconds(1.f);
	EXPECT_THAT(TakeStory(), ElementsAre("new"));
}

TEST_F(SequenceTest, AnOlderDelayedAnimationYieldsToANewerOne)
{
	// The delay ends at .5 s, while the newer sequence is still moving x. Being created later
	// counts, not starting later.
	Sequence(&actor).To(XOf(object), 10.f, .5f).Delay(.5f).Then(Say("old"));
	Sequence(&actor).To(XOf(object), 1.f, 1.f).Then(Say("new"));
	Seconds(2.f);
	EXPECT_EQ(X(), 1.f);
	EXPECT_THAT(TakeStory(), ElementsAre("new"));
}

TEST_F(SequenceTest, EndsWithItsOwnerOrItsValue)
{
	Object &other = Object::Create("other");
	// This one loses its target while its owner lives on; the next one loses its owner.
	Sequence(&actor).To(XOf(other), 1.f, 1.f).Then(Say("never"));
	Sequence(&other.Add<Actor>()).Wait(1.f).Then(Say("never"));
	Seconds(.5f);
	other.Destroy();
	Seconds(1.f);
	EXPECT_THAT(TakeStory(), IsEmpty());
}

TEST_F(SequenceTest, Repeats)
{
	Sequence(&actor).To(XOf(object), 4.f, 1.f).Loop(-1, Sequence::Repeat::BackAndForth);
	Sequence(&actor).To(YOf(object), 4.f, 1.f).Then(Say("round")).Loop(2);
	Frames(1);
	// At 1.25 s x is a quarter of the way back, 4 - 1 = 3, while y has started its second round
	// from 0 and stands at 1. A second later x is on its third pass and y has finished both
	// rounds.
	Seconds(1.25f);
	EXPECT_FLOAT_EQ(X(), 3.f);
	EXPECT_FLOAT_EQ(object.Position().y, 1.f);
	Seconds(1.f);
	EXPECT_FLOAT_EQ(X(), 1.f);
	EXPECT_EQ(object.Position().y, 4.f);
	EXPECT_THAT(TakeStory(), ElementsAre("round", "round"));
}

TEST_F(SequenceTest, FollowsTheClockItWasGiven)
{
	Clock::SetScale(0.f);
	// Without GameTime a sequence runs on real time and so moves even at scale 0.
	Sequence(&actor).To(XOf(object), 1.f, .5f);
	Sequence(&actor).To(YOf(object), 1.f, .5f).GameTime();
	Seconds(1.f);
	EXPECT_EQ(X(), 1.f);
	EXPECT_EQ(object.Position().y, 0.f);
}

TEST_F(SequenceTest, IsPausedStoppedAndFinished)
{
	constexpr int GAME = 7;
	Sequence(&actor).To(XOf(object), 1.f, 1.f).Id(GAME).Then(Say("moved"));
	Sequence waiting = Sequence(&actor).To(YOf(object), 1.f, 1.f).Wait(5.f).Then(Say("finished"));
	Seconds(.5f);
	const float half = X();
	Sequence::SetAllPaused(GAME, true);
	Seconds(1.f);
	EXPECT_EQ(X(), half);
	Sequence::SetAllPaused(GAME, false);
	Sequence::StopAll(GAME);
	// Its wait would last until 6 s, so the call can only come from Finish, and the second Finish
	// must not repeat it. Having no id, this sequence was neither paused nor stopped with the
	// group.
	waiting.Finish();
	waiting.Finish();
	Seconds(1.f);
	EXPECT_EQ(X(), half);
	EXPECT_THAT(TakeStory(), ElementsAre("finished"));
}

TEST_F(SequenceTest, CallsMayDestroyStopAndStart)
{
	Sequence running;
	running = Sequence(&actor)
				  .Wait(.1f)
				  .Then([&] {
					  // The sequence is stopped from within its own call, and the call still goes
					  // on to start another one. That one destroys its owner, which must also
					  // silence the Run below long before t passes .5.
					  running.Stop();
					  Sequence(&actor).Then([this] { actor.Destroy(); }).Then(Say("never"));
				  })
				  .Then(Say("never"));
	Sequence(&actor).Run(1.f, [](float t) {
		if(t > .5f)
			story.push_back("too late");
	});
	Seconds(1.f);
	EXPECT_THAT(TakeStory(), IsEmpty());
	EXPECT_EQ(World::CountObjects(), 0);
}
