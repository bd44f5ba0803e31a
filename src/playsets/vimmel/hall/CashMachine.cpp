/*
 * Registers the cash machine, whose behaviour comes from its base class.
 */
#include "playsets/vimmel/hall/CashMachine.h"

ENGINE_CLASS(Vimmel::Cash::CashMachine)
