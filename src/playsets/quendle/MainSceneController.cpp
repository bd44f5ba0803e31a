/*
 * Holds only the class entry of a controller that adds nothing to its base.
 */
#include "playsets/quendle/MainSceneController.h"

ENGINE_CLASS(quendle::MainSceneController)
