/*
 * Gives KippoUtils::Gradient a type of its own in this namespace, adding nothing.
 */
#pragma once

#include "utils/components/Gradient.h"

namespace Kestrow::Driving {

class Gradient final : public KippoUtils::Gradient {};

}  // namespace Kestrow::Driving
