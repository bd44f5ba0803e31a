/*
 * Shows a photo on two quads, a paper and a picture, and moves both through the transform of their
 * parent. OnCreate has to come before Show, as it notes the place and scale at which the flight
 * ends. Show makes the sheets on its first call, fits them to the photo and starts the flight
 * anew.
 */
#include "demo/painting/PhotoPrint.h"

#include "engine/drawing/Quad.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Transform.h"
#include "utils/math/Easing.h"

using namespace Engine;

namespace Demo {
namespace {

constexpr float Border = 0.035f, Enlargement = 3.5f;
constexpr float LookSeconds = 1.2f, MoveSeconds = 0.5f;

}  // namespace

void PhotoPrint::OnCreate() {
  m_Position = GetTransform().GetLocalPosition();
  m_Scale = GetTransform().GetLocalScale();
}

MeshRenderer& PhotoPrint::AddSheet(const char* name) {
  auto& sheet = SceneObject::Create(name, &GetSceneObject()).AddComponent<MeshRenderer>();
  sheet.SetMesh(&GetQuad());
  return sheet;
}

void PhotoPrint::Show(Texture& photo) {
  if (!m_Picture) {
    m_Paper = &AddSheet("Paper");
    m_Picture = &AddSheet("Picture");
    m_Picture->GetOwnMaterial().SetShader("Textured");
  }
  Destroy(m_Photo.Get());
  m_Photo = &photo;
  m_Picture->GetOverrides().SetTexture("Texture", &photo);
  float height = static_cast<float>(photo.GetHeight()) / static_cast<float>(photo.GetWidth());
  // The width stays 1: a photo of 1000 by 750 becomes 0.75 high, on a paper of 1.07 by 0.82.
  m_Picture->GetTransform().SetLocalScale({1, height, 1});
  m_Paper->GetTransform().SetLocalScale({1 + 2 * Border, height + 2 * Border, 1});
  StopAllTasks();
  StartTask(GoToPosition());
}

FrameTask PhotoPrint::GoToPosition() {
  const Vector3 middle(0, 0, m_Position.Z), large = m_Scale * Enlargement;
  // Time starts below zero, so the clamp keeps the print large for 1.2 seconds before it moves.
  for (float time = -LookSeconds, way = 0; way < 1; time += Time::GetFrameStep()) {
    way = Clamp01(time / MoveSeconds);
    GetTransform().SetLocalPosition(KippoEasing::Cubic::EaseInOut(middle, m_Position, way));
    GetTransform().SetLocalScale(KippoEasing::Cubic::EaseInOut(large, m_Scale, way));
    co_await NextFrame();
  }
}

}  // namespace Demo

ENGINE_CLASS(Demo::PhotoPrint)
