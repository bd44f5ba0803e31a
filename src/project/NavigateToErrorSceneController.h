#pragma once

#include "engine/assets/AssetHandle.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "localization/references/LocalizedStringReference.h"
#include "navigation/SceneController.h"

namespace KippoApp::Project {

// The scene that tells parents why a playset does not open, with a button that leads back to the hub.
class NavigateToErrorSceneController final : public KippoNavigation::SceneController {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // The close button calls it. Only the first call that finds the way open counts.
  void Close();

  void OnStart() override;

 private:
  std::string GetErrorText() const;

  Engine::Ref<Engine::Button> m_CloseButton;
  Engine::Ref<Engine::Label> m_ErrorText;
  Engine::AssetHandle<KippoLocalization::LocalizedStringReference> m_LocalizedStringReference;
};

}  // namespace KippoApp::Project
