/*
 * Sizes the touch area once, on creation, from the bounds of the picture's mesh.
 */
#include "playset/core/pieces/PieceGrip.h"

#include "engine/core/Fields.h"
#include "engine/drawing/Mesh.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace KippoPlayset::Pieces {

void PieceGrip::Declare(ClassBuilder& c) {
  c.Field("Picture", &PieceGrip::m_Picture);
  c.Field("MinExtent", &PieceGrip::m_MinExtent);
}

void PieceGrip::OnCreate() {
  auto* area = GetComponent<KippoTouch::TouchArea>();
  if (!area || !m_Picture || !m_Picture->GetMesh()) return;
  Bounds bounds = m_Picture->GetMesh()->GetBounds();
  GetTransform().SetLocalPosition(bounds.Center.XY());
  area->SetUseRendererBounds(false);
  // Extents are half sizes: a picture 1 wide and 3 high gets 0.8 by 1.5 with the default minimum.
  area->SetExtents({std::max(bounds.Extents.X, m_MinExtent), std::max(bounds.Extents.Y, m_MinExtent)});
}

}  // namespace KippoPlayset::Pieces

ENGINE_CLASS(KippoPlayset::Pieces::PieceGrip)
