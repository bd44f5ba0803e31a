#include "engine/device/Preferences.h"

#include <cstdio>
#include <filesystem>
#include <map>
#include <set>

#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "engine/device/Files.h"
#include "engine/frame/World.h"

namespace Engine {
namespace {

// By their names. Numbers and texts.
using Values = std::map<std::string, Json, std::less<>>;

// None when the text is something else; the error then says why.
std::optional<Values> ReadValues(std::string_view text, std::string& error) {
  const Json all = Json::Parse(text, &error);
  if (error.empty() && !all.IsObject()) error = "it holds no names and values";
  if (!error.empty()) return {};
  Values values;
  for (const auto& [name, value] : all.GetMembers())
    if (value.IsInteger() || value.IsText())
      values.emplace(name, value);
    else
      Log::Warning(nullptr, "The preference {0} is neither a whole number nor a text and is dropped", name);
  return values;
}

// Holds the values of the running world and knows which of them to write.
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
    m_Changed.emplace(name);
  }
  void Delete(std::string_view name) {
    auto found = m_Values.find(name);
    if (found == m_Values.end()) return;
    m_Values.erase(found);
    m_Changed.emplace(name);
  }
  void DeleteAll() {
    for (const auto& [name, value] : std::exchange(m_Values, {})) m_Changed.insert(name);
  }
  void Save();

 private:
  void Load();
  std::string MakeFile(std::string_view old) const;

  std::string m_Path, m_LastError;
  bool m_CanSave = true;
  Values m_Values;
  // The names of those that were set or deleted since the last save.
  std::set<std::string> m_Changed;
};

void PreferenceStore::Load() {
  std::error_code ignored;
  if (std::filesystem::status(m_Path, ignored).type() == std::filesystem::file_type::not_found) return;
  std::string error;
  const std::optional<std::string> text = Files::Read(m_Path, &error);
  if (!text) {
    // The next start may be able to. What is set without knowing the file must not replace what it holds.
    m_CanSave = false;
    Log::Error(nullptr, "Cannot read the preferences in {0}: {1}. Until the next start none are saved",
               m_Path, error);
    return;
  }
  if (std::optional<Values> values = ReadValues(*text, error)) {
    m_Values = std::move(*values);
    return;
  }
  std::string aside = m_Path + ".broken";
  std::rename(m_Path.c_str(), aside.c_str());
  Log::Warning(nullptr, "The preferences start afresh, as {0} was broken: {1}. It is now {2}", m_Path, error,
               aside);
}

std::string PreferenceStore::MakeFile(std::string_view old) const {
  std::string ignored;
  // Another instance of the app may have saved changes of its own.
  Values values = ReadValues(old, ignored).value_or(m_Values);
  for (const std::string& name : m_Changed) {
    values.erase(name);
    if (auto own = m_Values.find(name); own != m_Values.end()) values.insert(*own);
  }
  Json all = Json::MakeObject();
  for (const auto& [name, value] : values) all.AddMember(name, value);
  return all.ToText(true) + "\n";
}

void PreferenceStore::Save() {
  if (m_Changed.empty() || !m_CanSave) return;
  std::string error = Files::Update(m_Path, [this](std::string_view old) { return MakeFile(old); });
  if (error.empty()) m_Changed.clear();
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
