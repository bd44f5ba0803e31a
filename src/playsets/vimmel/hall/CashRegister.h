/*
 * Gives the shared cash register base a concrete class for this playset.
 */
#pragma once

#include "playset/scene/coins/CashRegisterBase.h"

namespace Vimmel::Money {

class CashRegister final : public KippoPlayset::Spots::Coins::CashRegisterBase {};

}  // namespace Vimmel::Money
