#pragma once

#include "engine/core/Fields.h"

namespace KippoApp::Project {

// Where the app is between its hub, which is the title, and the playsets.
enum class ProjectNavigatorState {
  // Before the start.
  Unknown = 0,
  // The hub is shown.
  Project = 1,
  NavigateToContent = 2,
  // The child is in a playset.
  Content = 3,
  NavigateToProject = 4,
  NavigateToError = 5,
  // The scene that says what went wrong is shown.
  Error = 6
};

}  // namespace KippoApp::Project

template <>
struct Engine::EnumNames<KippoApp::Project::ProjectNavigatorState> {
  using State = KippoApp::Project::ProjectNavigatorState;
  static constexpr std::pair<std::string_view, State> Values[] = {
      {"Unknown", State::Unknown},
      {"Project", State::Project},
      {"NavigateToContent", State::NavigateToContent},
      {"Content", State::Content},
      {"NavigateToProject", State::NavigateToProject},
      {"NavigateToError", State::NavigateToError},
      {"Error", State::Error}};
};
