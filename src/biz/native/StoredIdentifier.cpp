#include "biz/native/StoredIdentifier.h"

#include <random>

#include "engine/device/Preferences.h"

using namespace Engine;

namespace KippoBiz {

std::string GetStoredIdentifier(std::string_view preference, std::string pattern) {
  if (!Preferences::Has(preference)) {
    // Not the engine's chance, which may be seeded and which the play depends on.
    std::random_device chance;
    for (char& letter : pattern)
      if (letter == 'x') letter = "0123456789abcdef"[chance() % 16];
    Preferences::SetText(preference, pattern);
    Preferences::Save();
  }
  return Preferences::GetText(preference);
}

}  // namespace KippoBiz
