#pragma once

#include "playset/characters/faces/Eye.h"

namespace KippoPlayset::Rigs {

// Shows one expression at a time on the FaceParts on its object and below. They and the eyes are collected at
// first use, so keep the socket that carries other characters elsewhere.
class Face final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  FaceExpression* GetExpression() const { return m_Expression.Get(); }
  // Plays one of its voices too. Nothing happens for the one that is shown; null is a warning.
  void ApplyExpression(FaceExpression* expression, bool skipAudio);

  // The blink between two expressions, which fills the second half of a change; and the seconds of a change.
  FaceExpression* GetTransition() const { return m_Transition.Get(); }
  float GetTransitionDuration() const { return m_TransitionDuration; }

  Engine::Vector2 GetPosition() const;
  const Engine::AllInChildren<Eye>& GetEyes() const { return m_Eyes; }

 private:
  Engine::AssetHandle<FaceExpression> m_Expression, m_Transition;
  float m_TransitionDuration = 0.15f;
  Engine::AllInChildren<Eye> m_Eyes{this};
  Engine::AllInChildren<FacePart> m_Parts{this};
};

}  // namespace KippoPlayset::Rigs
