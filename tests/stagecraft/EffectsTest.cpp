/*
 * Runs single visual effects frame by frame and checks what they have done to their object, light,
 * material or camera. Time passes in frames, 64 to a second, so most expected values can be worked
 * out from the number of frames a test asks for. Some effects are added and called directly,
 * others come from small templates and hear their orders by method name through Send. Events such
 * as a fade or a game reset reach them through EventManager. The fixture registers the components
 * first, since templates name them as text.
 */
#include "core/EventManager.h"
#include "engine/render/Elements.h"
#include "engine/render/Graphics.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/SceneTest.h"
#include "stagecraft/CameraRotater.h"
#include "stagecraft/Components.h"
#include "stagecraft/LightController.h"
#include "stagecraft/LightIntensityBlink.h"
#include "stagecraft/MaterialColorChanger.h"
#include "stagecraft/Remover.h"
#include "stagecraft/Shake.h"

namespace {

class EffectsTest : public SceneTest {
protected:
	EffectsTest()
	{
		RegisterRendering();
		RegisterStagecraftComponents();
	}
	// Cuts off the fraction of a frame: .6 seconds are 38 frames, .1 seconds are 6.
	static void Seconds(float seconds) { Frames(int(seconds * 64)); }

	Object &object = Object::Create("object");
};

// Makes a picture of one unit that the main camera can see.
SpriteRenderer &AddPicture(Object &object)
{
	Object::Create("camera").Add<Camera>().tag = "MainCamera";
	Object::FindInScene("camera")->SetPosition({0.f, 0.f, -10.f});
	SpriteRenderer &picture = object.Add<SpriteRenderer>();
	// 100 by 100 pixels of four bytes each need the 40000 bytes, all 255.
	picture.SetSprite(Sprite::Of(std::make_shared<Texture>(ivec2(100), PixelBytes(40000, 255))));
	return picture;
}

}

TEST_F(EffectsTest, ShakesGrowDieDownAndJoin)
{
	Shake &shake = object.Add<Shake>();
	object.SetPosition({1.f, 2.f, 3.f});
	shake.StartShake(.5f, 1.f, .25f);
	Seconds(.25f);
	const float before = shake.Magnitude();
	Frames(1);
	EXPECT_GT(before, .45f);
	EXPECT_NEAR(shake.Magnitude(), .5f, 1e-4);
	EXPECT_NE(object.Position(), vec3(1.f, 2.f, 3.f));
	EXPECT_EQ(object.Position().z, 3.f);
	// A weaker and shorter one changes nothing.
	shake.StartShake(.2f, .5f, .9f);
	Seconds(.375f);
	EXPECT_NEAR(shake.Magnitude(), .25f, 1e-4);
	// A stronger and longer one takes over.
	shake.StartShake(1.f, 2.f);
	Seconds(1.f);
	EXPECT_NEAR(shake.Magnitude(), .5f, .01f);
	Seconds(1.1f);
	EXPECT_FALSE(shake.IsShaking());
	EXPECT_EQ(object.Position(), vec3(1.f, 2.f, 3.f));
}

// The length counts in slowed time. After 30 + 32 frames at half speed .484 seconds have passed,
// less than .5; six frames more make .531. Of the first 30 frames one in three moves the object.
TEST_F(EffectsTest, ASlowedShakeMovesInFewerFrames)
{
	Shake &shake = object.Add<Shake>();
	Clock::SetScale(.5f);
	shake.StartShake(1.f, .5f);
	int moves = 0;
	for(int i = 0; i < 30; ++i) {
		const vec3 before = object.Position();
		Frames(1);
		moves += object.Position() != before;
	}
	EXPECT_EQ(moves, 10);
	Seconds(.5f);
	EXPECT_TRUE(shake.IsShaking());
	Seconds(.1f);
	EXPECT_FALSE(shake.IsShaking());
}

