/*
 * Registers the marker class with the engine and does nothing else.
 */
#include "content/SubmoduleInfo.h"

ENGINE_CLASS(KippoCore::SubmoduleInfo)
