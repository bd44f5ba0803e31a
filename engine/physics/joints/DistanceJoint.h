#pragma once

#include "engine/physics/joints/Joint.h"

namespace Engine {

// A rod between two anchors; many of them make a rope. Its connected anchor is zero unless it is set.
class DistanceJoint final : public Joint {
 public:
  static void Declare(ClassBuilder& c);
  DistanceJoint() { SetConnectedAnchor({}); }

  // In scene units.
  float GetDistance() const { return m_Distance; }
  void SetDistance(float distance);

 private:
  void Join(const End& own, const End& connected) override { AddLink(own, connected, m_Distance, false); }

  float m_Distance = 1;
};

}  // namespace Engine
