/*
 * Decides whether a piece at the finger is meant for the machine: the machine must take it, and no
 * character may stand in front at that point. The search through the pieces comes last, so it runs
 * only for a piece that the machine takes.
 */
#include "playset/scene/trash/MouthArea.h"

#include "engine/core/Fields.h"
#include "playset/characters/reactions/PieceParts.h"
#include "playset/core/pieces/Piece.h"
#include "touch/TouchArea.h"

using namespace Engine;

namespace KippoPlayset::Spots {

void MouthArea::Declare(ClassBuilder& c) {
  FingerArea::Declare(c);
  c.Field("Machine", &MouthArea::m_Machine);
}

bool MouthArea::IsFor(const Sockets::ISocketable& piece, Vector2 finger) const {
  const auto* known = As<Pieces::IPiece>(piece);
  return known && m_Machine && m_Machine->Takes(*known) && !IsBehindCharacter(finger);
}

bool MouthArea::IsBehindCharacter(Vector2 point) const {
  for (const auto* piece : FindComponents<Pieces::Piece>()) {
    const auto* grip = Pieces::IsCharacter(piece) ? Core::GrabbableUtil::GetGrabbable(piece) : nullptr;
    const auto* area = grip ? grip->GetComponent<KippoTouch::TouchArea>() : nullptr;
    // Characters below this object never hide it.
    if (!area || grip->GetSceneObject().IsBelow(GetSceneObject())) continue;
    // The point borrows the depth of the box's middle, so only x and y decide whether it is
    // inside.
    const Bounds box = area->GetBounds();
    // A nearer one has a higher priority.
    if (box.Contains({point, box.Center.Z}) && area->GetPriority() > GetSocket()->GetLayer()->GetRank())
      return true;
  }
  return false;
}

}  // namespace KippoPlayset::Spots

ENGINE_CLASS(KippoPlayset::Spots::MouthArea)
