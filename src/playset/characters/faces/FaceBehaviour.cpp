/*
 * Runs a change of expression over time. Activate keeps an expression set beforehand or takes one
 * from the list, and notes the time; UpdateBehaviour compares the time since then with the face's
 * transition duration. Deactivate clears the choice, so the next activation makes a new one.
 */
#include "playset/characters/faces/FaceBehaviour.h"

#include "engine/core/Fields.h"
#include "engine/core/Random.h"
#include "engine/frame/Clock.h"

using namespace Engine;

template <>
struct Engine::EnumNames<KippoPlayset::Rigs::Behaviours::FaceBehaviour::FaceExpressionMode> {
  using Mode = KippoPlayset::Rigs::Behaviours::FaceBehaviour::FaceExpressionMode;
  static constexpr std::pair<std::string_view, Mode> Values[] = {{"Cycle", Mode::Cycle},
                                                                 {"Random", Mode::Random}};
};

namespace KippoPlayset::Rigs::Behaviours {

void FaceBehaviour::Declare(ClassBuilder& c) {
  c.Field("Face", &FaceBehaviour::m_Face);
  c.Field("ExpressionMode", &FaceBehaviour::m_ExpressionMode);
  c.Field("IgnoreAudio", &FaceBehaviour::m_IgnoreAudio);
  c.Field("Expressions", &FaceBehaviour::m_Expressions);
}

void FaceBehaviour::Activate() {
  if (!m_Face) return;
  if (!m_Expression) m_Expression = GetExpressionFromList();
  m_TimeActivated = Time::GetPhysicsTime();
}

FaceExpression* FaceBehaviour::GetExpressionFromList() {
  int count = int(m_Expressions.size());
  if (count == 0) return nullptr;
  bool isRandom = m_ExpressionMode == FaceExpressionMode::Random;
  int before = m_ExpressionIndex;
  // Cycle returns the entry at the old index and stores the next. Random steps 1 to count - 1
  // ahead: with 4 entries, index 2 leads to 3, 0 or 1.
  m_ExpressionIndex = (before + (isRandom ? Random::Range(1, count) : 1)) % count;
  return m_Expressions[size_t(isRandom ? m_ExpressionIndex : before)].Get();
}

void FaceBehaviour::UpdateBehaviour() {
  if (!m_Expression || !m_Face) return;
  float elapsed = Time::GetPhysicsTime() - m_TimeActivated, duration = m_Face->GetTransitionDuration();
  // With a duration of 0.15 the old face stays until 0.075, the transition shows until 0.15, then
  // the expression. A duration of 0 skips the transition.
  if (elapsed > duration || duration <= 0)
    m_Face->ApplyExpression(GetExpression(), m_IgnoreAudio);
  else if (elapsed > duration / 2)
    m_Face->ApplyExpression(m_Face->GetTransition(), m_IgnoreAudio);
}

}  // namespace KippoPlayset::Rigs::Behaviours

ENGINE_CLASS(KippoPlayset::Rigs::Behaviours::FaceBehaviour)
