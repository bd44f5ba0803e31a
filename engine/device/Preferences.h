#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/device/Folders.h"

namespace Engine {

// Small values that stay between two runs of the app, in Folders::GetPersistent. Saved by Save and when the
// app pauses or quits; the file is written beside the old one and then renamed, so that it is never half a
// file. Of two instances of the app, each writes only what it changed. A broken file is put aside, and the
// values start afresh. One that cannot be read stays as it is; when that is at the start, nothing is saved
// until the next one. Main thread only.
namespace Preferences {

int GetInt(std::string_view name, int fallback = 0);
int64_t GetInt64(std::string_view name, int64_t fallback = 0);
std::string GetText(std::string_view name, std::string_view fallback = {});
void SetInt(std::string_view name, int64_t value);
void SetText(std::string_view name, std::string_view value);
bool Has(std::string_view name);
void Delete(std::string_view name);
void DeleteAll();
void Save();

}  // namespace Preferences
}  // namespace Engine
