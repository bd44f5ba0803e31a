/*
 * Makes the two concrete docks known to the engine; their behaviour is inline in TransformDock.
 */
#include "playset/characters/rigs/Docks.h"

#include "engine/core/Fields.h"

ENGINE_CLASS(KippoPlayset::Rigs::MoveableDock)
ENGINE_CLASS(KippoPlayset::Rigs::PartDock)
