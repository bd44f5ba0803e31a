/*
 * Holds the choice of promotion server as a component field, with a table of names that ties each
 * mode to its text.
 */
#pragma once

#include "engine/core/Fields.h"
#include "engine/scene/Component.h"

namespace KippoBiz {

enum class ServiceMode { Disabled = 0, Development = 1, Staging = 2, Production = 3 };

// Which cross-promotion server is asked. It belongs on the platform's settings template.
class ServiceOptions final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  ServiceMode GetMode() const { return m_Mode; }

 private:
  // Stays in force when the template sets no mode.
  ServiceMode m_Mode = ServiceMode::Development;
};

}  // namespace KippoBiz

// A new mode needs an entry here as well as in the enumeration.
template <>
struct Engine::EnumNames<KippoBiz::ServiceMode> {
  using enum KippoBiz::ServiceMode;
  static constexpr std::pair<std::string_view, KippoBiz::ServiceMode> Values[] = {
      {"Disabled", Disabled}, {"Development", Development}, {"Staging", Staging}, {"Production", Production}};
};
