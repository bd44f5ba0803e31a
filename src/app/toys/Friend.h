#pragma once

#include "engine/assets/AssetHandle.h"
#include "engine/scene/Lookup.h"
#include "engine/sound/AudioClip.h"
#include "mesh/MeshAnimatorMultiplexer.h"
#include "touch/TouchAreaObserver.h"
#include "utils/motion/BounceScaleBehaviour.h"

namespace KippoApp::Toys {

// Somebody, or something, that answers a touch with a squash, a sound and a trick of its own. The multiplexer
// on its object has two animators: "Idle" loops, and "Hit" is the trick. See templates/friend.yaml.
//
// A trick is never cut short, so that a child who taps and taps still gets to see its end.
class Friend final : public KippoTouch::TouchAreaObserver {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void Answer();

  void OnTouchDown(KippoTouch::TouchArea&, KippoTouch::Touch&) override { Answer(); }
  void OnStart() override;
  void OnFrame() override;

 private:
  KippoMesh::MeshAnimator& Play(std::string_view key, float progress = 0);

  Engine::AssetHandle<Engine::AudioClip> m_Sound;
  float m_Pitch = 1;
  // It was touched when its trick was nearly over.
  bool m_PlaysAgain = false;
  Engine::OnSelf<KippoMesh::MeshAnimatorMultiplexer> m_Pictures{this};
  Engine::OnSelf<KippoUtils::BounceScaleBehaviour> m_Bounce{this};
  // While it is shown.
  Engine::Ref<KippoMesh::MeshAnimator> m_Trick;
};

}  // namespace KippoApp::Toys
