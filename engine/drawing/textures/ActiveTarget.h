#pragma once

#include "engine/core/Math.h"
#include "engine/drawing/textures/RenderTexture.h"

namespace Engine {

class Material;
class Mesh;

// Draws into a render texture at once, without camera or scene, over what it shows already. The texture is
// the active target for as long as this lives; then the one before it is again.
//
//   ActiveTarget target(&texture);
//   ActiveTarget::DrawMesh(logo, nullptr, placement, Matrix4::Orthographic(0, 512, 0, 512, -1, 1));
//
// Without an active target nothing is drawn. Without a window it is drawn all the same.
class ActiveTarget {
 public:
  explicit ActiveTarget(RenderTexture* texture);
  ~ActiveTarget();
  ActiveTarget(const ActiveTarget&) = delete;
  ActiveTarget& operator=(const ActiveTarget&) = delete;

  static RenderTexture* Get();

  static void Clear(Color color);
  // The placement puts the mesh somewhere, and the projection maps what the target shows of that space to
  // -1..1. Without a material the mesh has its own colours.
  static void DrawMesh(const Mesh& mesh, const Material* material, const Matrix4& placement,
                       const Matrix4& projection);
  // Replaces all it shows by another texture. A material draws the copy with its shader, which gets the
  // source for each texture that the material does not name.
  static void Copy(const Texture& source, const Material* material = nullptr);
  // A new texture with what it shows, for the caller to destroy. Null when there is nothing to read.
  static Texture* Read();

 private:
  Ref<RenderTexture> m_Before;
};

}  // namespace Engine