TEST_F(EffectsTest, PiecesGoOnceTheyHaveFallenOutOfView)
{
	AddPicture(object);
	Ref<Object> piece = object;
	std::string removed;
	object.Add<Remover>().onDestroyed = [&](Object &gone) { removed = gone.Name(); };
	const auto showAt = [&](float y) {
		piece->SetPosition({0.f, y, 0.f});
		// The first frame takes in the new place, then visibility is worked out, and the second
		// frame lets the Remover act on it.
		Frames(1);
		Graphics::UpdateVisibility();
		Frames(1);
	};
	showAt(0.f);
	showAt(8.f); // thrown up out of view, it comes back
	EXPECT_TRUE(piece);
	showAt(-6.4f); // a tip may still be seen while it spins
	EXPECT_TRUE(piece);
	showAt(-8.f);
	EXPECT_FALSE(piece);
	EXPECT_EQ(removed, "object");

	// Even what was never seen goes when the stage is reset.
	piece = Object::Create("other");
	AddPicture(*piece);
	piece->Add<Remover>();
	// No frame runs in between, so the removal has to happen within the event itself.
	EventManager::GameReset();
	EXPECT_FALSE(piece);
}

// Darkening by .75 leaves a quarter of the intensity, 2 * .25 = .5. The two half seconds follow
// one another: nothing has changed after the first, and the fade is done by 1.09 seconds.
TEST_F(EffectsTest, TheLightDarkensAndComesBack)
{
	Light &light = object.Add<Light>();
	light.intensity = 2.f;
	object.Add<LightController>();
	EventManager::FadeToBlack(.75f, .5f, .5f);
	Seconds(.5f);
	EXPECT_EQ(light.intensity, 2.f);
	Seconds(.6f);
	EXPECT_EQ(light.intensity, .5f);
	EventManager::GameReset(); // nothing fades now
	EXPECT_EQ(light.intensity, .5f);
	EventManager::FadeToWhite(1.f, 0.f);
	Seconds(.5f);
	// A reset in the middle of a fade jumps to its end, and the frames after it must not carry the
	// fade on.
	EventManager::GameReset();
	EXPECT_EQ(light.intensity, 2.f);
	Seconds(1.f);
	EXPECT_EQ(light.intensity, 2.f);
}

TEST_F(EffectsTest, ABlinkingLightWaitsFlickersAndEnds)
{
	UseTemplates(R"(<template name="Flash">
		<light id="light" intensity="3">
			<component type="LightIntensityBlink" duration="0.5" delay="0.25" finalIntensity="0.5"/>
		</light></template>)");
	Light &light = *Template::Instantiate("Flash")->GetBelow<Light>();
	Seconds(.125f);
	EXPECT_FALSE(light.IsEnabled());
	Seconds(.25f);
	EXPECT_TRUE(light.IsEnabled());
	const float flickering = light.intensity;
	EXPECT_GE(flickering, 1.f);
	EXPECT_LE(flickering, 3.f);
	Frames(1);
	EXPECT_NE(light.intensity, flickering);
	Seconds(.5f);
	EXPECT_EQ(light.intensity, .5f);
}

TEST_F(EffectsTest, MaterialsChangeTheirColoursTogether)
{
	UseTemplates(R"(<template name="Ember">
		<sprite id="s"><component type="MaterialColorChanger" materials="0:#000000:#ff0000ff"/></sprite></template>)");
	Object &ember = *Template::Instantiate("Ember")->Find("s");
	const Material &material = ember.Get<Renderer>()->OwnMaterial();
	MaterialColorChanger &changer = *ember.Get<MaterialColorChanger>();
	EXPECT_EQ(material.color, Color(0, 0, 0, 1));
	EXPECT_TRUE(ember.Send("Change", 1.5f));
	// The ratio is kept as 1.5, though the colour shows no more than full red.
	EXPECT_EQ(material.color, Color(1, 0, 0, 1));
	EXPECT_EQ(changer.Ratio(), 1.5f);
	// The way back starts from the ratio 1.5, not from the visible 1. With .8 of the second gone,
	// 1.5 * .2 = .3 is left; from 1 it would be .2.
	changer.Change(0.f, 1.f);
	Frames(1);
	Seconds(.8f);
	EXPECT_NEAR(material.color.r, .3f, .02f);
}

