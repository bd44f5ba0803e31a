// Short cuts for the plays of scenes with pieces.

#include "engine/app/play/PlayFunction.h"
#include "engine/scene/Transform.h"
#include "playset/core/flooring/FloorSegment.h"
#include "playset/core/inventory/PieceManager.h"
#include "playset/core/parallax/ParallaxProjector.h"
#include "playset/scene/time/TimeStateManager.h"

using namespace Engine;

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
  floor->GetComponent<Sockets::Socket>()->Attach(piece);
  piece->GetMoveable()->SetLocalPosition({std::stof(words[1]), 0});
  piece->GetMoveable()->SetVelocity({});
  piece->GetFloorable()->SnapToFloor(floor);
  return {};
});

// "do night"
const PlayFunction s_Night("night", [](PlayFunction::Arguments) -> std::string {
  auto* manager = Time::TimeStateManager::GetInstance();
  if (!manager) return "the scene has no time of day";
  manager->SetTime(Time::TimeState::Night);
  return {};
});

}  // namespace
}  // namespace KippoPlayset::Scene
