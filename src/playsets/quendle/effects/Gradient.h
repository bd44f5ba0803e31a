#pragma once

#include "utils/effects/TwoColorGradient.h"

namespace Quendle {

// The sky over the town, which goes through a day along the land.
class Gradient final : public KippoUtils::TwoColorGradient {};

}  // namespace Quendle
