/*
 * Makes the app's spinner from a template and ties its visibility and its percentage to the scene
 * changes. Create hands out an inactive copy; the transition callbacks switch it on when the old
 * scene is out and off before the new one comes in. OnFrame prints what UpdateProgressImpl
 * returns.
 */
#include "project/LoadingSpinner.h"

#include "content/resources/ResourceReference.h"
#include "content/resources/ResourceReferenceLoader.h"
#include "engine/core/Format.h"
#include "engine/core/Log.h"

using namespace Engine;
using KippoCore::Resources::ResourceReference;
using KippoCore::Resources::ResourceReferenceLoader;
using KippoNavigation::SceneController;
using KippoNavigation::SceneTransition;

namespace KippoApp {

// That of content/templates/loading-spinner.yaml.
constexpr char SpinnerTemplateIdentifier[] = "b83dfc0a5ad994b9d9f343a791779993";

LoadingSpinner* LoadingSpinner::Create() {
  AssetHandle<ResourceReference> reference = ResourceReference::Create(SpinnerTemplateIdentifier);
  ResourceReferenceLoader::Request request = ResourceReferenceLoader::Load<SceneObject>(reference.Get());
  if (!request->GetError().empty()) Log::Error(nullptr, "{0}", request->GetError());
  const SceneObject* source = Cast<SceneObject>(request->GetAsset());
  // Without a scene object to copy the caller gets null; a load error, if there was one, has been
  // logged by now.
  if (!source) return nullptr;
  SceneObject& copy = Clone(*source);
  copy.SetName(source->GetName());
  copy.SetActive(false);
  return copy.GetComponent<LoadingSpinner>();
}

Label* LoadingSpinner::GetProgressText() { return m_Text.Get(); }

bool LoadingSpinner::IsProgressTextEnabled() {
  const Label* text = GetProgressText();
  return text && text->IsEnabled();
}

void LoadingSpinner::SetProgressTextEnabled(bool isEnabled) {
  if (Label* text = GetProgressText()) text->SetEnabled(isEnabled);
}

void LoadingSpinner::OnFrame() {
  // Without a callback the label is left alone. A callback that returns 42 gives "42%".
  if (Label* text = UpdateProgressImpl ? GetProgressText() : nullptr)
    text->SetText(Format("{0}%", UpdateProgressImpl()));
}

void LoadingSpinner::OnSceneDidTransitionOut(SceneController* sceneController, SceneTransition* transition) {
  LoadingIndicator::OnSceneDidTransitionOut(sceneController, transition);
  GetSceneObject().SetActive(true);
  // The spinner's own object is switched on first, because the animator may sit on it or below it
  // and is played only when its object is active.
  if (m_Animator && m_Animator->GetSceneObject().IsActive()) m_Animator->Play();
}

void LoadingSpinner::OnSceneWillTransitionIn(SceneController* sceneController, SceneTransition* transition) {
  LoadingIndicator::OnSceneWillTransitionIn(sceneController, transition);
  GetSceneObject().SetActive(false);
}

}  // namespace KippoApp

ENGINE_CLASS(KippoApp::LoadingSpinner)
