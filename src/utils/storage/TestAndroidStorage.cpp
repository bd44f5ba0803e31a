#include "utils/storage/TestAndroidStorage.h"

#include "engine/core/Log.h"
#include "utils/device/AndroidPermissionUtil.h"
#include "utils/storage/AndroidStorage.h"

using namespace Engine;
using namespace std::chrono_literals;

namespace KippoUtils {
namespace {

constexpr char ExpectedString[] = "foo";
constexpr double ExpectedDouble = 48957.587;
constexpr int ExpectedInt = 54893;
constexpr DateTime ExpectedDate = std::chrono::local_days(2020y / 1 / 1) + 1h + 1min + 1s + 1ms;

const char* DescribePermissions() {
  if (!AndroidPermissionUtil::HasAskedForPermission(AndroidStorageHandler::ReadExternalStoragePermission))
    return "Android Storage: Read permission not given";
  if (!AndroidPermissionUtil::HasAskedForPermission(AndroidStorageHandler::WriteExternalStoragePermission))
    return "Android Storage: Write permission not given";
  return "Android Storage: Permissions given";
}

}  // namespace

void TestAndroidStorage::OnStart() {
  Log::Message(this, DescribePermissions());
  if (!AndroidStorage::IsSupported()) return Log::Message(this, "Storage not supported");
  Log::Message(this, "ANDROIDSTORAGETEST Storage passes stringKeyTest: {0}",
               AndroidStorage::StoreContainsKey("stringKey"));
  Log::Message(this, "ANDROIDSTORAGETEST Storage passes deletedKeyTest: {0}",
               !AndroidStorage::StoreContainsKey("deletedKey"));

  bool isStringKept = AndroidStorage::ReadStringFromStore("stringKey") == ExpectedString;
  bool isDoubleKept = AndroidStorage::ReadDoubleFromStore("doubleKey", 0) == ExpectedDouble;
  bool isIntKept = AndroidStorage::ReadIntFromStore("intKey", 0) == ExpectedInt;
  bool isBoolKept = AndroidStorage::ReadBoolFromStore("boolKey", false);
  // As texts, which have no milliseconds.
  std::string date =
      DateTimeUtil::ToString(AndroidStorage::ReadDateTimeFromStore("dateTimeKey", DateTimeUtil::MinValue));
  std::string expectedDate = DateTimeUtil::ToString(ExpectedDate);
  bool isDateKept = date == expectedDate;
  bool isPassed = isStringKept && isDoubleKept && isIntKept && isBoolKept && isDateKept;
  Log::Message(this, "ANDROIDSTORAGETEST Storage test passed: {0}", isPassed);
  if (!isPassed) {
    Log::Message(this, "{0} {1} {2} {3} {4}", isStringKept, isDoubleKept, isIntKept, isBoolKept, isDateKept);
    Log::Message(this, "{0}", date);
    Log::Message(this, "{0}", expectedDate);
    Log::Message(this, "{0}", isDateKept);
  }

  AndroidStorage::SetStringInStore("stringKey", ExpectedString);
  AndroidStorage::WriteDoubleToStore("doubleKey", ExpectedDouble);
  AndroidStorage::WriteIntToStore("intKey", ExpectedInt);
  AndroidStorage::WriteBoolToStore("boolKey", true);
  AndroidStorage::WriteDateTimeToStore("dateTimeKey", ExpectedDate);
  AndroidStorage::WriteIntToStore("deletedKey", 150);
  AndroidStorage::DeleteStringFromStore("deletedKey");
}

}  // namespace KippoUtils

ENGINE_CLASS(KippoUtils::TestAndroidStorage)
