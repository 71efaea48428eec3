/*
 * Checks that lists of named objects, sprites and materials are filled from the attributes of a
 * template and can be searched by name. Assets merely declares the three lists as fields;
 * instantiating the template fills them.
 */
#include "ui/ListItems.h"

#include "engine/base/Files.h"
#include "engine/render/Elements.h"
#include "engine/scene/SceneTest.h"

namespace {

struct Assets : Component {
	static void Describe(Description<Assets> &d)
	{
		d.Field("objects", &Assets::objects);
		d.Field("sprites", &Assets::sprites);
		d.Field("materials", &Assets::materials);
	}

	std::vector<SceneObjectListItem> objects;
	std::vector<SpriteListItem> sprites;
	std::vector<MaterialListItem> materials;
};

}

TEST_F(SceneTest, AssetsAreFoundByTheNamesOfTheirTemplate)
{
	RegisterRendering();
	RegisterComponent<Assets>("Assets");
	Files::SetResourceFolder(BUILD_DIR "/resources");
	UseTemplates(R"(
		<template name="Shelf">
			<node id="box"/>
			<node id="shelf" component="Assets" objects="Here:box,There:shelf" sprites="Gold:White"
				materials="Wood:Bamboo,Stone:Slate"/>
		</template>)");
	const Object &shelf = *Template::Instantiate("Shelf");
	const Assets &assets = *shelf.GetBelow<Assets>();
	// An entry reads name:target, so "There" leads to the node "shelf", the very one that holds
	// Assets.
	EXPECT_EQ(SceneObjectListItem::GetSceneObject(assets.objects, "There"), &assets.Owner());
	// Upper and lower case count.
	EXPECT_FALSE(SceneObjectListItem::GetSceneObject(assets.objects, "there"));
	EXPECT_EQ(SpriteListItem::GetSprite(assets.sprites, "Gold"), Sprite::Load("White"));
	EXPECT_FALSE(SpriteListItem::GetSprite({}, "Gold"));
	EXPECT_EQ(MaterialListItem::GetMaterial(assets.materials, "Stone"), Material::Load("Slate"));
	// Slate is the target of an entry, not its name, so it is not found.
	EXPECT_FALSE(MaterialListItem::GetMaterial(assets.materials, "Slate"));
}
