/*
 * Shows two colours across a square of side 1. The first frame creates the mesh and gives it to a
 * renderer, which is added if the object has none; later frames only keep the colours up to date.
 */
#include "utils/Gradient.h"

#include "engine/assets/AssetStore.h"
#include "engine/drawing/MeshRenderer.h"

using namespace Engine;

namespace KippoUtils {

void Gradient::Declare(ClassBuilder& c) {
  c.Field("Orientation", &Gradient::m_Orientation);
  c.Field("From", &Gradient::m_From);
  c.Field("To", &Gradient::m_To);
}

void Gradient::OnFrame() {
  if (!m_Mesh) {
    m_Mesh = &AssetStore::Get().Create<Mesh>("Gradient");
    // Clockwise from the top left.
    m_Mesh->SetPositions({{-0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, -0.5f}, {-0.5f, -0.5f}});
    m_Mesh->SetIndices({0, 1, 2, 0, 2, 3});
    MeshRenderer* renderer = GetComponent<MeshRenderer>();
    (renderer ? *renderer : GetSceneObject().AddComponent<MeshRenderer>()).SetMesh(m_Mesh);
  }
  // In the order of the corners: From is at the top here, and on the left when horizontal.
  std::vector<Color32> colors = {m_From, m_From, m_To, m_To};
  if (m_Orientation == GradientOrientation::Horizontal) colors = {m_From, m_To, m_To, m_From};
  // Comparing in each frame picks up changed fields without setters.
  if (colors != m_Mesh->GetColors()) m_Mesh->SetColors(std::move(colors));
}

void Gradient::OnDestroy() { Destroy(m_Mesh.Get()); }

}  // namespace KippoUtils

ENGINE_CLASS(KippoUtils::Gradient)
