#pragma once

#include "playset/core/parallax/ParallaxTransform.h"
#include "playset/scene/panning/PanDragger.h"
#include "playset/scene/panning/PanLimiter.h"

namespace KippoPlayset::Panning {

// Pans a scene that is wider than the screen. The camera never moves: the pan moveable, with all of the scene
// below it, moves sideways under the camera, at a velocity that lasts from frame to frame.
//
//   Components:
//     KippoPlayset.Panning.PanController: {}
//     KippoPlayset.Panning.PanTargetTracker: {}
//     KippoPlayset.Panning.PanDamper: {}
//     KippoPlayset.Panning.PanDragger: {TargetTracker: .}
//     KippoPlayset.Panning.PanLimiter: {Grabbable: .}
//     KippoPlayset.Panning.PanBounds: {MarginLeft: -20, MarginRight: 20}
//     KippoPlayset.Panning.PanGrabber: {}
//     KippoPlayset.Core.Grabbable: {}
//   Children: the camera, then the pan moveable at y = 0, with Moveable, ParallaxTransform and
//   ParallaxProjector
class PanController final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  PanTargetTracker* GetTracker() const { return &*m_Tracker; }
  PanDamper* GetDamper() const { return &*m_Damper; }
  PanDragger* GetDragger() const { return &*m_Dragger; }
  Core::Moveable* GetMoveable() const { return m_Dragger->GetMoveable(); }
  // That of the pan moveable.
  Parallax::ParallaxTransform& GetParallaxTransform() const;

  // One step, once a frame: tracking, damping, drag, limits, then the move.
  void UpdatePan();

 private:
  void ApplyPan(Core::Moveable& moveable, Parallax::ParallaxTransform& parallax) const;

  Engine::OnSelf<PanDamper> m_Damper{this};
  Engine::OnSelf<PanDragger> m_Dragger{this};
  Engine::OnSelf<PanLimiter> m_Limiter{this};
  Engine::OnSelf<PanTargetTracker> m_Tracker{this};
};

}  // namespace KippoPlayset::Panning
