/*
 * Hands the final Scalable class to the engine's class macro.
 */
#include "titles/Scalable.h"

ENGINE_CLASS(Branding::Quendle::Scalable)
