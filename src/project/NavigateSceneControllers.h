#pragma once

#include "navigation/SceneController.h"

namespace KippoApp::Project {

// The scenes that are shown while a playset loads, and while the hub does.
class NavigateToContentSceneController final : public KippoNavigation::SceneController {};
class NavigateToProjectSceneController final : public KippoNavigation::SceneController {};

}  // namespace KippoApp::Project
