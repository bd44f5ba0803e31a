/*
 * Gives ColorRamp two separate types, one in each namespace, and adds nothing.
 */
#pragma once

#include "utils/components/ColorRamp.h"

namespace Glimmet {

class Gradient final : public KippoUtils::ColorRamp {};

namespace Project {

class Gradient final : public KippoUtils::ColorRamp {};

}  // namespace Project

}  // namespace Glimmet
