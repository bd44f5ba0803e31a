/*
 * Makes the till known to the engine, its base's behaviour unchanged.
 */
#include "playsets/glimmet/coins/CashRegister.h"

#include "engine/core/Fields.h"

ENGINE_CLASS(Glimmet::Spots::CoinMachine::CashRegister)
