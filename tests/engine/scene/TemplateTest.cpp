/*
 * Checks how XML templates become objects, components, references and animation clips, and how
 * mistakes in them are reported. Tests write a small file through UseTemplates, instantiate a
 * template from it and then look at the objects, the hooks told in the story and the logged
 * errors. Most mistakes are logged with file and line while the object is still built; a file that
 * cannot be parsed yields no template.
 */
#include "EveryTemplate.h"
#include "SceneTest.h"
#include "engine/scene/Animator.h"
#include <gtest/gtest-spi.h>

class TemplateTest : public SceneTest {};

TEST_F(TemplateTest, BuildsTheWholeTreeBeforeTheFirstHook)
{
	// The root sets no "friendly", so the field takes the node whose id equals its own name. The
	// node "friendly" instead names "other", which comes later in the file, so references cannot
	// be resolved while reading from top to bottom. The size given at the use, 7, wins over the
	// template's own 1.
	UseTemplates(R"(
	<template name="Pair" component="Storyteller" size="2.5" x="1" layer="3">
		<node id="friendly" component="Storyteller" y="2" scale="1,2,1" friendly="other"/>
		<node id="other" name="Other"><component type="Storyteller" tint="#ff0000"/></node>
		<node id="asleep" component="Storyteller" active="0"/>
		<use template="Single" id="third" size="7" angle="90"/>
	</template>
	<template name="Single" component="Storyteller" size="1"><node id="friendly" component="Storyteller"/></template>)");
	Object &parent = Object::Create("parent");
	Object *pair = Template::Instantiate("Pair", &parent);
	ASSERT_TRUE(pair);
	// Parents come before children, and the creating hooks are finished throughout the tree before
	// the first enabling one. The inactive node "asleep" tells nothing.
	EXPECT_THAT(TakeStory(),
		ElementsAre("Pair created", "friendly created", "Other created", "third created", "friendly created",
			"Pair enabled", "friendly enabled", "Other enabled", "third enabled", "friendly enabled"));
	const Storyteller &witness = *pair->Get<Storyteller>();
	EXPECT_EQ(witness.size, 2.5f);
	EXPECT_EQ(&witness.friendly->Owner(), pair->Find("friendly"));
	EXPECT_EQ(witness.friendly->friendly->tint, Color(1, 0, 0, 1));
	EXPECT_EQ(pair->Find("friendly")->Scale(), vec3(1, 2, 1));
	EXPECT_EQ(pair->Find("third")->Layer(), 3);
	EXPECT_EQ(pair->Find("third")->Get<Storyteller>()->size, 7.f);
	// Ids belong to the template they stand in: the used template finds its own "friendly", not
	// the one in "Pair".
	EXPECT_EQ(&pair->Find("third")->Get<Storyteller>()->friendly->Owner(), pair->Find("third/friendly"));
	EXPECT_NEAR(pair->Find("third")->Angle(), 90.f, 1e-4);
}

TEST_F(TemplateTest, OpenTemplatesShareTheirIds)
{
	UseTemplates(R"(
	<template name="House">
		<node id="host" component="Storyteller" friendly="guest"/>
		<use template="Room"/>
	</template>
	<template name="Room" open="1"><node id="guest" component="Storyteller" friendly="host"/></template>)");
	// Because "Room" is open, its guest and the host of "House" can refer to each other in both
	// directions. Open templates are also left out of Names.
	const Object *house = Template::Instantiate("House");
	const Storyteller *host = house->Find("host")->Get<Storyteller>();
	EXPECT_EQ(host->friendly->Owner().Name(), "guest");
	EXPECT_EQ(host->friendly->friendly.Get(), host);
	EXPECT_THAT(Template::Names(), ElementsAre("House"));
}

TEST_F(TemplateTest, FaultsNameFileAndLine)
{
	const struct {
		const char *line;
		const char *fault;
	} cases[] = {
		{R"(<node component="Wizard"/>)", R"(there is no component "Wizard")"},
		{R"(<node component="Storyteller" sise="1"/>)", R"(there is no field "sise")"},
		{R"(<node component="Storyteller" size="big"/>)", R"("big" is no value for Storyteller.size)"},
		{R"(<node component="Storyteller" friendly="nobody"/>)", R"("nobody" is no value for Storyteller.friendly)"},
		{R"(<node x="left"/>)", R"("left" is no value for "x")"},
		{R"(<sprout/>)", "there is no element <sprout>"},
		{R"(<use template="None"/>)", R"(there is no template "None")"},
		{R"(<use template="T"/>)", R"(the template "T" contains itself)"},
		{R"(<clip name="c"><track node="n" property="x">0:1</track></clip>)", R"(there is no node "n")"},
		{R"(<clip name="c"><track property="wit">0:1</track></clip>)", R"("T" has no "wit" to animate)"},
		{R"(<clip name="c"><track property="x">1:1 0:2</track></clip>)", R"("0:2" is no key that could follow here)"},
	};
	for(const auto &[line, fault] : cases) {
		UseTemplates(std::string("<template name='T'>\n") + line + "\n</template>");
		EXPECT_TRUE(Template::Instantiate("T"));
		EXPECT_THAT(Log::TakeErrors(), ElementsAre(std::string("test.xml:3: ") + fault));
	}
	UseTemplates("<template name='T'>\n\n</tamplet>");
	EXPECT_EQ(Template::Instantiate("T"), nullptr);
	EXPECT_THAT(Log::TakeErrors(), ElementsAre(HasSubstr("test.xml:4: "), HasSubstr("no template \"T\"")));
}

