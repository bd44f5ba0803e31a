/*
 * Holds the ENGINE_CLASS entry of a scene controller that adds nothing to HomeSceneController.
 */
#include "playsets/glimmet/MainSceneController.h"

ENGINE_CLASS(Glimmet::MainSceneController)
