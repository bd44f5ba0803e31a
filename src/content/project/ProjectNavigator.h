#pragma once

#include <string>

#include "content/project/ProjectNavigatorError.h"
#include "content/project/ProjectNavigatorState.h"
#include "content/settings/ContentInfo.h"
#include "engine/core/Event.h"
#include "engine/core/PerWorld.h"
#include "engine/scene/Component.h"

namespace KippoApp::Project {

// The one road between the app's hub and its playsets:
//
//   ProjectNavigator* navigator = ProjectNavigator::GetInstance();
//   if (navigator) navigator->TryNavigateToContent(m_ContentInfo.Get(), false);
//
// So far it refuses every road.
class ProjectNavigator final : public Engine::Component {
 public:
  using ContentInfo = Content::ContentInfo;
  using ContentEvent = Engine::Event<ContentInfo*>;
  using ContentResultEvent = Engine::Event<ContentInfo*, bool>;
  // The error's name, the name of the bundle's adaptor type, and a message.
  using ErrorEvent = Engine::Event<ContentInfo*, const std::string&, const std::string&, const std::string&>;

  // The one navigator of the app, made on first use. Null only when no app is running.
  static ProjectNavigator* GetInstance();

  ContentEvent DidNavigateToContent, WillNavigateToContent;
  ContentEvent WillExitFromContent, DidExitFromContent;
  ContentEvent DidNavigateToProject, WillNavigateToProject;
  ErrorEvent DidNavigateToError, WillNavigateToError;
  ContentEvent NavigateToContentWillLoadAssetBundles;
  ContentResultEvent NavigateToContentDidLoadAssetBundles;
  ContentEvent NavigateToContentWillLoadMainScene;
  ContentResultEvent NavigateToContentDidLoadMainScene;

  ProjectNavigatorState GetState() const { return m_State; }
  // The playset that the child is in or on the way to; null in the hub.
  ContentInfo* GetContentInfo() const { return m_ContentInfo.Get(); }
  // The last one; it is never reset.
  ProjectNavigatorError GetError() const { return m_Error; }
  bool IsBusy() const;
  bool IsReady() const { return !IsBusy(); }

  // From the hub every playset can be reached, from a playset another one only when that is authorized.
  bool CanNavigateToContent(const ContentInfo* content, bool isNavigationFromContentAuthorized) const;
  // Throws when it cannot be done.
  void NavigateToContent(ContentInfo* content, bool isNavigationFromContentAuthorized);
  // When it cannot be done, the answer is false.
  bool TryNavigateToContent(ContentInfo* content, bool isNavigationFromContentAuthorized);

  // Back to the hub, from a playset or from the scene that says what went wrong.
  bool CanNavigateToProject() const;
  void NavigateToProject();
  bool TryNavigateToProject();

 private:
  inline static Engine::PerWorld<Engine::Ref<ProjectNavigator>> s_Instance{nullptr};

  Engine::Ref<ContentInfo> m_ContentInfo;
  ProjectNavigatorState m_State = ProjectNavigatorState::Project;
  ProjectNavigatorError m_Error = ProjectNavigatorError::None;
};

}  // namespace KippoApp::Project
