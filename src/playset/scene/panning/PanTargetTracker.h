#pragma once

#include <vector>

#include "engine/drawing/Camera.h"
#include "engine/scene/Lookup.h"
#include "playset/core/bounds/PanBounds.h"
#include "playset/scene/panning/PanDamper.h"

namespace KippoPlayset::Panning {

// Pulls the view towards what is held near an edge of the screen. A target pulls only as far as it has been
// moved outwards from its anchor, the nearest that it has been to the middle: picking up something at the
// edge pans nothing. The pull eases off so that the glide ends at the end of the range.
class PanTargetTracker final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Null, and a target that is tracked already, change nothing.
  void Add(Core::Moveable* target);
  void Remove(Core::Moveable* target);
  // All targets are anchored where they are now.
  void RecalculateAnchors();

  void ApplyTrackingForce();
  // In the last step.
  bool IsPulling() const { return m_IsPulling; }

 private:
  struct Target {
    Engine::Ref<Core::Moveable> Moveable;
    float Anchor;
  };

  // Sideways from this object, which is the middle of the screen.
  float GetOffset(const Core::Moveable& target) const;
  // From -1 to 1. It moves the anchor as well.
  float CalculateTrackingResponse(Target& target) const;
  Engine::Vector2 ClampTrackingForce(Engine::Vector2 force) const;

  Engine::OnSelf<PanBounds> m_Bounds{this};
  Engine::InChildren<Engine::Camera> m_Camera{this};
  Engine::OnSelf<PanDamper> m_Damper{this};
  Engine::InChildren<Core::Moveable> m_Moveable{this};
  // The force of a target at the very edge.
  float m_Strength = 0.01f;
  // The share of the screen's width, around the middle, in which nothing pulls.
  float m_SafeArea = 0.6f;
  // The way from its anchor over which a target's pull fades in.
  float m_ResponseFade = 1;
  std::vector<Target> m_Targets;
  bool m_IsPulling = false;
};

}  // namespace KippoPlayset::Panning
