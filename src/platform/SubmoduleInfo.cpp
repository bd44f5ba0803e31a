/*
 * Hands the marker class to the engine; it needs no other code.
 */
#include "platform/SubmoduleInfo.h"

ENGINE_CLASS(KippoPlatform::SubmoduleInfo)
