/*
 * Hands the final Fader class to the engine's class macro.
 */
#include "titles/Fader.h"

ENGINE_CLASS(Branding::Quendle::Fader)
