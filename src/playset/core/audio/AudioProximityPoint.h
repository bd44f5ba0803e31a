#pragma once

#include "playset/core/audio/IAudioProximityPoint.h"

namespace KippoPlayset::Audio {

// The values of an IAudioProximityPoint, as a mixin: a component that derives from it is such a point.
class AudioProximityPoint : public virtual IAudioProximityPoint {
 public:
  static bool IsValid(const IAudioProximityPoint* point) { return point && point->GetMoveable(); }

  Core::Moveable* GetMoveable() const override { return m_Moveable.Get(); }
  float GetAudioRolloffDistance() const override { return m_AudioRolloffDistance; }
  float GetVolume() const override { return m_Volume; }
  void SetVolume(float volume) override { m_Volume = Engine::Clamp01(volume); }
  const Engine::Curve& GetRolloffCurve() const override { return m_RolloffCurve; }

 protected:
  // For the Declare of the component T, in a file that includes engine/core/Fields.h.
  template <class T>
  static void DeclarePoint(Engine::ClassBuilder& c) {
    c.Field<T, Engine::Ref<Core::Moveable>>("Moveable", &AudioProximityPoint::m_Moveable);
    c.Field<T, float>("AudioRolloffDistance", &AudioProximityPoint::m_AudioRolloffDistance);
    c.Field<T, Engine::Curve>("RolloffCurve", &AudioProximityPoint::m_RolloffCurve);
    c.Field<T, float>("Volume", &AudioProximityPoint::m_Volume);
  }

  Engine::Ref<Core::Moveable> m_Moveable;
  float m_AudioRolloffDistance = 12;
  Engine::Curve m_RolloffCurve = Engine::Curve::EaseInOut(0, 1, 1, 0);
  float m_Volume = 1;
};

}  // namespace KippoPlayset::Audio
