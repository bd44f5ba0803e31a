/*
 * Hands the final Fadable class to the engine's class macro.
 */
#include "titles/Fadable.h"

ENGINE_CLASS(Branding::Quendle::Fadable)
