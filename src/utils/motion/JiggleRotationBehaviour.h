#pragma once

#include "engine/scene/Component.h"

namespace KippoUtils {

// Wiggles its object on Trigger, a few times to and fro, and leaves it as it was turned before.
class JiggleRotationBehaviour final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Does nothing while it wiggles.
  void Trigger();
  // Switching it off stops it as well.
  void Stop();
  bool IsJiggling() const { return m_IsJiggling; }

  // Of the whole wiggle, in seconds.
  float GetDuration() const { return m_Duration; }
  // How far it turns to either side, in degrees.
  float GetSwingAngle() const { return m_SwingAngle; }
  // How often it swings out.
  int GetOscillations() const { return m_Oscillations; }
  // The turn of the object in the picture, in degrees.
  float GetRotation() const;
  void SetRotation(float degrees);

  void OnDisable() override { Stop(); }

 private:
  Engine::FrameTask Jiggle();

  float m_Duration = 0.75f;
  float m_SwingAngle = 5;
  int m_Oscillations = 6;
  bool m_IsJiggling = false;
  float m_JiggleStartRotation = 0;
};

}  // namespace KippoUtils
