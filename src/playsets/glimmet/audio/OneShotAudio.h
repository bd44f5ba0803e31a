#pragma once

#include "playset/core/motion/Moveable.h"
#include "playsets/glimmet/effects/ForceUtil.h"

namespace Glimmet::Audio {

// Base of the single sounds. With a moveable they are softer the farther that is from an x of the scene,
// mostly the middle of the view. They obey the AudioGate.
class OneShot : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void PlayAudio();

 private:
  Engine::Ref<Engine::SceneObject> m_Audio;
  Engine::Ref<KippoPlayset::Core::Moveable> m_Moveable;
  // See AudioUtil::GetRolloff.
  float m_RolloffDistance = 5;
  Engine::Vector2 m_RolloffOrigin;
};

// Plays when it is asked to. With PlayOnEnable also at each enabling but the first.
class OneShotAudio final : public OneShot {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Disabling arms it.
  bool IsArmed() const { return m_IsArmed; }
  void SetArmed(bool isArmed) { m_IsArmed = isArmed; }
  // Plays if it is armed, and disarms it.
  void PlayOnEnable();

  void OnEnable() override;
  void OnDisable() override { m_IsArmed = true; }

 private:
  bool m_PlayOnEnable = false;
  bool m_IsArmed = false;
};

// A sink that plays for any force, or only for those that have a part in its direction.
class AudioOnForce final : public OneShot, public virtual KippoPlayset::Core::IForceable {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void ApplyForce(Engine::Vector2 force) override;

 private:
  Effects::ForceUtil::ForceDirection m_Direction = Effects::ForceUtil::ForceDirection::Up;
  bool m_IgnoreDirection = true;
};

}  // namespace Glimmet::Audio
