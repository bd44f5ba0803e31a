#pragma once

#include "playset/characters/behaviours/IRigBehaviour.h"
#include "playset/characters/faces/Face.h"

namespace KippoPlayset::Rigs::Behaviours {

// Chooses an expression when it is activated, and takes a face there by way of its transition.
class FaceBehaviour final : public Engine::Component, public virtual IRigBehaviour {
 public:
  // A random one is never the same twice running.
  enum class FaceExpressionMode { Cycle = 0, Random = 1 };

  static void Declare(Engine::ClassBuilder& c);

  // May be null.
  Face* GetFace() const { return m_Face.Get(); }
  // That of this activation. One that is set before it goes before the list.
  FaceExpression* GetExpression() const { return m_Expression.Get(); }
  void SetExpression(FaceExpression* expression) { m_Expression = expression; }

  void Activate() override;
  void Deactivate() override { m_Expression = nullptr; }
  void UpdateBehaviour() override;

 private:
  FaceExpression* GetExpressionFromList();

  Engine::Ref<Face> m_Face;
  FaceExpressionMode m_ExpressionMode = FaceExpressionMode::Cycle;
  // Set it beside a FaceAudioBehaviour, or two voices sound.
  bool m_IgnoreAudio = false;
  std::vector<Engine::AssetHandle<FaceExpression>> m_Expressions;
  Engine::AssetHandle<FaceExpression> m_Expression;
  int m_ExpressionIndex = 0;
  float m_TimeActivated = 0;
};

}  // namespace KippoPlayset::Rigs::Behaviours
