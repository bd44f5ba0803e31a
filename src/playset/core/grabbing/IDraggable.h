#pragma once

#include "playset/core/grabbing/IGrabbable.h"
#include "playset/core/motion/IMoveable.h"

namespace KippoPlayset::Core {

// What a Dragger can pull after a finger.
class IDraggable : public virtual IGrabbable, public virtual IMoveable {};

}  // namespace KippoPlayset::Core
