/*
 * Runs the board of a stage: it builds the slab, cuts pieces off, brings them back and moves the
 * whole board in and out. The outline, the slab in meshCreator and currentArea describe the same
 * shape, so cutting, returning and resetting update them together, and the mesh, collider and
 * shadow follow. With history on, each successful cut stores the state before it, and
 * GetBackRemovedPiece takes these back from the newest to the oldest. Removed and returning pieces
 * are objects beside the board, not children of it.
 */
#include "shape/BoundaryShape.h"

#include "core/Config.h"
#include "core/Device.h"
#include "core/Triangulator.h"
#include "engine/scene/Object.h"
#include "engine/scene/Sequence.h"
#include "engine/scene/Template.h"
#include "shape/BoardPainting.h"
#include "stagecraft/SoundManager.h"

namespace {

// A small board for a menu is plump, so that its edge shows.
constexpr MeshCreatorSettings DEMO_SLAB{.25f, .25f, .01f, .0175f, .2f, 0.f};
constexpr float MAX_ROTATE_ANGLE = 7.5f;
// Where a flying piece comes back from, and for how long it flies.
constexpr float RETURN_DISTANCE = .35f;
constexpr float RETURN_TIME = .125f;
// The painted shadow falls to the lower right, close behind the board. Its edge is soft.
constexpr vec3 SHADOW_PLACE{.24f, -.32f, .1f};
constexpr Color SHADOW_COLOR{.05f, .04f, .12f, .35f};
constexpr float SHADOW_EDGE = .14f;

// Fills the outline with the shadow's colour and adds a rim that fades to nothing. The rim lies to
// the left of each edge, which is outside for an outline that runs clockwise.
MeshData PaintShadow(std::span<const ShapePoint> outline)
{
	MeshData shadow;
	std::vector<uint32_t> &corners = shadow.parts[0];
	for(const ShapePoint &corner : outline)
		shadow.positions.emplace_back(corner.ToVector2(), 0.f);
	Triangulate(shadow.positions, corners);
	const uint32_t count = uint32_t(outline.size());
	shadow.colors.assign(count, SHADOW_COLOR);
	// Each edge fades by itself, with a corner between two of them. In a notch they meet, and fade sooner, so that
	// nothing is painted twice or shows on its far side.
	const auto direction = [&](uint32_t edge) {
		// The callers pass corner + count - 1 for the edge before a corner, which stays above zero
		// for corner 0; the remainder brings it back into range.
		const vec2 way(shadow.positions[(edge + 1) % count] - shadow.positions[edge % count]);
		return way / std::max(glm::length(way), 1e-6f);
	};
	const auto addRim = [&](uint32_t corner, vec2 along) {
		const vec2 before = direction(corner + count - 1), after = direction(corner);
		// A left turn is a notch in a clockwise outline.
		const bool isNotch = before.x * after.y - before.y * after.x > 0.f;
		// The sharper the notch, the narrower the rim. A right angle has a dot product of 0 and
		// gets a quarter of the width, .035; from a dot product of -1/3 downwards nothing is left.
		const float width = SHADOW_EDGE * (isNotch ? std::max((1.f + 3.f * glm::dot(before, after)) / 4.f, 0.f) : 1.f);
		// In a notch both edges use the direction halfway between them, so their rims end in the
		// same point.
		const vec2 rim = isNotch ? (before + after) / std::max(glm::length(before + after), 1e-6f) : along;
		shadow.positions.emplace_back(vec2(shadow.positions[corner]) + vec2(-rim.y, rim.x) * width, 0.f);
		shadow.colors.emplace_back(vec3(SHADOW_COLOR), 0.f);
	};
	for(uint32_t i = 0; i < count; ++i) {
		const uint32_t next = (i + 1) % count, rim = uint32_t(shadow.positions.size());
		addRim(i, direction(i));
		addRim(next, direction(i));
		addRim(next, direction(next));
		// Two triangles for the edge's own strip, then one that closes the gap at the next corner.
		// In a notch that last one has no area, as its two outer points coincide.
		corners.insert(corners.end(), {i, rim, rim + 1, i, rim + 1, next, next, rim + 1, rim + 2});
	}
	return shadow;
}

std::string QualitySuffix(QualityLevel quality)
{
	return quality == QualityLevel::High ? "" : quality == QualityLevel::Medium ? "-Mid" : "-Low";
}

std::shared_ptr<Material> CopyOf(const std::string &name, const std::shared_ptr<Texture> &texture)
{
	// A copy, so that setting the texture does not change the loaded material for others who use
	// it.
	auto material = std::make_shared<Material>(*Material::Load(name));
	material->texture = texture;
	return material;
}

void PlaySwoosh()
{
	if(SoundManager *sounds = SoundManager::Instance())
		sounds->Play("Stage Clear Swoosh", .35f);
}

}

