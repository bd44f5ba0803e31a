#include "engine/device/Preferences.h"

#include <cstdio>
#include <filesystem>
#include <map>

#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "engine/device/Files.h"
#include "engine/frame/World.h"

namespace Engine {
namespace {

// Holds the values of the running world and knows when to write them.
class PreferenceStore final : public WorldSystem {
 public:
  static PreferenceStore& Get() { return World::Current().GetSystem<PreferenceStore>(); }

  PreferenceStore() : m_Path(Folders::GetPersistent() + "/preferences.json") { Load(); }
  ~PreferenceStore() override { Save(); }
  void OnPause(bool isPaused) override {
    if (isPaused) Save();
  }

  const Json& Find(std::string_view name) const {
    static const Json none;
    auto found = m_Values.find(name);
    return found == m_Values.end() ? none : found->second;
  }
  void Set(std::string_view name, Json value) {
    if (Find(name) == value) return;
    m_Values.insert_or_assign(std::string(name), std::move(value));
    m_IsChanged = true;
  }
  void Delete(std::string_view name) {
    auto found = m_Values.find(name);
    if (found == m_Values.end()) return;
    m_Values.erase(found);
    m_IsChanged = true;
  }
  void DeleteAll() {
    m_IsChanged |= !m_Values.empty();
    m_Values.clear();
  }
  void Save();

 private:
  void Load();

  std::string m_Path, m_LastError;
  // Numbers and texts.
  std::map<std::string, Json, std::less<>> m_Values;
  bool m_IsChanged = false;
};

void PreferenceStore::Load() {
  std::error_code ignored;
  if (!std::filesystem::exists(m_Path, ignored)) return;
  std::string error;
  Json values;
  if (std::optional<std::string> text = Files::Read(m_Path, &error)) values = Json::Parse(*text, &error);
  if (error.empty() && !values.IsObject()) error = "it holds no names and values";
  if (!error.empty()) {
    std::string aside = m_Path + ".broken";
    std::rename(m_Path.c_str(), aside.c_str());
    Log::Warning(nullptr, "The preferences start afresh, as {0} was broken: {1}. It is now {2}", m_Path,
                 error, aside);
    return;
  }
  for (const auto& [name, value] : values.GetMembers())
    if (value.IsInteger() || value.IsText())
      m_Values.emplace(name, value);
    else
      Log::Warning(nullptr, "The preference {0} is neither a whole number nor a text and is dropped", name);
}

void PreferenceStore::Save() {
  if (!m_IsChanged) return;
  Json values = Json::MakeObject();
  for (const auto& [name, value] : m_Values) values.Append(name, value);
  std::string error = Files::Replace(m_Path, values.ToText(true) + "\n");
  m_IsChanged = !error.empty();
  // Every change tries again; once is enough to tell.
  if (!error.empty() && error != m_LastError)
    Log::Error(nullptr, "Cannot save the preferences in {0}: {1}", m_Path, error);
  m_LastError = std::move(error);
}

}  // namespace

namespace Preferences {

int GetInt(std::string_view name, int fallback) {
  int64_t value = GetInt64(name, fallback);
  return std::in_range<int>(value) ? static_cast<int>(value) : fallback;
}

int64_t GetInt64(std::string_view name, int64_t fallback) {
  return PreferenceStore::Get().Find(name).AsInteger(fallback);
}

std::string GetText(std::string_view name, std::string_view fallback) {
  const Json& value = PreferenceStore::Get().Find(name);
  return value.IsText() ? value.AsText() : std::string(fallback);
}

void SetInt(std::string_view name, int64_t value) { PreferenceStore::Get().Set(name, value); }

void SetText(std::string_view name, std::string_view value) {
  // Bytes that are no text would not come back from the file as they were.
  Json values;
  values.Set(name, value);
  if (Json::Parse(values.ToText()) == values)
    PreferenceStore::Get().Set(name, value);
  else
    Log::Error(nullptr, "The preference {0} is not kept, as its value is no text", name);
}

bool Has(std::string_view name) { return !PreferenceStore::Get().Find(name).IsNull(); }
void Delete(std::string_view name) { PreferenceStore::Get().Delete(name); }
void DeleteAll() { PreferenceStore::Get().DeleteAll(); }
void Save() { PreferenceStore::Get().Save(); }

}  // namespace Preferences
}  // namespace Engine
