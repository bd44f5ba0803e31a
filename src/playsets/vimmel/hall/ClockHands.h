/*
 * Gives the shared clock hands base a concrete class for this playset.
 */
#pragma once

#include "playset/scene/clock/ClockHandsBase.h"

namespace Vimmel::Spots {

class ClockHands final : public KippoPlayset::Spots::ClockHandsBase {};

}  // namespace Vimmel::Spots
