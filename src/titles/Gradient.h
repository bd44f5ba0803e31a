#pragma once

#include "utils/components/ColorRamp.h"

namespace Branding::Fennow {

// The sky of the title, which changes with the time of day.
class Gradient final : public KippoUtils::ColorRamp {};

}  // namespace Branding::Fennow
