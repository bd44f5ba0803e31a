/*
 * Builds a road in a fixed order: drop the old one, settle the seeds, clone a tile for each
 * outline set, join the tiles, let the builders in them add their content, then measure the
 * markers. The given seeds stay in m_TripRandomSeeds, while m_UsedSeeds receives what was drawn
 * for zeros, so a saved trip can be repeated. The saved trip and the current builder are kept
 * outside the component, one per world, where a later builder finds the trip in OnStart.
 */
#include "playsets/kestrow/road/trip/TripBuilder.h"

#include <limits>

#include "engine/core/Log.h"
#include "engine/core/PerWorld.h"
#include "engine/core/Random.h"
#include "engine/scene/Transform.h"
#include "playsets/kestrow/common/core/StoryManager.h"
#include "playsets/kestrow/road/sets/RandomSpawnSet.h"
#include "playsets/kestrow/road/sets/TileSet.h"
#include "playsets/kestrow/road/tiles/ITripBuilder.h"
#include "playsets/kestrow/road/tiles/Tile.h"
#include "playsets/kestrow/road/trip/ISavedTripObserver.h"
#include "playsets/kestrow/road/trip/MultiTripController.h"
#include "playsets/kestrow/road/trip/RoadMarker.h"

using namespace Engine;

namespace Kestrow::Terrain {

namespace {

struct SavedTrip {
  TripBuilder::Seeds Seeds;
  Vector2 VehiclePosition;
};

PerWorld<Ref<TripBuilder>> s_CurrentBuilder;
PerWorld<std::optional<SavedTrip>> s_SavedTrip;

// An object without a Tile counts as a single point at its own origin: it adds no length, and the
// next tile starts where it stands.
Vector2 GetTilePoint(const SceneObject& object, float t) {
  const Tile* tile = object.GetComponent<Tile>();
  return tile ? tile->PointAt(t) : Vector2();
}

}  // namespace

void TripBuilder::Declare(ClassBuilder& c) {
  c.Field("TripOutline", &TripBuilder::m_TripOutline);
  c.Field("ReferencedSpawnSets", &TripBuilder::m_ReferencedSpawnSets);
  c.Field("TripRandomSeeds", &TripBuilder::m_TripRandomSeeds);
}

TripBuilder* TripBuilder::GetCurrent() { return s_CurrentBuilder->Get(); }

bool TripBuilder::SaveTrip(Vector2 vehiclePosition) {
  TripBuilder* current = GetCurrent();
  if (!current) return false;
  // The used seeds, not the given ones: a 0 in those would be drawn afresh and give another road.
  s_SavedTrip = SavedTrip{current->m_UsedSeeds, vehiclePosition};
  if (auto* trips = current->GetComponentInParents<MultiTripController>()) trips->SaveCurrentTrip();
  return true;
}

void TripBuilder::ClearSavedTrip() {
  s_SavedTrip->reset();
  MultiTripController::ClearSavedTripItem();
}

bool TripBuilder::HasSavedTrip() { return s_SavedTrip->has_value(); }

Vector2 TripBuilder::GetRestoreVehiclePosition() {
  return HasSavedTrip() ? (*s_SavedTrip)->VehiclePosition : Vector2();
}

// The drawn seed is written back through the reference, which is how m_UsedSeeds comes to hold the
// real numbers.
SeededRandom TripBuilder::GetRandom(int& seed) {
  if (seed == 0) seed = Random::Range(1, std::numeric_limits<int>::max());
  return SeededRandom(seed);
}

// With bounds 3 and 6 a sample of 0.5 gives 3 + 1 = 4. Equal bounds give the lower one but still
// use up a draw, which shifts the numbers that follow.
int TripBuilder::RandomRange(SeededRandom& random, int lower, int upper) {
  return upper < lower ? lower : random.Next(lower, upper);
}

float TripBuilder::RandomRange(SeededRandom& random, float lower, float upper) {
  return upper < lower ? lower : lower + (upper - lower) * static_cast<float>(random.NextSample());
}

TripBuilder::Seeds TripBuilder::MakeSeeds(int seed) const {
  SeededRandom random = GetRandom(seed);
  Seeds seeds(2 * m_TripOutline.size());
  // Next can return 0, which GetRandom would replace by chance, so it becomes 1.
  for (int& one : seeds) one = std::max(random.Next(), 1);
  return seeds;
}

void TripBuilder::GenerateTrip(Seeds seeds) {
  DeleteGeneratedTrip();
  // A list that was made with the missing sets serves too, and so does one from a trip that had lost them.
  bool isForWholeOutline = seeds.size() == 2 * m_TripOutline.size();
  RemoveMissingTileSets();
  // With five sets, one of them missing, ten seeds are cut to eight: the first four then pick the
  // tiles and the next four fill them.
  if (isForWholeOutline) seeds.resize(2 * m_TripOutline.size());
  m_TripRandomSeeds = seeds.size() == 2 * m_TripOutline.size() ? std::move(seeds) : MakeSeeds(0);
  m_UsedSeeds = m_TripRandomSeeds;

  m_GeneratedTripRoot = &SceneObject::Create("Generated Trip", &GetSceneObject());
  m_GeneratedTripRoot->GetTransform().SetPosition({});
  m_GeneratedTripRoot->GetTransform().SetAngles({});

  for (const auto& set : m_TripOutline) set->OnGenerateStart();
  for (const auto& set : m_ReferencedSpawnSets)
    if (set) set->OnNewTrip();
  // All tiles are in place before the first is filled, so their positions are settled when the
  // builders run. Measuring comes last, so that markers added by a builder count too.
  LayTiles();
  FillTiles();
  MeasureRoad();
}

void TripBuilder::ShortenOutline(size_t count) {
  // With six sets and a count of 2, the sets at 3 and 4 go, which leaves 0, 1, 2 and 5.
  if (m_TripOutline.size() > count + 2)
    m_TripOutline.erase(m_TripOutline.begin() + 1 + static_cast<ptrdiff_t>(count), m_TripOutline.end() - 1);
}

void TripBuilder::RemoveMissingTileSets() {
  // Backwards, so that an erased entry does not shift those still to be checked.
  for (int i = static_cast<int>(m_TripOutline.size()) - 1; i >= 0; --i) {
    if (m_TripOutline[static_cast<size_t>(i)]) continue;
    m_TripOutline.erase(m_TripOutline.begin() + i);
    Log::Warning(this, "Removed missing entry for TileSet from TripBuilder's Trip Outline (position {0})", i);
  }
}

void TripBuilder::LayTiles() {
  for (size_t i = 0; i < m_TripOutline.size(); ++i) {
    SeededRandom random = GetRandom(m_UsedSeeds[i]);
    SceneObject* original = m_TripOutline[i]->GetTemplateToSpawn(random);
    if (!original) continue;
    SceneObject& tile = Clone(*original, m_GeneratedTripRoot.Get());
    tile.SetName(Format("{0:D2}_{1}", i, tile.GetName()));
  }
  RealignTiles();
}

void TripBuilder::RealignTiles() {
  Vector3 end;
  for (size_t i = 0; i < m_GeneratedTripRoot->GetChildCount(); ++i) {
    SceneObject& tile = m_GeneratedTripRoot->GetChild(i);
    // If the road so far ends at (20, 3) and this tile's curve starts at (-10, 1) in its own
    // space, the tile goes to (30, 2). The start is taken as an offset without turn or scale. The
    // new end must be read after the move, since it depends on the position.
    tile.GetTransform().SetPosition(i == 0 ? Vector3() : end - GetTilePoint(tile, 0));
    end = tile.GetTransform().PointToScene(GetTilePoint(tile, 1));
  }
}

void TripBuilder::FillTiles() {
  for (size_t i = 0; i < m_GeneratedTripRoot->GetChildCount(); ++i) {
    SeededRandom random = GetRandom(m_UsedSeeds[m_TripOutline.size() + i]);
    // A list, because they add children. A seed of 0 would be drawn afresh.
    for (ITripBuilder* builder : m_GeneratedTripRoot->GetChild(i).GetComponentsInChildren<ITripBuilder>())
      builder->GenerateTile(std::max(random.Next(), 1), this);
  }
}

void TripBuilder::DeleteGeneratedTrip() {
  if (!m_GeneratedTripRoot) return;
  // Destruction is deferred, and nothing shall meet the old road meanwhile.
  m_GeneratedTripRoot->SetActive(false);
  Destroy(m_GeneratedTripRoot.Get());
  m_GeneratedTripRoot = nullptr;
}

void TripBuilder::MeasureRoad() {
  std::optional<Bounds> box;
  for (const RoadMarker* marker : GetComponentsInChildren<RoadMarker>()) {
    Vector3 point = marker->GetTransform().GetPosition();
    if (!box) box = Bounds{point, {}};
    box->Encapsulate(point);
  }
  m_RoadBounds = box.value_or(Bounds());
}

std::vector<const TileCurve*> TripBuilder::GetCurves(CurveOf curveOf) const {
  std::vector<const TileCurve*> curves;
  if (!m_GeneratedTripRoot) return curves;
  for (const Tile* tile : m_GeneratedTripRoot->GetComponentsInChildren<Tile>())
    if (const TileCurve* curve = (tile->*curveOf)()) curves.push_back(curve);
  return curves;
}

Bounds TripBuilder::GetBounds(CurveOf curveOf) const {
  constexpr float PointsPerUnit = 10;
  std::optional<Bounds> box;
  for (const TileCurve* curve : GetCurves(curveOf)) {
    Bounds own = curve->CalculateBounds(PointsPerUnit);
    if (!box) box = own;
    box->Encapsulate(own);
  }
  return box.value_or(Bounds());
}

float TripBuilder::GetLength(CurveOf curveOf) const {
  float length = 0;
  for (const TileCurve* curve : GetCurves(curveOf)) length += curve->GetWidth();
  return length;
}

Bounds TripBuilder::GetTripCurveBounds() const { return GetBounds(&Tile::GetPrimaryCurve); }
Bounds TripBuilder::GetTripCurveBoundsSecondary() const { return GetBounds(&Tile::GetSecondaryCurve); }
float TripBuilder::GetLength() const { return GetLength(&Tile::GetPrimaryCurve); }
float TripBuilder::GetLengthSecondary() const { return GetLength(&Tile::GetSecondaryCurve); }

int TripBuilder::GetTileId(const Tile& tile) const {
  const SceneObject& object = tile.GetSceneObject();
  bool isOwn = m_GeneratedTripRoot && object.GetParent() == m_GeneratedTripRoot.Get();
  return isOwn ? static_cast<int>(object.GetSiblingIndex()) : 0;
}

float TripBuilder::GetDistances(int tileId, float& startX, float& endX) const {
  startX = 0;
  endX = 1;
  float length = 0;
  // The last tile is left out. With a first tile from -10 to 20, a second 30 wide and a third,
  // tile 1 gets 20 to 50 and the length is 50. The first counts from x = 0 to its right anchor, as
  // it stands at the origin.
  for (size_t i = 0; m_GeneratedTripRoot && i + 1 < m_GeneratedTripRoot->GetChildCount(); ++i) {
    const Tile* tile = m_GeneratedTripRoot->GetChild(i).GetComponent<Tile>();
    const TileCurve* curve = tile ? tile->GetPrimaryCurve() : nullptr;
    if (!curve) continue;
    float own = i == 0 ? std::max(curve->GetAnchorA().X, curve->GetAnchorB().X) : curve->GetWidth();
    if (static_cast<int>(i) < tileId) startX += own;
    if (static_cast<int>(i) == tileId) endX = startX + own;
    length += own;
  }
  return length;
}

void TripBuilder::OnEnable() {
  if (Core::StoryManager* story = Core::StoryManager::GetInstance()) {
    Subscribe<&Core::StoryManager::OnLocationDidChange, &TripBuilder::OnLocationDidChange>(story);
    OnLocationDidChange();
  }
  s_CurrentBuilder = this;
}

void TripBuilder::OnDisable() {
  // Another builder may have been enabled since, and must stay the current one.
  if (GetCurrent() == this) s_CurrentBuilder = nullptr;
}

void TripBuilder::OnStart() {
  // A road that was made before the start is kept, and its tiles are just put end to end again.
  if (HasGeneratedTrip())
    RealignTiles();
  else if (HasSavedTrip())
    RestoreSavedTrip();
  else
    RegenerateTrip();
}

void TripBuilder::RestoreSavedTrip() {
  Log::Message(this, "Restoring Saved Trip (in {0})", GetName());
  GenerateTrip((*s_SavedTrip)->Seeds);
  // The saved trip is cleared after this call, so the observer can still ask for the vehicle's
  // position.
  if (auto* observer = GetComponentInParents<ISavedTripObserver>()) observer->OnRestoreSavedTrip(*this);
  ClearSavedTrip();
}

void TripBuilder::OnLocationDidChange() {
  if (HasGeneratedTrip()) RegenerateTrip();
}

}  // namespace Kestrow::Terrain

ENGINE_CLASS(Kestrow::Terrain::TripBuilder)
