#pragma once

#include "utils/storage/AndroidStorageHandler.h"

namespace KippoUtils {

// Values that stay between two runs, and also when the app is removed and installed again:
//
//   AndroidStorage::WriteIntToStore("visits", AndroidStorage::ReadIntFromStore("visits", 0) + 1);
//
// AndroidStorageHandler tells what each function does. The file's key comes from AndroidStorageSettings.
class AndroidStorage {
 public:
  // On the external storage; {0} is the MD5 digest of the app's package identifier.
  static constexpr char StorageFileNameFormat[] = "Wuppa/{0}/data/backup.dat";

  static bool IsSupported() { return GetHandler().IsSupported(); }
  static bool StoreContainsKey(std::string_view key) { return GetHandler().StoreContainsKey(key); }

  static std::optional<std::string> ReadStringFromStore(std::string_view key) {
    return GetHandler().ReadStringFromStore(key);
  }
  static double ReadDoubleFromStore(std::string_view key, double defaultValue) {
    return GetHandler().ReadDoubleFromStore(key, defaultValue);
  }
  static int ReadIntFromStore(std::string_view key, int defaultValue) {
    return GetHandler().ReadIntFromStore(key, defaultValue);
  }
  static bool ReadBoolFromStore(std::string_view key, bool defaultValue) {
    return GetHandler().ReadBoolFromStore(key, defaultValue);
  }
  static DateTime ReadDateTimeFromStore(std::string_view key, DateTime defaultValue) {
    return GetHandler().ReadDateTimeFromStore(key, defaultValue);
  }

  static void SetStringInStore(std::string_view key, std::string_view value) {
    GetHandler().SetStringInStore(key, value);
  }
  static void WriteDoubleToStore(std::string_view key, double value) {
    GetHandler().WriteDoubleToStore(key, value);
  }
  static void WriteIntToStore(std::string_view key, int value) { GetHandler().WriteIntToStore(key, value); }
  static void WriteBoolToStore(std::string_view key, bool value) {
    GetHandler().WriteBoolToStore(key, value);
  }
  static void WriteDateTimeToStore(std::string_view key, DateTime dateTime) {
    GetHandler().WriteDateTimeToStore(key, dateTime);
  }
  static bool DeleteStringFromStore(std::string_view key) { return GetHandler().DeleteStringFromStore(key); }

 private:
  static AndroidStorageHandler& GetHandler();
};

}  // namespace KippoUtils
