#pragma once

#include "utils/components/ColorRamp.h"
#include "utils/effects/TwoColorGradient.h"

// The skies of two titles.
namespace Branding::Fennow {
// It changes with the time of day.
class Gradient final : public KippoUtils::ColorRamp {};
}  // namespace Branding::Fennow
namespace Branding::Quendle {
class Gradient final : public KippoUtils::TwoColorGradient {};
}  // namespace Branding::Quendle
