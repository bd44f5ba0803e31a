/*
 * Registers Fader with the engine; its behaviour comes from FaderBase.
 */
#include "playsets/quendle/effects/Fader.h"

ENGINE_CLASS(Quendle::Effects::Fader)
