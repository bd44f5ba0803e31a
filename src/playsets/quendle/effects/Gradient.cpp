/*
 * Registers Gradient with the engine; its behaviour comes from TwoColorGradient.
 */
#include "playsets/quendle/effects/Gradient.h"

ENGINE_CLASS(Quendle::Gradient)
