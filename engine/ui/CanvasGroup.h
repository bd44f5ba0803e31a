#pragma once

#include "engine/scene/Component.h"

namespace Engine {

// Fades all graphics on its object and below it, and can keep the buttons there from answering. Groups inside
// each other both count; one that is switched off does not.
class CanvasGroup final : public Component {
 public:
  static void Declare(ClassBuilder& c);
  // What all groups on the object and above it come to.
  static float GetAlphaOf(const SceneObject& object);
  static bool IsInteractable(const SceneObject& object);

  // From 0 to 1. Each graphic fades by itself, so those behind show through. They take presses even at 0.
  float GetAlpha() const { return m_Alpha; }
  void SetAlpha(float alpha) { m_Alpha = alpha; }
  // While it is not, presses on its buttons do nothing, and do not reach what lies behind them either.
  bool IsInteractable() const { return m_IsInteractable; }
  void SetInteractable(bool isInteractable) { m_IsInteractable = isInteractable; }

 private:
  // The nearest one that is switched on, from the object up.
  static const CanvasGroup* Find(const SceneObject* object);
  const CanvasGroup* GetOuter() const { return Find(GetSceneObject().GetParent()); }

  float m_Alpha = 1;
  bool m_IsInteractable = true;
};

}  // namespace Engine
