/*
 * Registers ClockHands with the engine; its behaviour comes from ClockHandsBase.
 */
#include "playsets/quendle/effects/ClockHands.h"

ENGINE_CLASS(Quendle::ClockHands)
