/*
 * Brings the game up: analytics first, then the services, the components by name, the scene
 * preparers, and at last the splash scene. The order matters, as a scene can name only what was
 * registered before it loads. The preparer defined here works out from a level's data which
 * textures and materials its scene will need. Recorded events are appended to a log in the data
 * folder.
 */
#include "start/StartGame.h"

#include <nlohmann/json.hpp>

#include "board/Components.h"
#include "board/bosses/Components.h"
#include "engine/base/FileWriter.h"
#include "engine/base/Files.h"
#include "engine/render/PrepareDrawing.h"
#include "engine/render/Sprite.h"
#include "engine/scene/World.h"
#include "map/Components.h"
#include "ninjaplus/Components.h"
#include "ninjaplus/LevelBuilderNP.h"
#include "play/Components.h"
#include "services/AnalyticsManager.h"
#include "shape/Components.h"
#include "stagecraft/Components.h"
#include "stagecraft/SceneController.h"
#include "start/CloudCurtain.h"
#include "start/HouseAdvert.h"
#include "start/Loader.h"
#include "start/MainController.h"
#include "start/MainMenu.h"
#include "start/MenuController.h"
#include "start/NewsManager.h"
#include "start/PlayButton.h"
#include "start/Probes.h"
#include "start/SplashLoader.h"
#include "ui/Components.h"

namespace {

// Bytes until the log of events begins anew.
constexpr size_t EVENT_LOG_LIMIT = 1 << 20;

// How the game is used stays on this device, a line for each event.
void RecordEvent(
	AnalyticsManager::EventKind kind, const std::vector<std::string> &texts, const std::optional<float> &value)
{
	nlohmann::json line{{"kind", NameOf(kind)}, {"texts", texts}};
	// An event without a value has no such key, rather than a null.
	if(value)
		line["value"] = *value;
	// Without indentation, dump escapes line breaks within texts, so an event stays on one line.
	// Bytes that are not valid UTF-8 are replaced; by default they would make dump throw.
	FileWriter::AppendToLog(Files::DataFolder() / "analytics.jsonl",
		line.dump(-1, ' ', false, nlohmann::json::error_handler_t::replace) + '\n', EVENT_LOG_LIMIT);
}

// The world of the level that is about to be played: its background and what its boards are made of.
World::Preparation PrepareLevel(const std::string &scene)
{
	std::vector<std::shared_ptr<const Texture>> pictures;
	std::vector<std::shared_ptr<const Material>> materials;
	const auto tryOut = [&materials](const std::string &name, std::shared_ptr<Texture> texture) {
		// A copy, so that the new texture does not end up in the loaded material.
		Material material = *Material::Load(name);
		material.texture = std::move(texture);
		materials.push_back(std::make_shared<Material>(std::move(material)));
	};
	const DataManager &data = *DataManager::Instance();
	const int number = SceneController::GetSceneArgument<int>("level").value_or(0);
	std::shared_ptr<const LevelData> level;
	if(scene == "Scenes/Game")
		level =
			data.GetLevelData(SceneController::GetSceneArgument<std::string>("level_set_name").value_or(""), number);
	else if(scene == "Scenes/GameNP")
		level = LevelBuilderNP::Build(number);
	// Another scene, or a level that was not found, gets a preparation with no pictures.
	if(!level)
		return PreparePictures({});
	if(const auto set = data.GetSetSettings(level->setId); set && Sprite::Exists("Bg/" + set->backgroundName))
		tryOut("Background", Sprite::Load("Bg/" + set->backgroundName)->texture);
	for(const LevelStageData &stage : level->stages) {
		// Unknown shapes and decals are passed over, so a gap in the data costs one picture and
		// not the whole preparation.
		if(const auto board = data.GetShapeSettings(stage.shape.presetId))
			pictures.push_back(Texture::Load("Textures/" + board->textureName));
		for(const LevelDecalData &decal : stage.shape.decals)
			if(const auto preset = data.GetShapeDecalData(decal.id))
				if(const std::string name = "Decals/" + preset->textureFilename; Sprite::Exists(name))
					pictures.push_back(Sprite::Load(name)->texture);
	}
	// The front of a board is painted when the level begins; its sides are plain.
	tryOut("Lit", std::make_shared<Texture>(ivec2(10), PixelBytes()));
	tryOut("Lit", Texture::Load("Textures/Bamboo"));
	return [preparePictures = PreparePictures(std::move(pictures)),
			   prepareMaterials = PrepareMaterials(std::move(materials), Sprite::Load("Star Standard")->texture)] {
		// Both are called each time, so neither waits for the other to finish; the smaller result
		// stands for the two.
		return std::min(preparePictures(), prepareMaterials());
	};
}

}

std::unique_ptr<Services> StartGame(NotificationManager::Service reminders)
{
	// The data manager has something to tell already.
	AnalyticsManager::Init(&RecordEvent);
	// Built before any scene loads, and handed to the caller at the end, who must keep them. If a
	// later step throws, they are destroyed on the way out.
	auto services = std::make_unique<Services>(std::move(reminders));
	RegisterStagecraftComponents();
	RegisterShapeComponents();
	RegisterBoardComponents();
	RegisterBossComponents();
	RegisterUiComponents();
	RegisterPlayComponents();
	RegisterMapComponents();
	RegisterNinjaPlusComponents();
	RegisterComponent<CloudCurtain>("CloudCurtain");
	RegisterComponent<HouseAdvert>("HouseAdvert");
	RegisterComponent<Loader>("Loader");
	RegisterComponent<MainController>("MainController");
	RegisterComponent<MainMenu>("MainMenu");
	RegisterComponent<MenuController>("MenuController");
	RegisterComponent<NewsManager>("NewsManager");
	RegisterComponent<PlayButton>("PlayButton");
	RegisterComponent<SplashLoader>("SplashLoader");
	RegisterProbes();
	// Added before the first LoadScene, so that they are in place for it.
	World::AddPreparer(&PrepareTemplate);
	World::AddPreparer(&PrepareLevel);
	World::AddPreparer(&MenuController::Prepare);
	World::LoadScene("Splash");
	return services;
}
