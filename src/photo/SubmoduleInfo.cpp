/*
 * Makes the marker class known to the engine, nothing more.
 */
#include "photo/SubmoduleInfo.h"

ENGINE_CLASS(KippoPhoto::SubmoduleInfo)