// After the turn the origin still lies 10 units straight ahead of the camera, so it moves on a
// circle and keeps facing the middle.
TEST_F(EffectsTest, TheCameraSwingsAroundTheMiddle)
{
	object.Add<CameraRotater>().Rotate(1.f);
	EXPECT_NEAR(object.WorldPosition().x, -10.f * std::sin(glm::radians(25.f)), 1e-4);
	const vec3 middle = object.ToLocal(vec3(0.f));
	EXPECT_NEAR(middle.x, 0.f, 1e-4);
	EXPECT_NEAR(middle.z, 10.f, 1e-4);
}

TEST_F(EffectsTest, RaysTurnAgainstEachOtherAndBreathe)
{
	UseTemplates(R"(<template name="Rays" component="GlowAnimation">
		<node id="light1" scale="2"/><node id="light2"/></template>)");
	Object &rays = *Template::Instantiate("Rays");
	Object &light1 = *rays.Find("light1"), &light2 = *rays.Find("light2");
	// The remainder brings the difference into -180 to 180, so passing 360 degrees does not spoil
	// it.
	const auto turnOf = [](const Object &light, float before) { return std::remainder(light.Angle() - before, 360.f); };
	const float before1 = light1.Angle(), before2 = light2.Angle();
	float least = 9.f, most = 0.f, difference = 0.f;
	for(int i = 0; i < 64; ++i) {
		Frames(1);
		least = std::min(least, light1.Scale().x);
		most = std::max(most, light1.Scale().x);
		// Taking away the first one's extra unit of scale makes the two comparable. A gap above
		// .05 shows that they do not breathe in step.
		difference = std::max(difference, std::abs(light1.Scale().x - 1.f - light2.Scale().x));
	}
	EXPECT_NEAR(turnOf(light1, before1), 30.f, .01f);
	EXPECT_NEAR(turnOf(light2, before2), -30.f, .01f);
	EXPECT_NEAR(least, 1.925f, .001f);
	EXPECT_NEAR(most, 2.075f, .001f);
	EXPECT_GT(difference, .05f);
}

TEST_F(EffectsTest, AnEffectEndsInParts)
{
	struct Receiver : Component {
		// Send finds a method by the name given here, and the helper calls its receiver by this
		// one.
		static void Describe(Description<Receiver> &d) { d.Method("OnAnimationDidFinish", &Receiver::Hear); }
		void Hear(std::string animation) { heard.push_back(animation); }
		std::vector<std::string> heard;
	};
	RegisterComponent<Receiver>("Receiver");
	UseTemplates(R"(<template name="Effect">
		<node id="receiver" component="Receiver"/>
		<node id="effect" component="AnimationHelper" animationName="Bang" namedChild="smoke" callbackReceiver="receiver">
			<node id="smoke"/>
		</node></template>)");
	Object &whole = *Template::Instantiate("Effect");
	const Ref<Object> effect = whole.Find("effect"), smoke = effect->Find("smoke");
	// The receiver is a sibling of the effect, so this reference still holds after the effect has
	// been destroyed.
	const std::vector<std::string> &heard = whole.GetBelow<Receiver>()->heard;
	effect->Send("DisableChildGameObject");
	EXPECT_FALSE(smoke->IsActive());
	effect->Send("DestroyChildGameObject");
	EXPECT_FALSE(smoke);
	// With the child already gone, asking again must do no harm.
	effect->Send("DestroyChildGameObject");
	effect->Send("CallFunction");
	EXPECT_EQ(heard, std::vector<std::string>{"Bang"});
	EXPECT_TRUE(effect);
	effect->Send("DestroyAndCallFunction");
	EXPECT_EQ(heard.size(), 2u);
	EXPECT_FALSE(effect);
}
