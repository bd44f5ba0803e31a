/*
 * Scalable adds nothing of its own: its behaviour comes from ScalableBase.
 */
#pragma once

#include "utils/effects/ScalableBase.h"

namespace Branding::Quendle {

class Scalable final : public KippoUtils::ScalableBase {};

}  // namespace Branding::Quendle
