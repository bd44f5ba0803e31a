/*
 * Registers both Gradient classes, one for each namespace, with the engine.
 */
#include "playsets/glimmet/sky/Gradient.h"

ENGINE_CLASS(Glimmet::Gradient)
ENGINE_CLASS(Glimmet::Project::Gradient)
