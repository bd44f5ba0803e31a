/*
 * Plays the flash as a single task, which OnStart begins. Run makes the material, covers the
 * camera's view with a quad that uses it, and then changes only the colour of that material: black
 * if wanted, white, and a fade to nothing. SetState marks each phase as it begins. At the end the
 * object is destroyed and the callback called.
 */
#include "photo/PhotoFlashBase.h"

#include <bit>

#include "engine/assets/AssetStore.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/Quad.h"
#include "engine/drawing/ShaderSource.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Transform.h"
#include "utils/math/Easing.h"

using namespace Engine;

namespace KippoPhoto {
namespace {

constexpr float FadeSeconds = 0.5f;

const ShaderSource s_Shader("Kippo/Transparent Color", "vec4 GetColor() { return MeshColor; }");

}  // namespace

// The object is a child of the camera, so the flash follows its moves and turns and keeps its
// distance.
SceneObject& PhotoFlashBase::CreateObject(Camera& camera, float distance) {
  SceneObject& object = SceneObject::Create("PhotoFlash", &camera.GetSceneObject());
  object.GetTransform().SetLocalPosition({0, 0, distance});
  return object;
}

Camera* PhotoFlashBase::GetCamera() {
  if (!m_Camera) m_Camera = Camera::GetMain();
  return m_Camera.Get();
}

void PhotoFlashBase::SetCamera(Camera* camera) { m_Camera = camera; }

void PhotoFlashBase::OnStart() { StartTask(Run()); }

void PhotoFlashBase::OnDisable() {
  // Its task has ended, and the white would stay for good.
  if (!GetSceneObject().IsActive()) Destroy(&GetSceneObject());
}

void PhotoFlashBase::OnDestroy() { Destroy(m_Material.Get()); }

Material& PhotoFlashBase::CreateMaterial() {
  auto& material = AssetStore::Get().Create<Material>("PhotoFlash");
  material.SetShader(s_Shader.GetName());
  return material;
}

// The layer is the position of the lowest bit set in the camera's mask: binary 1100 gives layer 2.
void PhotoFlashBase::CoverView(const Camera& camera) {
  SceneObject& quad = SceneObject::Create("Quad", &GetSceneObject());
  // On the first layer that the camera shows.
  quad.SetLayer(std::countr_zero(camera.GetLayerMask().Value));
  float z = GetTransform().GetLocalPosition().Z;
  // Runs from one corner of the view to the opposite one, at the distance of the flash. In this
  // object's own axes its X and Y are the width and height to cover.
  Vector3 diagonal =
      GetTransform().VectorFromScene(camera.ViewportToScene({1, 1, z}) - camera.ViewportToScene({0, 0, z}));
  quad.GetTransform().SetLocalScale({diagonal.XY(), 1});
  auto& renderer = quad.AddComponent<MeshRenderer>();
  renderer.SetMesh(&GetQuad());
  renderer.SetMaterial(m_Material);
}

FrameTask PhotoFlashBase::Run() {
  m_Material = &CreateMaterial();
  if (const Camera* camera = GetCamera()) CoverView(*camera);
  // PhotoFlash passes 0 here and so goes to white without waiting a frame.
  if (m_BlackSeconds > 0) {
    SetState(PhotoFlashState::Black);
    m_Material->SetColor({0, 0, 0, 1});
    co_await Seconds(m_BlackSeconds);
  }

  SetState(PhotoFlashState::White);
  m_Material->SetColor({1, 1, 1, 1});
  co_await Seconds(m_WhiteSeconds);

  SetState(PhotoFlashState::Fade);
  // The share given to the easing starts at 0 and stays below 1: after 0.25 of the 0.5 seconds it
  // is 0.5. The step is real frame time, so a low frame rate means fewer steps, not a slower fade.
  for (float elapsed = 0; elapsed < FadeSeconds; elapsed += Time::GetFrameStep()) {
    m_Material->SetColor({1, 1, 1, KippoEasing::Cubic::EaseIn(1, 0, elapsed / FadeSeconds)});
    co_await NextFrame();
  }

  SetState(PhotoFlashState::Complete);
  // First, so that it goes whatever the callback does.
  Destroy(&GetSceneObject());
  GetOnComplete()();
}

}  // namespace KippoPhoto
