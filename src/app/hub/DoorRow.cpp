/*
 * Scales the row to the camera's width and spaces its children evenly about the middle.
 */
#include "app/hub/DoorRow.h"

#include <algorithm>

#include "engine/core/Fields.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace KippoApp {

void DoorRow::Declare(ClassBuilder& c) {
  c.Field("Camera", &DoorRow::m_Camera);
  c.Field("Spacing", &DoorRow::m_Spacing);
  c.Field("MaxScale", &DoorRow::m_MaxScale);
  c.Field("MaxWidth", &DoorRow::m_MaxWidth);
}

void DoorRow::OnLateFrame() {
  const float width = std::min(m_Camera->GetSceneRect().Width, m_MaxWidth);
  // The width starts at 0, so the first frame with a real width lays the row out. A child added
  // later waits for the next change of width.
  if (std::exchange(m_Width, width) == width) return;
  const SceneObject& row = GetSceneObject();
  const auto count = static_cast<float>(row.GetChildCount());
  // Five doors 5 apart need 25; a width of 20 gives 0.8.
  const float scale = std::min(m_MaxScale, width / (count * m_Spacing));
  GetTransform().SetLocalScale(Vector2(scale, scale));
  for (size_t i = 0; i < row.GetChildCount(); ++i) {
    Transform& door = row.GetChild(i).GetTransform();
    // Three doors 4 apart stand at -4, 0 and 4.
    door.SetLocalPosition(
        {(static_cast<float>(i) - (count - 1) / 2) * m_Spacing, 0, door.GetLocalPosition().Z});
  }
}

}  // namespace KippoApp

ENGINE_CLASS(KippoApp::DoorRow)
