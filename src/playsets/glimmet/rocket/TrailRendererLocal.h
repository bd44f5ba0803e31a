#pragma once

#include "engine/lines/Polyline.h"
#include "engine/scene/Lookup.h"
#include "playset/core/motion/Moveable.h"
#include "playset/core/spots/ISpotDriver.h"

namespace Glimmet::Spots::RocketRider {

// Draws the way that a moveable has come. The points are its local positions, so the line's object belongs at
// the origin of the moveable's parent.
class TrailRendererLocal final : public Engine::Component, public virtual KippoPlayset::Spots::ISpotDriver {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void OnEnable() override;
  void UpdateDriver() override;

 private:
  Engine::OnSelf<KippoPlayset::Core::Moveable> m_Moveable{this};
  // The least way between two points.
  float m_DistanceIncrement = 0.1f;
  // Without the limit the line grows for ever.
  bool m_LimitTrailLength = true;
  int m_MaxPositions = 10;
  Engine::OnSelf<Engine::Polyline> m_LineRenderer{this};
  Engine::Vector2 m_LastPosition;
};

}  // namespace Glimmet::Spots::RocketRider
