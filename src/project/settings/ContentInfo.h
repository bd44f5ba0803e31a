#pragma once

#include <string>

#include "content/scenes/SceneReference.h"
#include "content/submodules/SubmoduleInfo.h"
#include "project/settings/DynamicsManager.h"
#include "project/settings/GraphicsSettings.h"
#include "project/settings/Physics2DSettings.h"
#include "project/settings/TagManager.h"
#include "project/settings/TimeManager.h"

namespace KippoApp::Content {

// Describes a playset: its two bundles, the scene that it starts with, and the engine's settings while the
// child is in it. Each playset has one subclass, and one asset of it.
class ContentInfo : public KippoCore::Submodules::SubmoduleInfo {
 public:
  static void Declare(Engine::ClassBuilder& c);
  ~ContentInfo() override = 0;

  const std::string& GetResourceAssetBundleName() const { return m_ResourceAssetBundleName; }
  const std::string& GetSceneAssetBundleName() const { return m_SceneAssetBundleName; }
  virtual const KippoCore::Scenes::SceneReference& GetMainScene() const { return m_MainScene; }

  // Any of them may be null. The settings of physics and time are in force from before the bundles are
  // fetched until the playset is gone.
  DynamicsManager* GetDynamicsManager() const { return m_DynamicsManager.Get(); }
  GraphicsSettings* GetGraphicsSettings() const { return m_GraphicsSettings.Get(); }
  Physics2DSettings* GetPhysics2DSettings() const { return m_Physics2DSettings.Get(); }
  TagManager* GetTagManager() const { return m_TagManager.Get(); }
  TimeManager* GetTimeManager() const { return m_TimeManager.Get(); }

  // The project navigator calls these on the way in, before the bundles are fetched and when they are there,
  // and on the way out, before anything is let go and when all is gone.
  virtual void OnProjectNavigatorWillActivateContent() {}
  virtual void OnProjectNavigatorDidActivateContent() {}
  virtual void OnProjectNavigatorWillDeactivateContent() {}
  virtual void OnProjectNavigatorDidDeactivateContent() {}

 private:
  std::string m_ResourceAssetBundleName, m_SceneAssetBundleName;
  KippoCore::Scenes::SceneReference m_MainScene;
  Engine::AssetHandle<DynamicsManager> m_DynamicsManager;
  Engine::AssetHandle<GraphicsSettings> m_GraphicsSettings;
  Engine::AssetHandle<Physics2DSettings> m_Physics2DSettings;
  Engine::AssetHandle<TagManager> m_TagManager;
  Engine::AssetHandle<TimeManager> m_TimeManager;
};

}  // namespace KippoApp::Content
