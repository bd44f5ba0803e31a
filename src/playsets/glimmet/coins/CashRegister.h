#pragma once

#include "playset/scene/coins/CashRegisterBase.h"

namespace Glimmet::Spots::CoinMachine {

// The park's till.
class CashRegister final : public KippoPlayset::Spots::Coins::CashRegisterBase {};

}  // namespace Glimmet::Spots::CoinMachine
