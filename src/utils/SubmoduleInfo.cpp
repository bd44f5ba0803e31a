/*
 * Registers the class with the engine, so that it can be found.
 */
#include "utils/SubmoduleInfo.h"

ENGINE_CLASS(KippoUtils::SubmoduleInfo)
