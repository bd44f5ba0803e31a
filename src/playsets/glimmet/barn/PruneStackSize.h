#pragma once

#include "playset/core/stacking/StackSizeLimit.h"

namespace Glimmet::Sockets {

// Limits the height of a stack, and looks for no destination: the scene must name one.
class PruneStackSize final : public KippoPlayset::Sockets::StackSizeLimit {};

}  // namespace Glimmet::Sockets
