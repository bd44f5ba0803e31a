#include <gmock/gmock.h>

#include <fstream>

#include "engine/core/DefaultLogHandler.h"
#include "engine/device/Device.h"
#include "engine/device/Folders.h"
#include "engine/frame/World.h"
#include "tests/TemporaryFolder.h"
#include "utils/device/AndroidDiskUtil.h"
#include "utils/device/AndroidExternalStorageUtil.h"
#include "utils/device/AndroidPermissionUtil.h"
#include "utils/device/NativeDevice.h"

using namespace Engine;
using namespace KippoUtils;

namespace {

struct DeviceUtilTest : testing::Test, Referable {
  // Declared before the world, so the folder is destroyed after it.
  Testing::TemporaryFolder folder;
  World world;
  std::vector<std::string> errors;

  DeviceUtilTest() {
    Folders::SetPersistent(folder.GetPath() / "own");
    // Several levels of this path do not exist, which lets a test ask about storage before
    // anything has made it.
    Folders::SetShared(folder.GetPath() / "not/made/yet");
    DefaultLogHandler::Get()->OnMessage.Add<&DeviceUtilTest::OnMessage>(*this);
  }
  void OnMessage(const LogMessage& message) {
    if (message.Type == LogType::Error) errors.push_back(message.Text);
  }
};

struct Disk final : IDiskUtil {
  int64_t Available = 0;
  int64_t GetAvailableBytes(bool) override { return Available; }
  // The odd 9 bytes put a tenth of the external total at 6,400,000,000.9, between two whole
  // numbers of bytes. The two totals also differ enough to show which storage was asked about.
  int64_t GetTotalBytes(bool externalStorage) override { return externalStorage ? 64'000'000'009 : 1000; }
};

// Implements the three interfaces at once, so that one object can fill every slot of NativeDevice.
struct BrokenDevice final : IDiskUtil, IExternalStorageUtil, IPermissionStatus {
  [[noreturn]] static void Fail() { throw std::runtime_error("asleep"); }
  int64_t GetAvailableBytes(bool) override { Fail(); }
  int64_t GetTotalBytes(bool) override { Fail(); }
  bool IsExternalStorageReadAndWritable() override { Fail(); }
  std::string GetExternalPublicDirectory() override { Fail(); }
  bool IsPermissionGranted(std::string_view) override { Fail(); }
  bool HasAskedForPermission(std::string_view) override { Fail(); }
};

TEST_F(DeviceUtilTest, SpaceIsLowFromATenthDown) {
  auto disk = std::make_shared<Disk>();
  NativeDevice::Get().Disk = disk;
  // Just under a tenth of the external total, so low there, but far above the internal tenth of
  // 100 bytes. One byte more, 6,400,000,001, is over the external limit.
  disk->Available = 6'400'000'000;
  EXPECT_TRUE(AndroidDiskUtil::IsAvailableDiskSpaceLow(true));
  EXPECT_FALSE(AndroidDiskUtil::IsAvailableDiskSpaceLow(false));
  ++disk->Available;
  EXPECT_FALSE(AndroidDiskUtil::IsAvailableDiskSpaceLow(true));
}

TEST_F(DeviceUtilTest, ThisMachineAnswersForAFolderThatIsNotMadeYet) {
  for (bool externalStorage : {false, true}) {
    EXPECT_GT(AndroidDiskUtil::AvailableBytes(externalStorage), 0);
    EXPECT_GE(AndroidDiskUtil::TotalBytes(externalStorage), AndroidDiskUtil::AvailableBytes(externalStorage));
  }
  EXPECT_TRUE(AndroidExternalStorageUtil::IsExternalStorageMounted());
  // Asking for the directory or its space must not create it.
  EXPECT_FALSE(std::filesystem::exists(AndroidExternalStorageUtil::GetExternalPublicDirectory()));
  // A plain file now has the name of a parent folder, so the shared path can't be made. The
  // temporary stream closes at the end of the statement, before the next question. This counts as
  // not mounted, without an error in the log.
  std::ofstream(folder.GetPath() / "not") << "a file is in the way";
  EXPECT_FALSE(AndroidExternalStorageUtil::IsExternalStorageMounted());
  EXPECT_THAT(errors, testing::IsEmpty());
}

TEST_F(DeviceUtilTest, PermissionsComeFromTheSettings) {
  std::ofstream(folder.GetPath() / "device.json")
      << R"({"Permissions": {"no": "Denied", "new": "NotAsked"}})";
  DeviceProfile profile;
  ASSERT_EQ(profile.Load(folder.GetPath() / "device.json"), "");
  Device::SetProfile(profile);
  // A permission the profile doesn't name counts as granted and asked for. "Denied" means asked
  // but refused, "NotAsked" means neither.
  for (auto [name, isGranted, hasAsked] :
       {std::tuple{"other", true, true}, {"no", false, true}, {"new", false, false}}) {
    EXPECT_EQ(AndroidPermissionUtil::IsPermissionGranted(name), isGranted) << name;
    EXPECT_EQ(AndroidPermissionUtil::HasAskedForPermission(name), hasAsked) << name;
  }
}

TEST_F(DeviceUtilTest, FailuresAreLoggedAndCountAsNothing) {
  auto broken = std::make_shared<BrokenDevice>();
  NativeDevice::Get() = {broken, broken, broken};
  // With neither size to be had, space counts as low. This one call logs the first two errors
  // below, available bytes before total.
  EXPECT_TRUE(AndroidDiskUtil::IsAvailableDiskSpaceLow(true));
  EXPECT_FALSE(AndroidExternalStorageUtil::IsExternalStorageMounted());
  EXPECT_EQ(AndroidExternalStorageUtil::GetExternalPublicDirectory(), "");
  EXPECT_FALSE(AndroidPermissionUtil::IsPermissionGranted("camera"));
  EXPECT_FALSE(AndroidPermissionUtil::HasAskedForPermission("camera"));
  // ElementsAre compares the whole list in order, so an extra, missing or repeated message fails
  // as well.
  EXPECT_THAT(errors, testing::ElementsAre("Failed to get disk space availableBytes. Reason: asleep",
                                           "Failed to get disk space totalBytes. Reason: asleep",
                                           "Failed to check if external storage is mounted. Reason: asleep",
                                           "Failed to get external storage file path. Reason: asleep",
                                           "Failed to check if camera permission is granted. Reason: asleep",
                                           "Failed to check if camera permission was asked. Reason: asleep"));
}

}  // namespace
