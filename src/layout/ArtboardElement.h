#pragma once

#include "engine/core/Math.h"
#include "layout/LayoutComponent.h"

namespace KippoLayout {

class Artboard;

// Base of what is placed or sized by the artboard that it lies on.
class ArtboardElement : public LayoutComponent {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // The nearest one above the object. Throws when there is none.
  Artboard& GetArtboard() const;
  // How much of the scene the artboard shows, from top to bottom.
  float GetArtboardHeight() const;

  // The rectangle that the element takes, in the scene and in its own space: that of all renderers on the
  // object and below, or else Center and Extents (half the size) in the object's own space.
  virtual Engine::Bounds GetBounds() const;
  Engine::Bounds GetLocalBounds() const;

  void OnCreate() override;
  void OnStart() override;

 private:
  Engine::Vector2 m_Center, m_Extents;
  bool m_UseRendererBounds = true;
  // It was created before there was anything to see.
  bool m_WasEmpty = false;
};

}  // namespace KippoLayout
