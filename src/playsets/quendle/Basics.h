#pragma once

#include "depth/Layer.h"
#include "engine/core/Event.h"
#include "engine/scene/Lookup.h"
#include "engine/scene/Transform.h"
#include "playset/core/grabbing/IDraggable.h"

namespace Quendle {

// What nearly every class of the town speaks of.
using KippoPlayset::Core::Grabbable;
using KippoPlayset::Core::Moveable;
using KippoTouch::Touch;
using KippoUtils::Depth::Layer;

}  // namespace Quendle
