/*
 * Fader adds nothing of its own: its behaviour comes from FaderBase.
 */
#pragma once

#include "utils/effects/FaderBase.h"

namespace Branding::Quendle {

class Fader final : public KippoUtils::FaderBase {};

}  // namespace Branding::Quendle
