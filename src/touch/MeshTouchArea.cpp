/*
 * Narrows the rectangle test of the base class to the meshes below the object, by casting a ray
 * from the camera through the screen point.
 */
#include "touch/MeshTouchArea.h"

#include <algorithm>

#include "engine/core/Fields.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace KippoTouch {

void MeshTouchArea::Declare(ClassBuilder& c) {
  TouchArea::Declare(c);
  c.Field("IsDirty", &MeshTouchArea::m_IsDirty);
}

bool MeshTouchArea::HitTest(Vector3 screenPoint) {
  if (!TouchArea::HitTest(screenPoint)) return false;
  const Camera* camera = GetCamera();
  if (!camera) return false;
  // The renderers are kept after the first lookup; one added later is found only while the area is
  // dirty.
  if (m_IsDirty || !m_MeshRenderers) {
    auto renderers = GetComponentsInChildren<MeshRenderer>();
    m_MeshRenderers.emplace(renderers.begin(), renderers.end());
  }
  Ray ray = camera->ScreenToRay(screenPoint.XY());
  return std::ranges::any_of(*m_MeshRenderers, [&](const Ref<MeshRenderer>& reference) {
    const MeshRenderer* renderer = reference.Get();
    // Covers a renderer that has gone since the lookup and one without a mesh.
    const Mesh* mesh = renderer && !renderer->IsBeingDestroyed() ? renderer->GetMesh() : nullptr;
    if (!mesh) return false;
    float distance = mesh->Raycast(renderer->GetTransform().GetMatrix(), ray);
    // A negative distance counts as a miss, and so does a hit beyond the camera's far limit.
    return distance >= 0 && distance <= camera->GetFar();
  });
}

}  // namespace KippoTouch

ENGINE_CLASS(KippoTouch::MeshTouchArea)
