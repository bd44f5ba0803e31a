#pragma once

#include <string>

#include "content/scenes/SceneReference.h"
#include "content/submodules/SubmoduleInfo.h"

namespace KippoApp::Content {

// Describes a playset: its two bundles and the scene that it starts with. Each playset has one subclass, and
// one asset of it.
class ContentInfo : public KippoCore::Submodules::SubmoduleInfo {
 public:
  static void Declare(Engine::ClassBuilder& c);
  ~ContentInfo() override = 0;

  const std::string& GetResourceAssetBundleName() const { return m_ResourceAssetBundleName; }
  const std::string& GetSceneAssetBundleName() const { return m_SceneAssetBundleName; }
  virtual const KippoCore::Scenes::SceneReference& GetMainScene() const { return m_MainScene; }

  // The project navigator calls these on the way in, before the bundles are fetched and when they are there,
  // and on the way out, before anything is let go and when all is gone.
  virtual void OnProjectNavigatorWillActivateContent() {}
  virtual void OnProjectNavigatorDidActivateContent() {}
  virtual void OnProjectNavigatorWillDeactivateContent() {}
  virtual void OnProjectNavigatorDidDeactivateContent() {}

 private:
  std::string m_ResourceAssetBundleName, m_SceneAssetBundleName;
  KippoCore::Scenes::SceneReference m_MainScene;
};

}  // namespace KippoApp::Content
