/*
 * Names the types of citizen, with fixed numbers and with their names as text.
 */
#pragma once

#include "engine/core/Fields.h"

namespace Quendle::Citizens {

enum class CitizenType { None = 0, KippoPerson = 1, Burrowkin = 2, Vellomite = 3, Quibbrin = 4 };

}  // namespace Quendle::Citizens

// A new type needs its pair here as well, or it has no name.
template <>
struct Engine::EnumNames<Quendle::Citizens::CitizenType> {
  using enum Quendle::Citizens::CitizenType;
  static constexpr std::pair<std::string_view, Quendle::Citizens::CitizenType> Values[] = {
      {"None", None},
      {"KippoPerson", KippoPerson},
      {"Burrowkin", Burrowkin},
      {"Vellomite", Vellomite},
      {"Quibbrin", Quibbrin}};
};
