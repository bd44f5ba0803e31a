#include "depth/LayerRootHelper.h"

#include "depth/Layer.h"
#include "engine/core/Fields.h"
#include "navigation/SceneNavigator.h"

using namespace Engine;
using KippoNavigation::SceneController;
using KippoNavigation::SceneNavigator;
using KippoNavigation::SceneTransition;

namespace KippoUtils::Depth {

void LayerRootHelper::Declare(ClassBuilder& c) { c.Field("RootLayers", &LayerRootHelper::m_RootLayers); }

void LayerRootHelper::OnProjectNavigatorWillActivateContent() { Layer::SetLayerRegistrationDisabled(true); }
void LayerRootHelper::OnProjectNavigatorDidDeactivateContent() { Layer::SetLayerRegistrationDisabled(false); }

void LayerRootHelper::OnCreate() {
  if (m_RootLayers.empty())
    if (const SceneObject* layers = GetSceneObject().GetRoot().FindChild("Layers"))
      if (Layer* root = layers->GetComponent<Layer>()) m_RootLayers.push_back(root);
  SceneNavigator* navigator = SceneNavigator::GetInstance();
  if (!navigator) return;
  navigator->OnSceneWillTransitionOut.Add<&LayerRootHelper::OnSceneWillTransitionOut>(*this);
  navigator->OnSceneWillTransitionIn.Add<&LayerRootHelper::OnSceneWillTransitionIn>(*this);
  if (navigator->IsBusy()) Layer::SetLayerRegistrationDisabled(true);
}

bool LayerRootHelper::IsOwn(const SceneController* controller) {
  return controller && m_SceneController == controller;
}

void LayerRootHelper::OnSceneWillTransitionOut(SceneController* controller, SceneTransition*) {
  if (IsOwn(controller)) Layer::SetLayerRegistrationDisabled(true);
}

void LayerRootHelper::OnSceneWillTransitionIn(SceneController* controller, SceneTransition*) {
  if (!IsOwn(controller) || !Layer::IsLayerRegistrationDisabled()) return;
  Layer::SetLayerRegistrationDisabled(false);
  for (const Ref<Layer>& root : m_RootLayers)
    if (root) Layer::RefreshTree(*root);
}

}  // namespace KippoUtils::Depth

ENGINE_CLASS(KippoUtils::Depth::LayerRootHelper)
