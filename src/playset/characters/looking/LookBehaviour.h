#pragma once

#include "playset/characters/behaviours/ILookBehaviour.h"
#include "playset/characters/faces/FaceBehaviour.h"
#include "playset/core/rotation/RotationSpring.h"
#include "playset/core/sockets/Socket.h"

namespace KippoPlayset::Rigs::Behaviours {

// Turns head and pupils to a target, and chooses the expression of the FaceBehaviour on its object, which
// must come after it in a compound. Without a target it looks straight ahead.
class LookBehaviour final : public Engine::Component, public virtual ILookBehaviour {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Looking::ILookTarget* GetTarget() const override { return m_Target.Get(); }
  void SetTarget(Looking::ILookTarget* target) override;

  void Activate() override { UpdateFaceExpression(); }
  void Deactivate() override;
  void UpdateBehaviour() override;

 private:
  void UpdateFaceExpression();
  // Towards the target, at most of length 1.
  Engine::Vector2 CalculateLookVector(const Face& face) const;
  float CalculateTargetHeadAngle(Engine::Vector2 lookVector) const;
  void UpdateHeadAngle(Engine::Vector2 lookVector);

  // For food, and for all else.
  Engine::AssetHandle<FaceExpression> m_HungryExpression, m_LookingExpression;
  Engine::Ref<Core::RotationSpring> m_HeadSpring;
  // Each piece on it halves the tilt.
  Engine::Ref<Sockets::Socket> m_HeadSocket;
  // In degrees, reached for a far target on a diagonal.
  float m_HeadAngleLimit = 0;
  // The share of the way that a step goes.
  float m_HeadAngleResponse = 0.2f;
  // From here on a target is far.
  float m_MaxLookDistance = 0;
  Engine::Ref<Looking::ILookTarget> m_Target;
  Engine::OnSelf<FaceBehaviour> m_FaceBehaviour{this};
};

}  // namespace KippoPlayset::Rigs::Behaviours
