/*
 * Makes the marker class known to the engine, nothing more.
 */
#include "platform/BuildSubmoduleInfo.h"

ENGINE_CLASS(KippoBuild::SubmoduleInfo)
