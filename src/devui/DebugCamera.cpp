#include "devui/DebugCamera.h"

#include "engine/frame/Clock.h"
#include "engine/gui/Gui.h"

using namespace Engine;

namespace KippoDebug {
namespace {

constexpr float CameraSmoothTime = 0.25f;
// Over the cameras of every scene.
constexpr float CameraDepth = 1000;

}  // namespace

Transform* DebugCamera::GetObjectTransform(const Object* object) {
  if (const auto* component = Cast<Component>(object)) return &component->GetTransform();
  if (const auto* sceneObject = Cast<SceneObject>(object)) return &sceneObject->GetTransform();
  return nullptr;
}

Rect DebugCamera::GetDebugCameraRect(WindowLocation location) {
  constexpr Vector2 Corners[] = {{0, 0}, {0.75f, 0.75f}, {0.75f, 0}, {0, 0.75f}};
  const Vector2 corner = Corners[static_cast<size_t>(location)];
  return {corner.X, corner.Y, 0.25f, 0.25f};
}

void DebugCamera::DrawToggle(Rect rect, const Object* object, std::string_view text, const GuiStyle& style) {
  Transform* transform = GetObjectTransform(object);
  const bool wasOn = transform && transform == GetTarget();
  if (Gui::Toggle(rect, wasOn, text, style) != wasOn) SetTarget(wasOn ? nullptr : transform);
}

void DebugCamera::Follow(SceneObject& parent, WindowLocation location) {
  if (!m_Camera) {
    if (!m_Target) return;
    m_Camera = &SceneObject::Create("DevUI Debug Camera", &parent).AddComponent<Camera>();
    m_Camera->SetDepth(CameraDepth);
    m_Camera->GetTransform().SetPosition(m_Target->GetPosition() + Vector3(0, 0, -1));
  }
  m_Camera->SetEnabled(static_cast<bool>(m_Target));
  if (!m_Target) return;
  m_Camera->SetViewport(GetDebugCameraRect(location));
  Transform& transform = m_Camera->GetTransform();
  transform.SetPosition(Vector3::SmoothTowards(transform.GetPosition(),
                                               m_Target->GetPosition() + Vector3(0, 0, -5), m_Velocity,
                                               CameraSmoothTime, Time::GetFrameStep()));
}

}  // namespace KippoDebug
