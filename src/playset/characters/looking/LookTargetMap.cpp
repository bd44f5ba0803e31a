/*
 * Holds only the map's engine class entry; its methods are inline or inherited.
 */
#include "playset/characters/looking/LookTargetMap.h"

#include "engine/core/Fields.h"

ENGINE_CLASS(KippoPlayset::Looking::LookTargetMap)
