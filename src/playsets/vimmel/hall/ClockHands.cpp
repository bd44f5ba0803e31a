/*
 * Registers the clock hands, whose behaviour comes from their base class.
 */
#include "playsets/vimmel/hall/ClockHands.h"

ENGINE_CLASS(Vimmel::Spots::ClockHands)
