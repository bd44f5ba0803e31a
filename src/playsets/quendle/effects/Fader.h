/*
 * Gives FaderBase a concrete type here and adds nothing to it.
 */
#pragma once

#include "utils/effects/FaderBase.h"

namespace Quendle::Effects {

class Fader final : public KippoUtils::FaderBase {};

}  // namespace Quendle::Effects
