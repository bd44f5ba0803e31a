/*
 * Fadable adds nothing of its own: its behaviour comes from FadableBase.
 */
#pragma once

#include "utils/effects/FadableBase.h"

namespace Branding::Quendle {

class Fadable final : public KippoUtils::FadableBase {};

}  // namespace Branding::Quendle
