#include "photo/PhotoFlash.h"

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

constexpr float WhiteSeconds = 0.05f, FadeSeconds = 0.5f;

const ShaderSource s_Shader("Kippo/Transparent Color", "vec4 GetColor() { return MeshColor; }");

}  // namespace

PhotoFlash& PhotoFlash::Create(Camera& camera, float camZ, Callback<void()> completeCallback) {
  SceneObject& object = SceneObject::Create("PhotoFlash", &camera.GetSceneObject());
  object.GetTransform().SetLocalPosition({0, 0, camZ});
  auto& flash = object.AddComponent<PhotoFlash>();
  flash.SetCamera(&camera);
  flash.SetOnComplete(std::move(completeCallback));
  return flash;
}

Camera* PhotoFlash::GetCamera() {
  if (!m_Camera) m_Camera = Camera::GetMain();
  return m_Camera.Get();
}

void PhotoFlash::SetCamera(Camera* camera) { m_Camera = camera; }

void PhotoFlash::OnStart() { StartTask(Run()); }

void PhotoFlash::OnDisable() {
  // Its task has ended, and the white would stay for good.
  if (!GetSceneObject().IsActive()) Destroy(&GetSceneObject());
}

void PhotoFlash::OnDestroy() { Destroy(m_Material.Get()); }

Material& PhotoFlash::CreateMaterial() {
  auto& material = AssetStore::Get().Create<Material>("PhotoFlash");
  material.SetShader(s_Shader.GetName());
  return material;
}

void PhotoFlash::CoverView(const Camera& camera) {
  SceneObject& quad = SceneObject::Create("Quad", &GetSceneObject());
  // On the first layer that the camera shows.
  quad.SetLayer(std::countr_zero(camera.GetLayerMask().Value));
  Vector3 diagonal =
      GetTransform().VectorFromScene(camera.ViewportToScene({1, 1, 0}) - camera.ViewportToScene({0, 0, 0}));
  quad.GetTransform().SetLocalScale({diagonal.XY(), 1});
  auto& renderer = quad.AddComponent<MeshRenderer>();
  renderer.SetMesh(&GetQuad());
  renderer.SetMaterial(m_Material);
}

FrameTask PhotoFlash::Run() {
  m_Material = &CreateMaterial();
  if (const Camera* camera = GetCamera()) CoverView(*camera);
  SetState(PhotoFlashState::White);
  m_Material->SetColor({1, 1, 1, 1});
  co_await Seconds(WhiteSeconds);

  SetState(PhotoFlashState::Fade);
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

ENGINE_CLASS(KippoPhoto::PhotoFlash)
