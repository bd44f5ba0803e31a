/*
 * Registers the marker component, which adds nothing to its base class.
 */
#include "biz/SubmoduleInfo.h"

ENGINE_CLASS(KippoBiz::SubmoduleInfo)
