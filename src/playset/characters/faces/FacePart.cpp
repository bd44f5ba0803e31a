/*
 * Gives the face part keys their names and measures the mesh a part shows, which Eye needs to keep
 * the pupil within the shape.
 */
#include "playset/characters/faces/FacePart.h"

#include "engine/core/Fields.h"

using namespace Engine;

template <>
struct Engine::EnumNames<KippoPlayset::Rigs::FacePartKey> {
  using Key = KippoPlayset::Rigs::FacePartKey;
  static constexpr std::pair<std::string_view, Key> Values[] = {
      {"Eye", Key::Eye}, {"Pupil", Key::Pupil}, {"Mouth", Key::Mouth}};
};

namespace KippoPlayset::Rigs {

void FacePart::Declare(ClassBuilder& c) {
  c.Field("Key", &FacePart::m_Key);
  c.Field("Renderer", &FacePart::m_Renderer);
}

Bounds FacePart::GetMeshBounds() const {
  const Mesh* mesh = Ask<&MeshRenderer::GetMesh>(m_Renderer);
  // A part without a renderer or mesh, such as a hidden one, yields default bounds.
  return mesh ? mesh->GetBounds() : Bounds();
}

}  // namespace KippoPlayset::Rigs

ENGINE_CLASS(KippoPlayset::Rigs::FacePart)
