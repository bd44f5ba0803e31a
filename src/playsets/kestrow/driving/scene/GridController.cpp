/*
 * Builds a row of 2000 thin quads once, in OnStart, as children of its own object, which share the
 * material from the Material field.
 */
#include "playsets/kestrow/driving/scene/GridController.h"

#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/Quad.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace Kestrow::Driving {

void GridController::Declare(ClassBuilder& c) { c.Field("Material", &GridController::m_Material); }

void GridController::OnStart() {
  constexpr int LineCount = 2000;
  for (int i = 0; i < LineCount; ++i) {
    SceneObject& line = SceneObject::Create("Line", &GetSceneObject());
    // Dividing by LineCount - 1 puts the last line exactly at 1000; the step is 1000 / 1999, about
    // 0.50025.
    line.GetTransform().SetLocalPosition({1000 * static_cast<float>(i) / (LineCount - 1), 0});
    line.GetTransform().SetLocalScale(Vector2(0.01f, 1000));
    auto& renderer = line.AddComponent<MeshRenderer>();
    renderer.SetMesh(&GetQuad());
    renderer.SetMaterial(m_Material);
  }
}

}  // namespace Kestrow::Driving

ENGINE_CLASS(Kestrow::Driving::GridController)
