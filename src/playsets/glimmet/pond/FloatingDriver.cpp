/*
 * Registers the pond class, which adds nothing to its base.
 */
#include "playsets/glimmet/pond/FloatingDriver.h"

#include "engine/core/Fields.h"

ENGINE_CLASS(Glimmet::Spots::Floating::FloatingDriver)
