/*
 * Registers a stack limit that behaves exactly as its base class does.
 */
#include "playsets/glimmet/barn/PruneStackSize.h"

#include "engine/core/Fields.h"

ENGINE_CLASS(Glimmet::Sockets::PruneStackSize)
