#pragma once

#include <vector>

#include "localization/Data.h"

namespace KippoLocalization {

// One language, such as "en", "pt-BR" or "zh-Hans".
class Language final : public Data {
 public:
  using Data::Data;
  explicit Language(Data data) : Data(std::move(data)) {}

  // Those that the app speaks.
  static const std::vector<Language>& GetDefaultLanguages();
};

}  // namespace KippoLocalization
