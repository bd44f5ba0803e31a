/*
 * Fades a veil in front of the scenes and the old scene's sounds along with it. An Out transition
 * runs from clear to covered and an In transition from covered to clear; both use a camera and a
 * veil made on first use. When the old scene is out, its content is hidden and its sounds end.
 * When the new one comes in, the Out veil is switched off and the In veil, already opaque, takes
 * over until its own Run.
 */
#include "navigation/FadeTransition.h"

#include <algorithm>
#include <utility>

#include "audio/AudioManager.h"
#include "content/resources/ResourceReference.h"
#include "content/resources/ResourceReferenceLoader.h"
#include "engine/core/Log.h"
#include "engine/scene/Transform.h"
#include "navigation/SceneController.h"

using namespace Engine;
using KippoAudio::AudioManager;
using KippoCore::Resources::ResourceReference;
using KippoCore::Resources::ResourceReferenceLoader;

namespace KippoNavigation {

void FadeTransition::Declare(ClassBuilder& c) {
  SceneTransition::Declare(c);
  c.Field("Material", &FadeTransition::m_Material);
}

// That of content/Resources/Transitions/Fade.yaml.
constexpr char FadeTemplateIdentifier[] = "e351f7bdd660e4972aca465aecbb0b37";

FadeTransition* FadeTransition::Create() {
  AssetHandle<ResourceReference> reference = ResourceReference::Create(FadeTemplateIdentifier);
  ResourceReferenceLoader::Request request = ResourceReferenceLoader::Load<SceneObject>(reference.Get());
  // The error is only logged; without a source the caller gets null.
  if (!request->GetError().empty()) Log::Error(nullptr, "{0}", request->GetError());
  const SceneObject* source = Cast<SceneObject>(request->GetAsset());
  return source ? Clone(*source).GetComponent<FadeTransition>() : nullptr;
}

Camera& FadeTransition::GetCamera() {
  if (!m_Camera) {
    SceneObject& object = SceneObject::Create("Camera", &GetSceneObject());
    // Far behind the cameras of scenes, so that one whose mask forgot the layer does not see the veil.
    object.GetTransform().SetLocalPosition({0, 0, -10000});
    m_Camera = &object.AddComponent<Camera>();
    // The colour already drawn must stay, or the scene would not show through a half-clear veil.
    m_Camera->SetClear(CameraClear::DepthOnly);
    m_Camera->SetLayerMask(LayerMask::Of(GetLayer()));
    m_Camera->SetDepth(static_cast<float>(GetCameraDepth()));
    // The thin slice from 1 to 2 is enough, as GetVeil puts the veil at the near distance.
    m_Camera->SetNear(1);
    m_Camera->SetFar(2);
    m_Camera->SetSize(1);
  }
  return *m_Camera;
}

FadeTransitionVeil& FadeTransition::GetVeil() {
  if (!m_Veil) {
    const Camera& camera = GetCamera();
    // The mesh reaches one unit to each side of its centre. With size 1, an aspect of 1.78 gives a
    // scale of 2 and an aspect of 2.4 gives 2.4, so wide screens are covered too.
    float scale = std::max(2.0f, camera.GetAspect()) * camera.GetSize();
    SceneObject& object = SceneObject::Create("Fade", &GetSceneObject());
    object.SetLayer(GetLayer());
    object.GetTransform().SetPosition(camera.GetTransform().GetPosition() + Vector3(0, 0, camera.GetNear()));
    object.GetTransform().SetLocalScale({scale, scale, scale});
    m_Veil = &object.AddComponent<FadeTransitionVeil>();
    m_Veil->SetDuration(GetDuration());
    // The material must be in place before SetFrom, which writes the opacity into the veil's own
    // copy.
    m_Veil->GetRenderer().SetMaterial(m_Material);
    bool isIn = GetDirection() == Directions::In;
    m_Veil->SetFrom(isIn ? 1 : 0);
    m_Veil->SetTo(isIn ? 0 : 1);
  }
  return *m_Veil;
}

FrameTask FadeTransition::Run() {
  GetSceneObject().SetActive(true);
  // Only the Out transition takes sounds away; during In they belong to the new scene.
  m_IsFadingSounds = GetDirection() == Directions::Out;
  co_await StartTask(GetVeil().Run());
}

void FadeTransition::OnLateFrame() {
  AudioManager* audio = m_IsFadingSounds ? AudioManager::GetInstance() : nullptr;
  // At a veil opacity of 0.25 the scene's sounds are at 0.75.
  if (audio) audio->FadeScene(1 - GetVeil().GetAlpha());
}

// From here on there are only sounds of the new scene, or of what is shown until it comes.
void FadeTransition::EndSounds() {
  // Both the end of the old scene and OnDisable lead here; clearing the flag lets only the first
  // of them end the sounds.
  AudioManager* audio = std::exchange(m_IsFadingSounds, false) ? AudioManager::GetInstance() : nullptr;
  if (audio) audio->EndScene();
}

void FadeTransition::OnSceneDidTransitionOut(SceneController* sceneController, SceneTransition*) {
  // The opaque In veil is switched on before the old content goes, so that the screen stays
  // covered.
  if (GetDirection() == Directions::In) GetSceneObject().SetActive(true);
  if (sceneController) sceneController->GetContent().SetActive(false);
  EndSounds();
}

void FadeTransition::OnSceneWillTransitionIn(SceneController* sceneController, SceneTransition*) {
  if (GetDirection() == Directions::Out) GetSceneObject().SetActive(false);
  if (sceneController) sceneController->GetContent().SetActive(true);
}

}  // namespace KippoNavigation

ENGINE_CLASS(KippoNavigation::FadeTransition)
