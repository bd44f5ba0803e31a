#pragma once

#include "playset/core/spots/ISpotDriver.h"
#include "playsets/glimmet/bumpercars/BumperCar.h"

namespace Glimmet::Spots::BumperCars {

// Two cars on one rail that push each other apart. Both engines run while either has a rider. A bump sounds
// as hard as it is; a harder one makes the riders pull faces, and the hardest brings sparks and sirens.
class BumperCarsDriver final : public Engine::Component, public virtual KippoPlayset::Spots::ISpotDriver {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void OnEnable() override;
  void UpdateDriver() override;

 private:
  void UpdateEngines();
  float GetOverlap() const;
  // Bumps if that begins a contact.
  void Touch(float overlap);
  void CheckCollision();
  // Two fingers press the cars together: they rest against each other, between the fingers.
  void HoldApart();
  void Bump();
  Engine::FrameTask RunSirens();
  void ShowSirens(bool isOn) const;

  // Without both it does nothing.
  Engine::Ref<BumperCar> m_LeftBumperCar, m_RightBumperCar;
  // Between their middles when they touch.
  float m_CollisionDistance = 0;
  float m_FaceReactionProbability = 0.3f;
  std::vector<Engine::Ref<Engine::SceneObject>> m_Sirens;
  float m_SirenDuration = 1;
  Engine::Ref<Engine::SceneObject> m_LowBumpAudio, m_MediumBumpAudio, m_HighBumpAudio;
  // Of the speed between them: a bump is low below the first, and high from the second on.
  float m_LowVelocityThreshold = 0, m_MediumVelocityThreshold = 0;

  bool m_IsColliding = false, m_IsEngineEnabled = false;
};

}  // namespace Glimmet::Spots::BumperCars
