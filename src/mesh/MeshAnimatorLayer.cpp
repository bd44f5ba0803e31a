/*
 * Makes the child object that shows one layer in a scene; visibility and bounds are those of its
 * mesh renderer.
 */
#include "mesh/MeshAnimatorLayer.h"

using namespace Engine;

namespace KippoMesh {

MeshAnimatorLayer& MeshAnimatorLayer::CreateLayer(SceneObject& parent, int layerIndex) {
  SceneObject& object = SceneObject::Create(IndexToName(layerIndex), &parent);
  object.SetLayer(parent.GetLayer());
  return object.AddComponent<MeshAnimatorLayer>();
}

MeshRenderer& MeshAnimatorLayer::GetRenderer() const { return *m_Renderer; }

bool MeshAnimatorLayer::IsVisible() const { return GetRenderer().IsVisible(); }

// Taken from the renderer, whereas the canvas layer asks the mesh.
Bounds MeshAnimatorLayer::GetBounds() const { return GetRenderer().GetBounds(); }

void MeshAnimatorLayer::ApplyMesh(Mesh* mesh) {
  // Fetched once, as the comparison and the change must concern the same renderer.
  MeshRenderer& renderer = GetRenderer();
  // Parts that stand still have the same mesh in many frames.
  if (renderer.GetMesh() != mesh) renderer.SetMesh(mesh);
}

}  // namespace KippoMesh

ENGINE_CLASS(KippoMesh::MeshAnimatorLayer)
