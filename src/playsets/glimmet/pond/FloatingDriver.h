#pragma once

#include "playset/scene/water/PondDriver.h"

namespace Glimmet::Spots::Floating {

// The park's pond, whose floats a FloatingSocketDriver moves.
class FloatingDriver final : public KippoPlayset::Spots::Water::PondDriverBase {};

}  // namespace Glimmet::Spots::Floating
