#pragma once

#include "engine/drawing/textures/Texture.h"
#include "engine/ui/Graphic.h"

namespace Engine {

// A plain area, or a picture that fills it. The colour tints the picture. It takes presses.
class Image final : public Graphic {
 public:
  Image() { SetTouchTarget(true); }
  static void Declare(ClassBuilder& c);

  Texture* GetTexture() const { return m_Texture.Get(); }
  void SetTexture(AssetHandle<Texture> texture);
  // Rounds the corners, at most to half circles.
  void SetCornerRadius(float radius);

 protected:
  void Build(const Rect& rect, VertexList& vertices) override;

 private:
  AssetHandle<Texture> m_Texture;
  float m_CornerRadius = 0;
};

}  // namespace Engine
