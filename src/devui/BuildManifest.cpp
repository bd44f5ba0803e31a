#include "devui/BuildManifest.h"

#include "engine/core/Json.h"
#include "engine/device/Files.h"
#include "engine/device/Folders.h"

using namespace Engine;

namespace KippoDebug::BuildManifest {

std::optional<Entries> Load() {
  const Json manifest = Json::Parse(Files::Read(Folders::GetShipped() + "/BuildManifest.json").value_or(""));
  if (!manifest.IsObject()) return std::nullopt;
  Entries entries;
  for (const auto& [key, value] : manifest.GetMembers())
    entries.emplace_back(key, value.IsText() ? value.AsText() : value.ToText());
  return entries;
}

}  // namespace KippoDebug::BuildManifest
