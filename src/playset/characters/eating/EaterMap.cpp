/*
 * Registers the map as an engine class; its own lookup is inline.
 */
#include "playset/characters/eating/EaterMap.h"

#include "engine/core/Fields.h"

ENGINE_CLASS(KippoPlayset::Eating::EaterMap)
