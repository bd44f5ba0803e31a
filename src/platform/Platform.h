/*
 * Numbers the stores and server sets a build can be made for, and pairs each platform with its
 * text name. PlatformVariant matches the start of its own name against that table, and
 * PlatformUtil::GetAllPlatforms walks it, so a platform added to the enum alone would be unknown
 * to both.
 */
#pragma once

#include "engine/core/Fields.h"

namespace KippoPlatform {

// Where a build of the app is sold.
enum class Platform {
  // PlatformUtil casts between these numbers and int, so renumbering changes what a given int
  // means.
  Unknown = 0,
  iOS = 1,
  GooglePlay = 2,
  Kindle = 3,
  KindleFreeTime = 4,
  WindowsPhone = 5,
  WindowsStore = 6,
  Nabi = 7,
  AmazonTeal = 8,
  SamsungMilk = 9,
  GooglePlayFree = 10,
  PartnerStore = 11,
  tvOS = 12,
  Bemobi = 13,
  Thales = 14,
  PanasonicEx = 15,
  Hatch = 16,
  KindleFireTV = 17,
};

// Which servers a build talks to.
enum class Environment { Production = 0, Staging = 1, Development = 2 };

}  // namespace KippoPlatform

template <>
struct Engine::EnumNames<KippoPlatform::Platform> {
  using enum KippoPlatform::Platform;
  // Rows stay in the order of the numbers, because GetAllPlatforms returns them as they stand
  // here.
  static constexpr std::pair<std::string_view, KippoPlatform::Platform> Values[] = {
      {"Unknown", Unknown},
      {"iOS", iOS},
      {"GooglePlay", GooglePlay},
      {"Kindle", Kindle},
      {"KindleFreeTime", KindleFreeTime},
      {"WindowsPhone", WindowsPhone},
      {"WindowsStore", WindowsStore},
      {"Nabi", Nabi},
      {"AmazonTeal", AmazonTeal},
      {"SamsungMilk", SamsungMilk},
      {"GooglePlayFree", GooglePlayFree},
      {"PartnerStore", PartnerStore},
      {"tvOS", tvOS},
      {"Bemobi", Bemobi},
      {"Thales", Thales},
      {"PanasonicEx", PanasonicEx},
      {"Hatch", Hatch},
      {"KindleFireTV", KindleFireTV}};
};
