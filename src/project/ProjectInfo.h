#pragma once

#include <vector>

#include "engine/assets/AssetHandle.h"
#include "engine/scene/SceneObject.h"
#include "navigation/SceneTransition.h"
#include "project/settings/ContentInfo.h"

namespace KippoApp::Project {

// Describes the app as a whole: its playsets, its hub, and the scenes, transitions and spinners on the ways
// between them. It is the settings file Resources/ProjectInfo.yaml.
class ProjectInfo final : public Engine::Asset {
 public:
  using SceneReference = KippoCore::Scenes::SceneReference;
  using Transition = KippoNavigation::SceneTransition;

  static void Declare(Engine::ClassBuilder& c);

  // Null when the app was built without it.
  static ProjectInfo* GetInstance();

  const std::vector<Engine::AssetHandle<Content::ContentInfo>>& GetContentInfo() const {
    return m_ContentInfo;
  }
  // The hub.
  const SceneReference& GetMainScene() const { return m_MainScene; }

  // What is shown on the way into a playset, on the way back, and when a playset does not open. Transitions
  // and spinners are templates; they may be null.
  const SceneReference& GetNavigateToContentScene() const { return m_NavigateToContentScene; }
  Transition* GetNavigateToContentTransition() const { return m_NavigateToContentTransition.Get(); }
  Engine::SceneObject* GetNavigateToContentLoadingSpinner() const {
    return m_NavigateToContentLoadingSpinner.Get();
  }
  const SceneReference& GetNavigateToProjectScene() const { return m_NavigateToProjectScene; }
  Transition* GetNavigateToProjectTransition() const { return m_NavigateToProjectTransition.Get(); }
  Engine::SceneObject* GetNavigateToProjectLoadingSpinner() const {
    return m_NavigateToProjectLoadingSpinner.Get();
  }
  const SceneReference& GetNavigateToErrorScene() const { return m_NavigateToErrorScene; }
  Transition* GetNavigateToErrorTransition() const { return m_NavigateToErrorTransition.Get(); }

  // With several playsets the app is composite, else it is standalone.
  bool IsCompositeProject() const { return m_ContentInfo.size() > 1; }
  bool IsStandaloneProject() const { return !IsCompositeProject(); }
  // Whether all playsets ship with the app. Worked out at the first call.
  bool IsOnlyUsingLocalResources();

  // The playset of exactly that class: its place in the list, or -1, and the playset, or null.
  int IndexOf(const Engine::ClassInfo& type) const;
  Content::ContentInfo* GetContentInfo(const Engine::ClassInfo& type) const;
  template <class T>
  T* GetContentInfo() const {
    return Engine::Cast<T>(GetContentInfo(Engine::ClassInfo::Of<T>()));
  }

 private:
  std::vector<Engine::AssetHandle<Content::ContentInfo>> m_ContentInfo;
  SceneReference m_MainScene;
  SceneReference m_NavigateToContentScene;
  Engine::AssetHandle<Transition> m_NavigateToContentTransition;
  Engine::AssetHandle<Engine::SceneObject> m_NavigateToContentLoadingSpinner;
  SceneReference m_NavigateToProjectScene;
  Engine::AssetHandle<Transition> m_NavigateToProjectTransition;
  Engine::AssetHandle<Engine::SceneObject> m_NavigateToProjectLoadingSpinner;
  SceneReference m_NavigateToErrorScene;
  Engine::AssetHandle<Transition> m_NavigateToErrorTransition;
  // -1 until it is known.
  int m_IsOnlyUsingLocalResources = -1;
};

}  // namespace KippoApp::Project