void BoundaryShape::Init(const LevelStageData &stage, const BoardStyle &style, bool isDemo)
{
	const ShapeSettingsData &preset = style.preset;
	qualitySuffix = QualitySuffix(style.quality.materialQuality);
	originalShapePoints = stage.shape.Outline();
	if(isDemo) {
		const std::shared_ptr<Material> material = Material::Load(preset.menuMaterialName + qualitySuffix);
		DynamicShape::Init(originalShapePoints, {material, material, material}, DEMO_SLAB);
	} else {
		const std::shared_ptr<Texture> surface = Texture::Load("Textures/" + preset.textureName);
		const std::string name = preset.materialName + qualitySuffix;
		const std::shared_ptr<Material> inside = Material::Load(preset.insideMaterialName + qualitySuffix);
		DynamicShape::Init(
			originalShapePoints, {CopyOf(name, surface), CopyOf(name, surface), inside}, stage.shape.meshSettings);
		// This has to follow Init, which fills materials and sets up the slab that the offset
		// comes from. Top has its own copy of the material, so the painting does not show on the
		// other faces.
		materials[Top]->texture = PaintBoard(surface, stage, style, meshCreator.TotalTextureOffset());
	}
	starContainer = CreateContainer("Stars");
	obstacleContainer = CreateContainer("Obstacles");
	ironEdgeContainer = CreateContainer("Iron Edges");
	othersContainer = CreateContainer("Others");
	fxContainer = CreateContainer("Fx");
	currentArea = originalArea = outline.Area();
	if(isDemo)
		return;

	const std::shared_ptr<Material> surface = Material::Load(preset.materialName + "-Transparent");
	transparentMaterials = {surface, surface, Material::Load(preset.insideMaterialName + "-Transparent")};
	if(style.quality.gameQuality == QualityLevel::Low)
		CreateShadow();
	AddCollider(ShapeColliderType::MeshCollider);
}

RemovedShape *BoundaryShape::CreateSlice(const ShapeOutline::Slices &slices, bool firstStays, const Push &push)
{
	// Taken before the cut, which changes both the outline and the slab. A cut that fails returns
	// below and leaves no entry in the history.
	PastCut past;
	if(hasHistory)
		past = {slices, firstStays, outline.points, meshCreator.GetSnapShot()};
	if(!CutShape(slices, firstStays))
		return nullptr;
	if(hasHistory)
		history.push_back(std::move(past));
	// The outline was already restored when a piece began to fly back, so a new cut can simply
	// drop the flying one.
	ForgetRegeneratedPiece();
	UpdateShadow();
	currentArea = outline.Area();

	Object &object = Object::Create("Shape_Removed_" + std::to_string(removedShapeIndex++), Owner().Parent());
	object.SetLayer(Owner().Layer());
	object.SetPosition(Owner().Position() + Owner().Rotation() * push.offset);
	object.SetRotation(Owner().Rotation());
	object.SetScale(Owner().Scale());
	RemovedShape &piece = object.Add<RemovedShape>();
	// The piece gets the side that does not stay.
	piece.Init(firstStays ? slices.second : slices.first, *this);
	piece.GetBody().Push(push.force);
	piece.GetBody().Twist(push.torque);
	if(piecesAreGhosts)
		piece.BecomeGhost(transparentMaterials);
	std::erase(pieces, nullptr);
	pieces.push_back(piece);
	return &piece;
}

DynamicShape::Materials BoundaryShape::MaterialsLike(const std::string &name) const
{
	const std::shared_ptr<Material> surface = Material::Load(name + qualitySuffix);
	return {surface, surface, Material::Load(name + " Inside" + qualitySuffix)};
}

float BoundaryShape::FrontZ() const
{
	const MeshCreatorSettings &settings = meshCreator.Settings();
	return -(settings.upperHeight + settings.bevelHeight + settings.baseHeight) * Owner().Scale().z;
}

void BoundaryShape::EnableHistory()
{
	// Cuts made before this call cannot be taken back.
	hasHistory = true;
}

bool BoundaryShape::IsReadyForGetBackPiece() const
{
	// One piece at a time: the next has to wait until the last has arrived.
	return !history.empty() && !regenerated;
}

bool BoundaryShape::GetBackRemovedPiece()
{
	if(!IsReadyForGetBackPiece())
		return false;
	PastCut last = std::move(history.back());
	history.pop_back();
	// Corners that turned to iron after the cut stay iron. They are matched by their exact place,
	// so corners that the cut itself made find no partner here.
	for(ShapePoint &corner : last.outlineBefore)
		for(const ShapePoint &now : outline.points)
			if(now.type == ShapePointType::Iron && now.x == corner.x && now.y == corner.y)
				corner.type = ShapePointType::Iron;
	// Outline and area are whole from here on, while the mesh and collider wait for the end of the
	// flight.
	outline.points = last.outlineBefore;
	currentArea = outline.Area();

	// Cutting the earlier slab once more gives the piece again. Until it has arrived the board only looks cut.
	meshCreator.LoadSnapShot(last.slabBefore);
	meshCreator.Cut(last.slices, last.firstStays);
	const CutLine cut = last.slices.Cut(last.firstStays);
	Object &object = Object::Create("Regenerated Shape", Owner().Parent());
	object.SetLayer(Owner().Layer());
	// It starts .35 away from its place, on the side that points away from the rest of the board.
	object.SetPosition(Owner().Position() - vec3(cut.TowardsRemaining() * RETURN_DISTANCE, 0.f));
	object.SetRotation(Owner().Rotation());
	object.SetScale(Owner().Scale());
	regenerated = object.Add<DynamicShape>();
	regenerated->Init({}, *this);
	// The cut above has changed the slab again, so the whole one is loaded a second time, after
	// the piece was made.
	meshCreator.LoadSnapShot(last.slabBefore);

	Sequence(this)
		.To(PositionOf(object), Owner().Position(), RETURN_TIME)
		.Ease(Ease::InQuad)
		.Then([this] { OnRegenerationDidFinish(); })
		.Id(Config::tweenIdGame);
	if(!regenerationFx)
		if(Object *fx = Template::Instantiate("Shape Regeneration Fx", fxContainer.Get()))
			regenerationFx = fx->Get<ShapeRegeneraionFx>();
	if(regenerationFx)
		regenerationFx->Play(vec3(cut.start, FrontZ() - .2f), vec3(cut.end, FrontZ() - .2f));
	return true;
}

