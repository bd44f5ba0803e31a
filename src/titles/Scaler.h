/*
 * Scaler adds nothing of its own: its behaviour comes from ScalerBase.
 */
#pragma once

#include "utils/effects/ScalerBase.h"

namespace Branding::Quendle {

class Scaler final : public KippoUtils::ScalerBase {};

}  // namespace Branding::Quendle