// Needs a bulb at once.
class Lamp : public Component {
public:
	static void Describe(Description<Lamp> &d) { d.Field("bulb", &Lamp::bulb); }

protected:
	// Uses the reference in the first hook, so an unresolved one shows up during instantiation.
	void Created() override { bulb->SetActive(false); }

private:
	Ref<Object> bulb;
};

TEST_F(TemplateTest, AMissingNodeIsReportedBeforeItIsMissed)
{
	RegisterComponent<Lamp>("Lamp");
	UseTemplates(R"(
	<template name="Lamp" component="Lamp">
		<node id="blub"/>
		<node id="witness" component="Storyteller"/>
	</template>)");
	ASSERT_TRUE(Template::Instantiate("Lamp"));
	EXPECT_THAT(Log::TakeErrors(),
		ElementsAre("test.xml:3: there is no node \"bulb\" for Lamp", HasSubstr("Lamp of \"Lamp\": ")));
	EXPECT_THAT(TakeStory(), ElementsAre("witness created", "witness enabled"));
}

TEST_F(TemplateTest, PlaysClips)
{
	UseTemplates(R"(
	<template name="Door" component="Storyteller">
		<node id="leaf" component="Storyteller"/>
		<node id="bolt"/>
		<clip name="Open" next="Swing" trigger="Knock">
			<track node="leaf" property="x">0:0 1:4</track>
			<track node="leaf" property="Storyteller.size">0:1 0.5:3</track>
			<track node="bolt" property="active">0:1 0.8:0</track>
			<event time="0.5" call="Greet"/>
		</clip>
		<clip name="Swing" loop="1"><track node="leaf" property="angle">0:0 1:90 2:0</track></clip>
		<clip name="Idle" auto="1" flag="!busy"><track property="y">0:5</track></clip>
	</template>)");
	Object &door = *Template::Instantiate("Door");
	Object &leaf = *door.Find("leaf");
	Animator &animator = *door.Get<Animator>();
	// The "auto" clip has already set its first key, before a frame has passed.
	EXPECT_EQ(door.Position().y, 5.f);
	animator.SetTrigger("Knock");
	TakeStory();
	// Half a second into "Open" x is halfway from 0 to 4 and the size has reached its key.
	// "active" does not blend, so the bolt stays on until 0.8 s. The event at exactly 0.5 s is not
	// called yet; it comes in a later frame.
	Frames(32);
	EXPECT_FLOAT_EQ(leaf.Position().x, 2.f);
	EXPECT_FLOAT_EQ(leaf.Get<Storyteller>()->size, 3.f);
	EXPECT_TRUE(door.Find("bolt")->IsActive());
	EXPECT_THAT(TakeStory(), testing::Not(testing::Contains("Door greets")));
	Frames(32);
	EXPECT_FALSE(door.Find("bolt")->IsActive());
	EXPECT_THAT(TakeStory(), testing::Contains("Door greets").Times(1));
	EXPECT_TRUE(animator.IsPlaying("Swing"));
	// "Swing" followed "Open" at 1 s. These 2.5 s are one round of 2 s and another .5 s, halfway
	// from 0 to 90 degrees.
	Frames(64 * 2 + 32);
	EXPECT_NEAR(leaf.Angle(), 45.f, 1e-3);
	// "Idle" waits for the flag to be unset: setting it leaves "Swing" running, and clearing it
	// again starts "Idle".
	animator.SetFlag("busy", true);
	EXPECT_TRUE(animator.IsPlaying("Swing"));
	animator.SetFlag("busy", false);
	EXPECT_TRUE(animator.IsPlaying("Idle"));
	animator.Play("Close");
	EXPECT_THAT(Log::TakeErrors(), ElementsAre("\"Door\" has no clip \"Close\""));
}

TEST_F(TemplateTest, TheTestOfEveryTemplateFindsWhatIsWrong)
{
	UseTemplates(R"(
	<template name="Good"><clip name="Turn" loop="1"><track property="angle">0:0 1:90</track></clip></template>
	<template name="Mute" component="Storyteller"><clip name="Talk"><event time="2" call="Talk"/></clip></template>)");
	// The macro passes on exactly one failure with this text, so "Good" must cause none. "Talk" is
	// not among the methods that Storyteller describes.
	EXPECT_NONFATAL_FAILURE(ExpectEveryTemplateWorks(), "has no method");
}
