/*
 * Registers the cash register, whose behaviour comes from its base class.
 */
#include "playsets/vimmel/hall/CashRegister.h"

ENGINE_CLASS(Vimmel::Money::CashRegister)
