/*
 * Passes both controllers to ENGINE_CLASS; they add nothing to SceneController.
 */
#include "project/NavigateSceneControllers.h"

ENGINE_CLASS(KippoApp::Project::NavigateToContentSceneController)
ENGINE_CLASS(KippoApp::Project::NavigateToProjectSceneController)
