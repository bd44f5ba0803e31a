// Short cuts for the plays of scenes with pieces.

#include "engine/app/play/ObjectQuery.h"
#include "engine/app/play/PlayFunction.h"
#include "engine/core/Format.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Occlusion.h"
#include "engine/scene/Transform.h"
#include "playset/core/flooring/FloorSegment.h"
#include "playset/core/inventory/PieceManager.h"
#include "playset/core/parallax/ParallaxProjector.h"
#include "playset/scene/time/TimeStateManager.h"
#include "touch/TouchArea.h"

using namespace Engine;
using KippoTouch::TouchArea;

namespace KippoPlayset::Scene {
namespace {

// "do view 42": the middle of the view jumps to that x.
const PlayFunction s_View("view", [](PlayFunction::Arguments words) -> std::string {
  auto* projector = FindComponent<Parallax::ParallaxProjector>();
  if (!projector || words.size() != 1) return "it takes an x, in a scene that pans";
  projector->SetParallaxPosition({std::stof(words[0]), 0});
  return {};
});

// "do put Apple 40": a piece of that kind stands on the floor at that x. When the supply is used up, one that
// is in play is taken.
const PlayFunction s_Put("put", [](PlayFunction::Arguments words) -> std::string {
  auto* manager = Pieces::PieceManager::GetInstance();
  auto* floor = FindComponent<Flooring::FloorSegment>();
  if (!manager || !floor || words.size() != 2) return "it takes a kind and an x, in a scene with pieces";
  Pieces::IPiece* piece = manager->GetPiece(words[0]);
  for (Pieces::IPiece* other : FindComponents<Pieces::IPiece>())
    if (!piece && other->GetSKU() == words[0]) piece = other;
  if (!piece) return "there is no " + words[0];
  Require<Sockets::Socket>(*floor).Attach(piece);
  piece->GetMoveable()->SetLocalPosition({std::stof(words[1]), 0});
  piece->GetMoveable()->SetVelocity({});
  Ref<Flooring::Floorable>(piece->GetFloorable())->SnapToFloor(floor);
  return {};
});

// "do night"
const PlayFunction s_Night("night", [](PlayFunction::Arguments) -> std::string {
  auto* manager = Time::TimeStateManager::GetInstance();
  if (!manager) return "the scene has no time of day";
  manager->SetTime(Time::TimeState::Night);
  return {};
});

// "check shows Sun": at least half of the round thing is on the screen, with nothing in front of it.
const PlayFunction s_Shows("shows", [](PlayFunction::Arguments words) -> std::string {
  const auto found = ObjectQuery::Find(words.empty() ? "" : words[0]);
  const TouchArea* area = found.empty() ? nullptr : found[0]->GetComponentInChildren<TouchArea>();
  if (!area || !area->GetCamera()) return "it takes something with a touch area";
  const Camera& camera = *area->GetCamera();
  const Bounds box = area->GetBounds();
  const Occlusion occlusion(*found[0], camera);
  int all = 0, shown = 0;
  for (float x = -0.95f; x < 1; x += 0.1f) {
    for (float y = -0.95f; y < 1; y += 0.1f) {
      if (x * x + y * y > 1) continue;
      const Vector3 point = box.Center + Vector3(box.Extents.X * x, box.Extents.Y * y);
      ++all;
      shown += camera.CanSee({point, {}}) && !occlusion.IsOccluded(camera.SceneToScreen(point).XY());
    }
  }
  return 2 * shown >= all ? "" : Format("only {0} % of {1} shows", 100 * shown / all, words[0]);
});

}  // namespace
}  // namespace KippoPlayset::Scene
