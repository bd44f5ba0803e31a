#pragma once

#include "engine/scene/Lookup.h"
#include "mesh/MeshAnimatorMultiplexer.h"
#include "touch/TouchAreaObserver.h"

namespace Demo {

// Plays its picture "Hit" when it is touched. It needs a touch area and a multiplexer on its own object.
class Figure final : public KippoTouch::TouchAreaObserver {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void OnTouchDown(KippoTouch::TouchArea& touchArea, KippoTouch::Touch& touch) override;
  void OnStart() override;

 private:
  void Play(std::string_view key);
  void OnHitStopped(KippoMesh::MeshAnimator&) { Play("Idle"); }

  Engine::OnSelf<KippoMesh::MeshAnimatorMultiplexer> m_Pictures{this};
  // Otherwise it stays as the hit leaves it.
  bool m_ReturnsToIdle = true;
};

}  // namespace Demo
