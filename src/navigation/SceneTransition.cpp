/*
 * Makes transitions from templates and gives them their default behaviour: Run waits a single
 * frame, and the object destroys itself once the new scene has come in. Subclasses override Run to
 * last longer.
 */
#include "navigation/SceneTransition.h"

#include "engine/assets/Resources.h"
#include "engine/assets/Template.h"
#include "engine/core/Fields.h"
#include "engine/core/Log.h"

using namespace Engine;

namespace KippoNavigation {

void SceneTransition::Declare(ClassBuilder& c) {
  c.Field("CameraDepth", &SceneTransition::m_CameraDepth);
  c.Field("Duration", &SceneTransition::m_Duration);
  c.Field("Layer", &SceneTransition::m_Layer);
}

SceneTransition::~SceneTransition() = default;

SceneTransition* SceneTransition::Create(std::string_view resourcePath) {
  const Template* source = Resources::Load<Template>(resourcePath);
  // The component must sit on the template's root, because only the root is asked.
  if (!source || !source->GetRoot().GetComponent<SceneTransition>()) {
    Log::Error(nullptr, "There is no transition \"{0}\".", resourcePath);
    return nullptr;
  }
  SceneObject& copy = Clone(source->GetRoot());
  // SceneNavigator::SetUp later adds the direction to this name.
  copy.SetName(source->GetRoot().GetName());
  copy.SetActive(false);
  return copy.GetComponent<SceneTransition>();
}

FrameTask SceneTransition::Run() { co_await NextFrame(); }

void SceneTransition::OnSceneDidTransitionIn(SceneController*, SceneTransition*) {
  Destroy(&GetSceneObject());
}

}  // namespace KippoNavigation
