#pragma once

#include <string>

#include "engine/core/Fields.h"
#include "engine/scene/Component.h"

namespace KippoBiz {

// Whether there is a page for parents, and where. It belongs on the platform's settings template.
class ParentsOptions final : public Engine::Component {
 public:
  enum class ParentsMode { Disabled = 0, Staging = 1, Production = 2 };
  static void Declare(Engine::ClassBuilder& c);

  ParentsMode GetMode() const { return m_Mode; }
  // In the device's language; without a host, the page that is built into the app. Empty when the page is
  // disabled, or the product has no app code.
  std::string GetAppUrl() const;

 private:
  ParentsMode m_Mode = ParentsMode::Production;
};

}  // namespace KippoBiz

template <>
struct Engine::EnumNames<KippoBiz::ParentsOptions::ParentsMode> {
  using Mode = KippoBiz::ParentsOptions::ParentsMode;
  static constexpr std::pair<std::string_view, Mode> Values[] = {
      {"Disabled", Mode::Disabled}, {"Staging", Mode::Staging}, {"Production", Mode::Production}};
};
