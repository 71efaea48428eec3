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
	static void Seconds(float seconds) { Frames(int(seconds * 64)); }

	Object &object = Object::Create("object");
};

// Makes a picture of one unit that the main camera can see.
SpriteRenderer &AddPicture(Object &object)
{
	Object::Create("camera").Add<Camera>().tag = "MainCamera";
	Object::FindInScene("camera")->SetPosition({0.f, 0.f, -10.f});
	SpriteRenderer &picture = object.Add<SpriteRenderer>();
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
	EventManager::GameReset();
	EXPECT_FALSE(piece);
}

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
	EXPECT_EQ(material.color, Color(1, 0, 0, 1));
	EXPECT_EQ(changer.Ratio(), 1.5f);
	changer.Change(0.f, 1.f);
	Frames(1);
	Seconds(.8f);
	EXPECT_NEAR(material.color.r, .3f, .02f);
}

TEST_F(EffectsTest, TheCameraSwingsAroundTheMiddle)
{
	object.Add<CameraRotater>().Rotate(1.f);
	EXPECT_NEAR(object.WorldPosition().x, -10.f * std::sin(glm::radians(25.f)), 1e-4);
	const vec3 middle = object.ToLocal(vec3(0.f));
	EXPECT_NEAR(middle.x, 0.f, 1e-4);
	EXPECT_NEAR(middle.z, 10.f, 1e-4);
}
