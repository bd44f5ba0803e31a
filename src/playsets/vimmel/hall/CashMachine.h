/*
 * Gives the shared cash machine base a concrete class for this playset.
 */
#pragma once

#include "playset/scene/coins/CashMachineBase.h"

namespace Vimmel::Cash {

class CashMachine final : public KippoPlayset::Spots::Coins::CashMachineBase {};

}  // namespace Vimmel::Cash
