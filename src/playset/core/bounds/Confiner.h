#pragma once

#include "engine/drawing/Camera.h"
#include "playset/core/bounds/PanBounds.h"
#include "playset/core/motion/IMoveable.h"
#include "playset/core/parallax/ParallaxProjector.h"

namespace KippoPlayset::Panning {

// Keeps loose pieces within the width that the child can pan to. The camera is taken to stand at x = 0.
class Confiner final : public Engine::Component {
 public:
  // Two values of x in the scene as it is panned now.
  struct Boundary {
    float Min, Max;
  };

  static void Declare(Engine::ClassBuilder& c);

  // The left edge of the leftmost view and the right edge of the rightmost, at that depth, less the inset.
  Boundary CalculateBoundary(float parallaxDepth);
  // If the item's next step would leave the boundary, puts it on the edge and lets it bounce off.
  static void ApplyConfiner(Core::IMoveable* item, float min, float max, float bounciness);

 private:
  Engine::Vector2 GetScreenExtents();

  Engine::Ref<PanBounds> m_Bounds;
  // The main camera unless the scene names one.
  Engine::Ref<Engine::Camera> m_Camera;
  Engine::Ref<Parallax::ParallaxProjector> m_Projector;
  float m_BoundaryInset = 0.5f;
  // Half the size of the view. Unless the scene gives it, it is measured anew each time: the window may
  // change its shape.
  Engine::Vector2 m_ScreenExtents;
};

}  // namespace KippoPlayset::Panning
