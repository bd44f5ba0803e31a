/*
 * Hands the driving Gradient class to the engine's ENGINE_CLASS macro.
 */
#include "playsets/kestrow/driving/scene/Gradient.h"

ENGINE_CLASS(Kestrow::Driving::Gradient)
