#pragma once

#include "engine/core/Fields.h"

namespace Quendle::Blocks {

// What happens to a block, for its parts to answer; see BlockMessageReceiver.
enum class BlockMessage {
  None = 0,
  Tapped = 1,
  EnteredMenu = 2,
  LeftMenu = 3,
  EnteredAir = 4,
  LeftAir = 5,
  EnteredBuildingSpot = 6,
  // Only for the block that is pulled out, not for those that ride on it.
  LeftBuildingSpot = 7,
  // Its door opens, and closes.
  HoveredCitizenEntered = 8,
  HoveredCitizenLeft = 9,
  CitizenEntered = 10,
  CitizenExited = 11,
};

}  // namespace Quendle::Blocks

template <>
struct Engine::EnumNames<Quendle::Blocks::BlockMessage> {
  using enum Quendle::Blocks::BlockMessage;
  static constexpr std::pair<std::string_view, Quendle::Blocks::BlockMessage> Values[] = {
      {"None", None},
      {"Tapped", Tapped},
      {"EnteredMenu", EnteredMenu},
      {"LeftMenu", LeftMenu},
      {"EnteredAir", EnteredAir},
      {"LeftAir", LeftAir},
      {"EnteredBuildingSpot", EnteredBuildingSpot},
      {"LeftBuildingSpot", LeftBuildingSpot},
      {"HoveredCitizenEntered", HoveredCitizenEntered},
      {"HoveredCitizenLeft", HoveredCitizenLeft},
      {"CitizenEntered", CitizenEntered},
      {"CitizenExited", CitizenExited}};
};
