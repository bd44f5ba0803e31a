/*
 * Contains only the engine's class macro, since the marker class adds no code.
 */
#include "layout/SubmoduleInfo.h"

ENGINE_CLASS(KippoLayout::SubmoduleInfo)
