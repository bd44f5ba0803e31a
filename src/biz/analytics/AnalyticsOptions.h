#pragma once

#include "engine/core/Fields.h"
#include "engine/scene/Component.h"

namespace KippoBiz {

enum class AnalyticsMode { Disabled = 0, Development = 1, Production = 2 };

// Whether events are tracked, and for which project. It belongs on the platform's settings template.
class AnalyticsOptions final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  AnalyticsMode GetMode() const { return m_Mode; }

 private:
  AnalyticsMode m_Mode = AnalyticsMode::Development;
};

}  // namespace KippoBiz

template <>
struct Engine::EnumNames<KippoBiz::AnalyticsMode> {
  using enum KippoBiz::AnalyticsMode;
  static constexpr std::pair<std::string_view, KippoBiz::AnalyticsMode> Values[] = {
      {"Disabled", Disabled}, {"Development", Development}, {"Production", Production}};
};
