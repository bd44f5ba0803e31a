#pragma once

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
