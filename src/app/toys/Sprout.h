#pragma once

#include "engine/assets/AssetHandle.h"
#include "engine/core/Curve.h"
#include "engine/scene/Component.h"
#include "engine/sound/AudioClip.h"

namespace KippoApp::Toys {

// The life of what the Sower brings forth. Each time its object is switched on, it sounds the note of its
// place, grows, sways and perhaps rises. A SimplePooledObject beside it ends that life.
class Sprout final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void OnEnable() override;
  // Late, because a pool switches its objects on before it puts them in their place.
  void OnLateFrame() override;

 private:
  // A C.
  Engine::AssetHandle<Engine::AudioClip> m_Sound;
  // By its age in seconds: its size, and how fast it rises, in metres a second.
  Engine::Curve m_Size, m_Rise;
  // Degrees to either side.
  float m_Sway = 0;

  float m_Age = 0;
  // No two are quite alike.
  float m_OwnSize = 1, m_OwnPace = 1;
};

}  // namespace KippoApp::Toys
