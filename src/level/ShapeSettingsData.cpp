/*
 * Reads board presets and decal pictures, each through a table of its own. Plain texts use the
 * common reader, while each colour brings its parser along, because two different ones are in use.
 */
#include "level/ShapeSettingsData.h"

#include "level/LevelXml.h"

using Preset = ShapeSettingsData;

// The text that parse gets lives only during the call, so parse must return a finished colour.
// There is no writer: writing a preset through the table would throw.
template<class Parse>
static LevelXml::Field<Preset> ColorField(std::string_view tag, Color Preset::*member, Parse parse)
{
	return {tag,
		[member, parse](
			Preset &preset, pugi::xml_node element) { preset.*member = parse(LevelXml::InnerText(element)); },
		nullptr};
}

static const auto parseBytes = [](std::string_view text) { return Utils::ParseColor32(text); };

static const LevelXml::Fields<Preset> PRESET_FIELDS = {
	{"name", &Preset::name},
	{"mat", &Preset::materialName},
	{"mat_inside", &Preset::insideMaterialName},
	{"mat_menu", &Preset::menuMaterialName},
	{"tex", &Preset::textureName},
	ColorField("pc1", &Preset::slashParticleColor1, parseBytes),
	ColorField("pc2", &Preset::slashParticleColor2, parseBytes),
	ColorField("dc", &Preset::decalColor, [](std::string_view text) { return Utils::ParseColor(text, true); }),
};

static const LevelXml::Fields<DecalData> PRESET_DECAL_FIELDS = {
	{"name", &DecalData::name},
	{"tex", &DecalData::textureFilename},
	{"nor", &DecalData::normalFilename},
};

ShapeSettingsData::ShapeSettingsData(pugi::xml_node element)
{
	LevelXml::Read(*this, PRESET_FIELDS, element);
}

DecalData::DecalData(pugi::xml_node element)
{
	LevelXml::Read(*this, PRESET_DECAL_FIELDS, element);
}