void BoundaryShape::OnRegenerationDidFinish()
{
	// The board's own mesh becomes whole before the flying piece goes. Listeners are told last,
	// when mesh, collider and shadow agree.
	meshCreator.BuildFacesOverVertices();
	UpdateMesh();
	UpdateCollider();
	UpdateShadow();
	ForgetRegeneratedPiece();
	OnPieceReturned.Raise();
}

void BoundaryShape::ForgetRegeneratedPiece()
{
	if(regenerated)
		regenerated->Destroy();
}

void BoundaryShape::SetPiecesAreGhosts(bool value)
{
	piecesAreGhosts = value;
	// Switching this off affects later pieces; those that are ghosts already stay so.
	for(const Ref<RemovedShape> &piece : pieces)
		if(value && piece)
			piece->BecomeGhost(transparentMaterials);
}

void BoundaryShape::Shake(float magnitude, float time, float maxMagnitudeTime, bool useUnscaledTime)
{
	if(!shake)
		shake = Owner().Add<::Shake>();
	shake->StartShake(magnitude, time, maxMagnitudeTime, useUnscaledTime);
}

void BoundaryShape::Rotate(float ratio)
{
	// Replaces the whole rotation: a ratio of .5 gives 3.75 degrees around the upright axis.
	Owner().SetRotation(glm::angleAxis(glm::radians(ratio * MAX_ROTATE_ANGLE), vec3(0.f, 1.f, 0.f)));
}

void BoundaryShape::SwipeInAnimation(float time, float delay)
{
	const vec3 place = Owner().Position();
	const float edge = Device::orthoScreenWidth() * .5f / Device::contentScale();
	// Just outside the right edge, from before the delay begins. With half a screen of 5 units and
	// a board 4 wide, that is 5 + 2 + .25 = 7.25.
	Owner().SetPosition(vec3(edge + WorldBounds().Size().x * .5f + .25f, place.y, place.z));
	Sequence(this)
		.Wait(delay)
		.Then(PlaySwoosh)
		.To(PositionOf(Owner()), place, time)
		.Ease(Ease::OutSine)
		.Id(Config::tweenIdGame);
}

void BoundaryShape::SwipeOutAnimation(float time, bool destroy)
{
	const float edge = (Device::orthoScreenWidth() * .5f - 1.f) / Device::contentScale();
	PlaySwoosh();
	// Not one of the level's animations: it goes on when those are ended for the next stage.
	Sequence(this)
		.To(XOf(Owner()), -WorldBounds().Size().x * .5f - edge, time)
		.Ease(Ease::InCubic)
		.Then([this, destroy] {
			if(destroy)
				Destroy();
		});
}

void BoundaryShape::Reset()
{
	ForgetRegeneratedPiece();
	history.clear();
	removedShapeIndex = 0;
	if(shake)
		shake->Reset();
	// Back to the corners as they were at Init, which also undoes iron gained since. Whether
	// history is kept, and pieces already cut off, are left as they are.
	outline.points = originalShapePoints;
	currentArea = originalArea;
	meshCreator.Create(outline.points, meshCreator.Settings());
	UpdateMesh();
	UpdateCollider();
	UpdateShadow();
}

void BoundaryShape::Destroy()
{
	// The returning piece is not a child of the board and would outlive it.
	ForgetRegeneratedPiece();
	DynamicShape::Destroy();
}

Object &BoundaryShape::CreateContainer(const std::string &name)
{
	Object &container = Object::Create(name, &Owner());
	container.SetLayer(Owner().Layer());
	return container;
}

void BoundaryShape::CreateShadow()
{
	Object &object = Object::Create("Shadow", &Owner());
	object.SetLayer(Owner().Layer());
	object.SetPosition(SHADOW_PLACE);
	shadow = object.Add<MeshRenderer>();
	shadow->SetMaterial("Plain");
	shadow->mesh = std::make_shared<Mesh>();
	UpdateShadow();
}

void BoundaryShape::UpdateShadow()
{
	// Without a shadow, at higher game quality or on a demo board, there is nothing to do.
	if(shadow)
		shadow->mesh->Set(PaintShadow(outline.points));
}
