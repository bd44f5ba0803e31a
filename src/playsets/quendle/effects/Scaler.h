/*
 * Gives ScalerBase a concrete type here and adds nothing to it.
 */
#pragma once

#include "utils/effects/ScalerBase.h"

namespace Quendle::Effects {

class Scaler final : public KippoUtils::ScalerBase {};

}  // namespace Quendle::Effects
