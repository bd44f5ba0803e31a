#pragma once

namespace KippoBiz::Version {

// Of the business services, as their servers know it.
constexpr int Current = 5;

}  // namespace KippoBiz::Version
