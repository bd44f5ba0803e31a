#pragma once

#include "engine/assets/AssetHandle.h"
#include "engine/scene/Lookup.h"
#include "engine/sound/AudioClip.h"
#include "mesh/MeshAnimatorMultiplexer.h"
#include "touch/TouchArea.h"
#include "touch/TouchAreaObserver.h"

namespace KippoApp::Toys {

// Bursts into confetti when it is touched, and is whole again each time its object is switched on. The
// multiplexer on its object has the animators "Whole" and "Burst".
class Balloon final : public KippoTouch::TouchAreaObserver {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void OnEnable() override;
  void OnTouchDown(KippoTouch::TouchArea& touchArea, KippoTouch::Touch&) override;

 private:
  void Play(std::string_view key);

  Engine::AssetHandle<Engine::AudioClip> m_Sound;
  Engine::OnSelf<KippoTouch::TouchArea> m_TouchArea{this};
  Engine::OnSelf<KippoMesh::MeshAnimatorMultiplexer> m_Pictures{this};
};

}  // namespace KippoApp::Toys
