/*
 * Gives ClockHandsBase a concrete type here and adds nothing to it.
 */
#pragma once

#include "playset/scene/clock/ClockHandsBase.h"

namespace Quendle {

class ClockHands final : public KippoPlayset::Spots::ClockHandsBase {};

}  // namespace Quendle
