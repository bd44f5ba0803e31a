#pragma once

#include "engine/core/Math.h"
#include "engine/scene/Lookup.h"

namespace KippoPlayset::Parallax {

class ParallaxTransform;

// The perspective projection from parallax space into the flat scene. At depth 0 things move with the pan, at
// a depth of one focal length half as far, and at negative depths farther.
class ParallaxProjector final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Where the view is in parallax space. The camera stands still, so that is the opposite of where the
  // ParallaxTransform on this object is. Setting it moves the scene at once.
  Engine::Vector2 GetParallaxPosition() const;
  void SetParallaxPosition(Engine::Vector2 position);

  // How much smaller things are at that depth than at depth 0; always above 0.
  float CalculateParallaxRatio(float depth) const;
  float CalculateInverseParallaxRatio(float depth) const { return 1 / CalculateParallaxRatio(depth); }
  Engine::Vector2 ProjectVector(Engine::Vector2 vector, float depth) const {
    return vector * CalculateParallaxRatio(depth);
  }
  Engine::Vector2 InverseProjectVector(Engine::Vector2 vector, float depth) const {
    return vector * CalculateInverseParallaxRatio(depth);
  }
  Engine::Vector2 ProjectPoint(Engine::Vector2 point, float depth) const {
    return m_FocalPoint + ProjectVector(point, depth);
  }
  Engine::Vector2 InverseProjectPoint(Engine::Vector2 point, float depth) const {
    return InverseProjectVector(point - m_FocalPoint, depth);
  }

 private:
  float m_FocalLength = 1;
  // Where the origin of parallax space lies in the scene.
  Engine::Vector2 m_FocalPoint;
  Engine::OnSelf<ParallaxTransform> m_ParallaxTransform{this};
};

}  // namespace KippoPlayset::Parallax
