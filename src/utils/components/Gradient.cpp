/*
 * Draws the fade with a mesh of four corners, each with a colour of its own. OnFrame makes the
 * mesh when there is none and sends the colours again when they differ, so the setters need only
 * store their values.
 */
#include "utils/components/Gradient.h"

#include <algorithm>
#include <array>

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
  // In the order of the corners: the first two are the top edge, the first and the last the left
  // edge.
  std::array<Color32, 4> colors = {m_From, m_From, m_To, m_To};
  if (m_Orientation == GradientOrientation::Horizontal) colors = {m_From, m_To, m_To, m_From};
  if (!std::ranges::equal(colors, m_Mesh->GetColors())) m_Mesh->SetColors({colors.begin(), colors.end()});
}

// The mesh was made for this component and goes with it.
void Gradient::OnDestroy() { Destroy(m_Mesh.Get()); }

}  // namespace KippoUtils

ENGINE_CLASS(KippoUtils::Gradient)
