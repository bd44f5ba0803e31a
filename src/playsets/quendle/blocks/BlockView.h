#pragma once

#include "engine/core/Fields.h"
#include "engine/scene/Component.h"

namespace Quendle {

enum class BlockViewType { None = 0, Open = 1, Closed = 2, Occupied = 3, Menu = 4, Air = 5 };

// A part of a block's view that is shown for some types of view and hidden for others. Both fields are bit
// masks: Occupied also covers Open and Closed.
class BlockView final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Hiding wins.
  void Set(BlockViewType type);

 private:
  BlockViewType m_ActiveViews = BlockViewType::None, m_InactiveViews = BlockViewType::None;
};

}  // namespace Quendle

template <>
struct Engine::EnumNames<Quendle::BlockViewType> {
  using enum Quendle::BlockViewType;
  static constexpr std::pair<std::string_view, Quendle::BlockViewType> Values[] = {
      {"None", None},         {"Open", Open}, {"Closed", Closed},
      {"Occupied", Occupied}, {"Menu", Menu}, {"Air", Air}};
};
