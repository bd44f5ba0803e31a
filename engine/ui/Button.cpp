#include "engine/ui/Button.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Fields.h"
#include "engine/drawing/Camera.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Transform.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Graphic.h"

namespace Engine {

void Button::Declare(ClassBuilder& c) { c.Field("PressedScale", &Button::m_PressedScale); }

bool Button::IsInteractable() const {
  return IsActiveAndEnabled() && CanvasGroup::IsInteractable(GetSceneObject());
}

void Button::Press(int finger) {
  m_Finger = finger;
  m_IsInside = true;
  // A push, so that the shortest tap is seen as well.
  m_PressSpeed = 20;
}

void Button::Move(int finger, Vector2 point) {
  if (m_Finger == finger) m_IsInside = IsNear(point);
}

void Button::Release(int finger, Vector2 point) {
  if (m_Finger != finger) return;
  m_Finger.reset();
  if (IsInteractable() && IsNear(point)) OnClick.Raise();
}

void Button::Cancel(int finger) {
  if (m_Finger == finger) m_Finger.reset();
}

Vector3 Button::WithoutPress(Vector3 point) const {
  const Transform& transform = GetTransform();
  return transform.PointToScene(transform.PointFromScene(point) * LerpUnclamped(1, m_PressedScale, m_Press));
}

// Small fingers slip, so the button reaches further for a finger that is already on it.
bool Button::IsNear(Vector2 point) const {
  const Canvas* canvas = Canvas::Find(GetSceneObject());
  if (!canvas) return false;
  Vector3 scenePoint = WithoutPress(canvas->GetCamera().ScreenToScene({point, canvas->GetDistance()}));
  return GetSceneObject().VisitComponentsInChildren<Graphic>(false, [&](const Graphic& graphic) {
    return graphic.IsEnabled() && graphic.IsTouchTarget() && graphic.Contains(scenePoint, 0.25f);
  });
}

void Button::OnFrame() {
  float target = IsPressed() ? 1 : 0;
  if (m_Press == target && m_PressSpeed == 0) return;
  // A spring that overshoots once. Short steps keep it stable at any frame rate.
  constexpr float stiffness = 900, damping = 30, step = 1 / 240.0f;
  for (float time = std::min(Time::GetFrameStep(), 0.1f); time > 0; time -= step) {
    float passed = std::min(time, step);
    m_PressSpeed += ((target - m_Press) * stiffness - m_PressSpeed * damping) * passed;
    m_Press += m_PressSpeed * passed;
  }
  bool isAtRest = std::fabs(m_Press - target) < 0.002f && std::fabs(m_PressSpeed) < 0.05f;
  if (isAtRest) m_PressSpeed = 0;
  ShowPress(isAtRest ? target : m_Press);
}

// Others may scale the button as well: what they set meanwhile becomes its own scale.
void Button::ShowPress(float amount) {
  Transform& transform = GetTransform();
  if (transform.GetLocalScale() != m_ShownScale) m_OwnScale = transform.GetLocalScale();
  m_Press = amount;
  float factor = LerpUnclamped(1, m_PressedScale, amount);
  m_ShownScale = {m_OwnScale.X * factor, m_OwnScale.Y * factor, m_OwnScale.Z};
  if (amount == 0) m_ShownScale = m_OwnScale;
  transform.SetLocalScale(m_ShownScale);
}

void Button::OnDisable() {
  m_Finger.reset();
  m_PressSpeed = 0;
  if (m_Press != 0) ShowPress(0);
}

}  // namespace Engine

ENGINE_CLASS(Engine::Button)
