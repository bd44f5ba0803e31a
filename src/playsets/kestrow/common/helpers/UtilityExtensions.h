#pragma once

#include "playset/utils/UtilityExtensions.h"

namespace Kestrow::Utility {

using KippoPlayset::Utils::UtilityExtensions::IsVisible;

}  // namespace Kestrow::Utility
