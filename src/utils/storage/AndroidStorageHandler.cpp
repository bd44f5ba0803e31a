/*
 * Keeps texts under keys in two places: the preferences, and an encrypted file whose content is
 * held in memory as m_Storage. A write goes to the preferences, lists its key as changed, updates
 * m_Storage and asks for a save; the file follows at the next interval or when the app is left. On
 * first use Initialize loads the file and then applies the listed changes over it. Without a
 * usable file, the same calls work on the preferences and m_Storage alone.
 */
#include "utils/storage/AndroidStorageHandler.h"

#include <algorithm>
#include <filesystem>

#include "engine/device/Files.h"
#include "engine/device/Preferences.h"
#include "engine/frame/World.h"
#include "utils/device/AndroidExternalStorageUtil.h"
#include "utils/device/AndroidPermissionUtil.h"
#include "utils/storage/AndroidStorageSaveWatcher.h"
#include "utils/storage/StoredText.h"
#include "utils/text/JsonConvert.h"

using namespace Engine;

namespace KippoUtils {
namespace {

namespace fs = std::filesystem;

// Saving puts this mark before the base64 text, so loading must take it off before decoding.
constexpr std::string_view ByteOrderMark = "\xEF\xBB\xBF";
// The preference that lists, in JSON, the keys that were set or deleted since the last good save.
constexpr char ChangedKeys[] = "KippoUtils.AndroidStorage.ChangedKeys";

Json GetChangedKeys() { return Json::Parse(Preferences::GetText(ChangedKeys)); }

// A text passes only if a trip through JSON, which it also makes on its way into the file, brings
// it back unchanged.
bool IsUtf8(std::string_view text) { return Json::Parse(Json(text).ToText()).AsText() == text; }

}  // namespace

// These names are the keys in the file. The data field holds a second JSON document as text, for
// example {"visits":"3"}, hence the two parses on loading.
void AndroidStorageHandler::SerializedJson::Declare(ClassBuilder& c) {
  c.Field("createdAt", &SerializedJson::createdAt);
  c.Field("version", &SerializedJson::version);
  c.Field("data", &SerializedJson::data);
}

void AndroidStorageHandler::Initialize() {
  // Set before the checks and kept whatever they say, so a permission granted later has no effect
  // on this handler.
  if (std::exchange(m_IsInitialized, true)) return;
  bool isAllowed = !m_FileName.empty() &&
                   AndroidPermissionUtil::IsPermissionGranted(ReadExternalStoragePermission) &&
                   AndroidPermissionUtil::IsPermissionGranted(WriteExternalStoragePermission) &&
                   AndroidExternalStorageUtil::IsExternalStorageMounted();
  fs::path folder = isAllowed ? AndroidExternalStorageUtil::GetExternalPublicDirectory() : "";
  m_IsSupported = !folder.empty();
  Log(Format("Are External storage features supported? [{0}]", m_IsSupported));
  if (!m_IsSupported) return;

  m_ExternalStorageFilePath = folder / m_FileName;
  LoadStorageData();
  // Loading switches the support off when the file is there but cannot be read. The listed changes
  // then wait in the preferences for a later start.
  if (!m_IsSupported) return;
  const Json changedKeys = GetChangedKeys();
  // Changes that never reached the file win over it: if it says 3 for "visits" and the preferences
  // say 4, then 4 is taken. A listed key that is gone from the preferences is removed.
  for (const Json& key : changedKeys.Elements()) TakeFromPreferences(key.AsText());
  if (changedKeys.Size() > 0) RequestStorageSave();
  // Saves may start only after the loading, or they would replace the file with incomplete values.
  if (AndroidStorageSaveWatcher* watcher = AndroidStorageSaveWatcher::GetInstance()) {
    watcher->OnLeaving.Add<&AndroidStorageHandler::SaveIfRequested>(*this);
    watcher->StartTask(StorageSaveWatcherRoutine());
  }
}

bool AndroidStorageHandler::IsSupported() {
  Initialize();
  return m_IsSupported;
}

// ---- Reading ----

AndroidStorageHandler::Storage::iterator AndroidStorageHandler::Find(std::string_view key) {
  return std::ranges::find(m_Storage, key, &Storage::value_type::first);
}

bool AndroidStorageHandler::DiskStoreContainsKey(std::string_view key) {
  Initialize();
  return Find(key) != m_Storage.end();
}

bool AndroidStorageHandler::PreferencesStoreContainsKey(std::string_view key) {
  Initialize();
  return Preferences::Has(key);
}

bool AndroidStorageHandler::StoreContainsKey(std::string_view key) {
  return DiskStoreContainsKey(key) || PreferencesStoreContainsKey(key);
}

std::optional<std::string> AndroidStorageHandler::ReadStringFromStore(std::string_view key) {
  if (!DiskStoreContainsKey(key)) {
    if (!PreferencesStoreContainsKey(key)) return {};
    Log(Format("Key {0} is missing from the disk storage and was copied from the preferences", key));
    TakeFromPreferences(key);
    RequestStorageSave();
  }
  return Find(key)->second;
}

template <class T>
T AndroidStorageHandler::ReadValue(std::string_view key, T defaultValue,
                                   std::optional<T> (*convert)(std::string_view)) {
  // A missing key gives the default silently. A text that convert refuses gives it too, but with
  // an error in the log, and the text stays stored.
  std::optional<std::string> text = ReadStringFromStore(key);
  if (!text) return defaultValue;
  std::optional<T> value = convert(*text);
  if (!value) LogError(Format("Could not get value for key {0} : {1}", key, "it is of another type"));
  return value.value_or(defaultValue);
}

double AndroidStorageHandler::ReadDoubleFromStore(std::string_view key, double defaultValue) {
  return ReadValue(key, defaultValue, &StoredText::ToDouble);
}

int AndroidStorageHandler::ReadIntFromStore(std::string_view key, int defaultValue) {
  return ReadValue(key, defaultValue, &StoredText::ToInt);
}

bool AndroidStorageHandler::ReadBoolFromStore(std::string_view key, bool defaultValue) {
  return ReadValue(key, defaultValue, &StoredText::ToBool);
}

DateTime AndroidStorageHandler::ReadDateTimeFromStore(std::string_view key, DateTime defaultValue) {
  std::optional<std::string> text = ReadStringFromStore(key);
  return text ? DateTimeUtil::ToDateTime(*text) : defaultValue;
}

// ---- Writing ----

void AndroidStorageHandler::SetStringInStore(std::string_view key, std::string_view value) {
  Initialize();
  // One such text would make the whole file unreadable.
  if (!IsUtf8(key) || !IsUtf8(value))
    return Engine::Log::Error(nullptr, "[AndroidStorage] The value of {0} is not kept: it is not UTF-8.",
                              key);
  // The preferences come first, because CommitChange copies the value from there.
  Preferences::SetText(key, value);
  CommitChange(key);
}

void AndroidStorageHandler::WriteDoubleToStore(std::string_view key, double value) {
  SetStringInStore(key, StoredText::FromDouble(value));
}

void AndroidStorageHandler::WriteIntToStore(std::string_view key, int value) {
  SetStringInStore(key, std::to_string(value));
}

void AndroidStorageHandler::WriteBoolToStore(std::string_view key, bool value) {
  SetStringInStore(key, value ? "True" : "False");
}

void AndroidStorageHandler::WriteDateTimeToStore(std::string_view key, DateTime dateTime) {
  SetStringInStore(key, DateTimeUtil::ToString(dateTime));
}

bool AndroidStorageHandler::DeleteStringFromStore(std::string_view key) {
  if (!StoreContainsKey(key)) return false;
  Preferences::Delete(key);
  // Also removes a key that only the file knew: it is missing from the preferences, so it is
  // dropped from m_Storage too.
  CommitChange(key);
  return true;
}

// Makes m_Storage agree with the preferences for one key, by adding, replacing or erasing. Call it
// only for a changed key or one that m_Storage lacks: after a new installation the preferences may
// be empty, and it would erase values that only the file has.
void AndroidStorageHandler::TakeFromPreferences(std::string_view key) {
  auto found = Find(key);
  if (!Preferences::Has(key)) {
    if (found != m_Storage.end()) m_Storage.erase(found);
  } else if (found != m_Storage.end()) {
    found->second = Preferences::GetText(key);
  } else {
    m_Storage.emplace_back(key, Preferences::GetText(key));
  }
}

void AndroidStorageHandler::CommitChange(std::string_view key) {
  // Also without a file: an older one may be back with the permissions.
  const Json changedKeys = GetChangedKeys();
  if (std::ranges::find(changedKeys.Elements(), Json(key)) == changedKeys.Elements().end()) {
    Json longer = changedKeys;
    longer.Append(key);
    Preferences::SetText(ChangedKeys, longer.ToText());
  }
  // Saves the value and the list of changed keys before the file is tried, so that the next start
  // can repeat the change.
  Preferences::Save();
  TakeFromPreferences(key);
  RequestStorageSave();
}

// ---- The file ----

void AndroidStorageHandler::LoadStorageData() {
  std::error_code ignored;
  // Only a clear "not found" counts as no file. Other trouble leads on to the read, whose failure
  // switches the support off, so that no save replaces the file.
  if (fs::status(m_ExternalStorageFilePath, ignored).type() == fs::file_type::not_found) return;
  Log(Format("Loading storage data from existing file at path [{0}]", m_ExternalStorageFilePath));
  try {
    std::string error;
    std::optional<std::string> content = Files::Read(m_ExternalStorageFilePath, &error);
    // The next start may be able to read it. Until then it is as without a permission.
    m_IsSupported = content.has_value();
    if (!content) throw std::runtime_error(error);
    if (content->starts_with(ByteOrderMark)) content->erase(0, ByteOrderMark.size());
    auto outer = JsonConvert::DeserializeObject<SerializedJson>(
        SanitizeDecryptedJSON(AESHasher::Decrypt(m_EncryptionKey, *content)));
    auto inner = JsonConvert::DeserializeObject<Json>(outer.data);
    if (!inner.IsObject()) throw std::runtime_error("it holds no keys and values");
    // Filled apart and moved at the end, so that one bad value leaves no half-loaded storage. Null
    // values are skipped.
    Storage storage;
    for (const auto& [key, value] : inner.GetMembers())
      if (value.IsText())
        storage.emplace_back(key, value.AsText());
      else if (!value.IsNull())
        throw std::runtime_error("the value of " + key + " is no text");
    m_Storage = std::move(storage);
  } catch (const std::exception& exception) {
    LogError(Format("Failed to read storage JSON from path {0}. Reason: {1}", m_ExternalStorageFilePath,
                    exception.what()));
    // Moved away so that the next save does not overwrite it. If that fails, the flag makes the
    // save try again first.
    m_HasUnreadableFile = m_IsSupported && !MoveUnreadableFileAside();
  }
}

std::string AndroidStorageHandler::SanitizeDecryptedJSON(std::string text) {
  // The cipher leaves its zero padding at the end; a JSON parser skips spaces there.
  std::ranges::replace(text, '\0', ' ');
  return text;
}

bool AndroidStorageHandler::MoveUnreadableFileAside() {
  std::error_code error;
  std::string aside = m_ExternalStorageFilePath + ".broken";
  // Tries .broken, .broken-2, .broken-3 and so on, as the rename could replace an earlier one.
  for (int number = 2; fs::exists(aside, error); ++number)
    aside = Format("{0}.broken-{1}", m_ExternalStorageFilePath, number);
  fs::rename(m_ExternalStorageFilePath, aside, error);
  return !error || error == std::errc::no_such_file_or_directory;
}

void AndroidStorageHandler::RequestStorageSave() {
  // Without support no save is pending; the list of changed keys keeps the work for later.
  m_RequestStorageSave = m_IsSupported;
  // While the app is hidden or quits, no interval ends.
  if (World::Current().IsPaused()) SaveIfRequested();
}

void AndroidStorageHandler::SaveIfRequested() {
  if (m_RequestStorageSave) SaveStorageDataToDisk();
}

void AndroidStorageHandler::SaveStorageDataToDisk() {
  try {
    if (m_HasUnreadableFile && !MoveUnreadableFileAside())
      throw std::runtime_error("a file that cannot be read is in the way");
    // Cleared at once, or a later save would push aside the good file written below.
    m_HasUnreadableFile = false;
    fs::create_directories(fs::path(m_ExternalStorageFilePath).parent_path());
    Json inner = Json::Members(m_Storage.begin(), m_Storage.end());
    SerializedJson outer{.createdAt = DateTimeUtil::ToString(DateTimeUtil::Now()), .data = inner.ToText()};
    std::string content = AESHasher::Encrypt(m_EncryptionKey, JsonConvert::SerializeObject(outer));
    std::string error = Files::Replace(m_ExternalStorageFilePath, std::string(ByteOrderMark) + content);
    if (!error.empty()) throw std::runtime_error(error);
  } catch (const std::exception& exception) {
    return LogError(Format("Failed to write storage JSON to path {0}. Reason: {1}", m_ExternalStorageFilePath,
                           exception.what()));
  }
  // Reached only after the file was replaced. After a failure the request and the changed keys
  // stay, so the next interval tries again and the next start can repeat the changes.
  m_RequestStorageSave = false;
  Preferences::Delete(ChangedKeys);
  Preferences::Save();
}

FrameTask AndroidStorageHandler::StorageSaveWatcherRoutine() {
  for (;;) {
    // Writes within one interval share a single save, unless the world is paused.
    co_await Seconds(SaveInterval);
    SaveIfRequested();
  }
}

}  // namespace KippoUtils
