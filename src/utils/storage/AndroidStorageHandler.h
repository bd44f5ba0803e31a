#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/core/ClassInfo.h"
#include "engine/frame/FrameTask.h"
#include "utils/dates/DateTimeUtil.h"
#include "utils/storage/AESHasher.h"

namespace KippoUtils {

// Texts by key, each kept in two places: at once in the preferences, and soon after in an encrypted file on
// the external storage, which outlives a new installation. The app has one; see AndroidStorage.
//
// The file's value goes first, but for the keys that were changed since it was last saved: the preferences
// list those, so nothing is lost when the app is killed. Without the permissions or the external storage
// there are only the preferences, and so until the next start when the file cannot be read. A broken file is
// moved aside. Main thread only.
class AndroidStorageHandler : public Engine::Referable {
 public:
  static constexpr char ReadExternalStoragePermission[] = "android.permission.READ_EXTERNAL_STORAGE";
  static constexpr char WriteExternalStoragePermission[] = "android.permission.WRITE_EXTERNAL_STORAGE";
  // Game seconds between two saves. It also saves when the app is hidden or quits.
  static constexpr float SaveInterval = 3;
  static constexpr int CurrentSerializationVersion = 1;

  // What the file holds, encrypted and in base64, after a byte-order mark.
  struct SerializedJson {
    static void Declare(Engine::ClassBuilder& c);

    std::string createdAt;
    double version = CurrentSerializationVersion;
    // The JSON text of all keys and values.
    std::string data;
  };

  // The file is named by its path on the external storage. Without a name there is no file.
  AndroidStorageHandler(const AESHasher::Key& encryptionKey, std::string fileName)
      : m_EncryptionKey(encryptionKey), m_FileName(std::move(fileName)) {}

  // Whether values reach the file.
  bool IsSupported();
  bool StoreContainsKey(std::string_view key);

  std::optional<std::string> ReadStringFromStore(std::string_view key);
  // The default also stands for a text that is no such value.
  double ReadDoubleFromStore(std::string_view key, double defaultValue);
  int ReadIntFromStore(std::string_view key, int defaultValue);
  bool ReadBoolFromStore(std::string_view key, bool defaultValue);
  // A text that is no date gives DateTimeUtil::MinValue, not the default.
  DateTime ReadDateTimeFromStore(std::string_view key, DateTime defaultValue);

  // What is not UTF-8 is refused with an error.
  void SetStringInStore(std::string_view key, std::string_view value);
  void WriteDoubleToStore(std::string_view key, double value);
  void WriteIntToStore(std::string_view key, int value);
  void WriteBoolToStore(std::string_view key, bool value);
  // To the second.
  void WriteDateTimeToStore(std::string_view key, DateTime dateTime);
  // Whether the key was there.
  bool DeleteStringFromStore(std::string_view key);

 protected:
  // For whoever wants to follow what it does. They stay out of the log, as they may quote stored values.
  virtual void Log(const std::string& /*message*/) {}
  virtual void LogError(const std::string& /*message*/) {}

 private:
  // In the order in which they came.
  using Storage = std::vector<std::pair<std::string, std::string>>;

  void Initialize();
  Storage::iterator Find(std::string_view key);
  bool DiskStoreContainsKey(std::string_view key);
  bool PreferencesStoreContainsKey(std::string_view key);
  template <class T>
  T ReadValue(std::string_view key, T defaultValue, std::optional<T> (*convert)(std::string_view));
  // Makes the file's copy of a key what the preferences say.
  void TakeFromPreferences(std::string_view key);
  // Saves a changed preference, together with the note that the file lags behind it.
  void CommitChange(std::string_view key);

  void LoadStorageData();
  static std::string SanitizeDecryptedJSON(std::string text);
  bool MoveUnreadableFileAside();
  void RequestStorageSave();
  void SaveIfRequested();
  void SaveStorageDataToDisk();
  Engine::FrameTask StorageSaveWatcherRoutine();

  bool m_IsInitialized = false;
  bool m_IsSupported = false;
  // The file's copy.
  Storage m_Storage;
  std::string m_ExternalStorageFilePath;
  bool m_RequestStorageSave = false;
  // It still lies where the next save would overwrite it.
  bool m_HasUnreadableFile = false;
  AESHasher::Key m_EncryptionKey;
  std::string m_FileName;
};

}  // namespace KippoUtils
