#pragma once

#include "playset/core/detaching/Detacher.h"

namespace KippoPlayset::Sockets {

// Lets a finger take a piece out of its socket by pulling it some way, as one plucks a fruit. Until then the
// finger may drive what the socket is on.
class DetachOnPluck final : public Detacher {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Of any piece in the socket. A piece that was plucked is released elsewhere.
  Engine::Event<Core::Grabbable&, KippoTouch::Touch&> OnGrab, OnRelease;
  // It has plucked the piece, which is in its next socket already.
  Socket::PieceEvent OnDetach;

 private:
  void OnPieceGrabbed(ISocketable& piece, Core::Grabbable& grabbable, KippoTouch::Touch& touch) override;
  void OnPieceReleased(ISocketable&, Core::Grabbable& grabbable, KippoTouch::Touch& touch) override {
    OnRelease.Raise(grabbable, touch);
  }
  Engine::FrameTask DetachWhenPulled(Engine::Ref<ISocketable> piece, Engine::Ref<Core::Grabbable> grabbable,
                                     KippoTouch::TouchRef touch);
  bool IsFarEnough(Engine::Vector2 pull) const;

  // If set, only the pull along one line counts, either way: Direction degrees from the x axis of the
  // CoordinateSpace, or else of the scene.
  bool m_IsDirectional = false;
  float m_Direction = 0;
  Engine::Ref<Engine::Transform> m_CoordinateSpace;
  float m_Distance = 0.5f;
};

}  // namespace KippoPlayset::Sockets
