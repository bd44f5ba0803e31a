/*
 * Saves tiny photos and reads the files back to check where they go, how they are named and which
 * failures reach the caller. A save writes the app's own copy first and then one for the gallery,
 * and the two places treat a used name differently. The app's folder and the shared one both lie
 * in a temporary folder, so the tests leave the user's pictures alone.
 */
#include "photo/CameraRoll.h"

#include <gmock/gmock.h>

#include "engine/assets/AssetStore.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/device/Folders.h"
#include "engine/frame/World.h"
#include "photo/FolderGallery.h"
#include "tests/TemporaryFolder.h"

using namespace Engine;
using namespace KippoPhoto;
namespace fs = std::filesystem;

namespace {

struct CameraRollTest : testing::Test {
  // Stands before the paths built from it, since members are initialised in the order of their
  // declaration.
  Testing::TemporaryFolder folder;
  World world;
  fs::path own = folder.GetPath() / "own", shared = folder.GetPath() / "shared",
           gallery = shared / "Pictures";

  CameraRollTest() {
    Folders::SetPersistent(own);
    Folders::SetShared(shared);
  }
  static Texture& MakePhoto(Color32 color = {}) {
    auto& photo = AssetStore::Get().Create<Texture>();
    photo.SetPixels(1, 1, {color});
    return photo;
  }
  static Color32 ReadPhoto(const fs::path& file) {
    // Throws if nothing could be read, so a missing file fails the test instead of giving a wrong
    // colour.
    std::string bytes = Files::Read(file).value();
    Texture& photo = MakePhoto();
    EXPECT_TRUE(photo.ReadData(std::vector<uint8_t>(bytes.begin(), bytes.end())));
    return photo.GetPixels()[0];
  }
};

TEST_F(CameraRollTest, APhotoIsNamedByTheLocalTime) {
  std::tm local{};
  strptime("2027-01-02 13:05:09", "%F %T", &local);
  // strptime leaves this field alone; -1 makes mktime work out whether summer time applies, so the
  // hour stays 13.
  local.tm_isdst = -1;
  // 7900 microseconds are 7.9 milliseconds; the name says 007, so the rest is cut off, not rounded
  // up.
  auto time = std::chrono::system_clock::from_time_t(std::mktime(&local)) + std::chrono::microseconds(7900);
  EXPECT_EQ(CameraRoll::GetDefaultFilename(time), "2027-01-02-130509.007.png");
}

TEST_F(CameraRollTest, ANameUsedAgainReplacesTheAppsFileButNothingInTheGallery) {
  const Color32 first(1, 2, 3), second(4, 5, 6);
  CameraRoll::Save(MakePhoto(first), "cat.png");
  CameraRoll::Save(MakePhoto(second), "cat.png");
  EXPECT_EQ(ReadPhoto(own / "cat.png"), second);
  EXPECT_EQ(ReadPhoto(gallery / "cat.png"), first);
  EXPECT_EQ(ReadPhoto(gallery / "cat-2.png"), second);
}

TEST_F(CameraRollTest, WhatGoesWrongReachesTheCaller) {
  EXPECT_THROW(CameraRoll::Save(MakePhoto(), "../outside.png"), std::invalid_argument);
  // A folder with the photo's name cannot be replaced by a file.
  fs::create_directory(own / "folder.png");
  EXPECT_THROW(CameraRoll::Save(MakePhoto(), "folder.png"), std::runtime_error);

  DeviceProfile profile;
  profile.Permissions["android.permission.WRITE_EXTERNAL_STORAGE"] = PermissionAnswer::Denied;
  Device::SetProfile(profile);
  EXPECT_THROW(CameraRoll::Save(MakePhoto(), "denied.png"), std::runtime_error);
  // Also shows that the two failures above never got as far as the gallery.
  EXPECT_FALSE(fs::exists(gallery));

  Device::SetProfile({});
  // The denied save had already written its own copy, so denied.png is a file and no folder can be
  // made below it. The gallery fails, but the app's copy of the next photo is kept.
  CameraRoll::SetGallery(std::make_shared<FolderGallery>(own / "denied.png" / "below a file"));
  EXPECT_THROW(CameraRoll::Save(MakePhoto(), "kept.png"), std::runtime_error);
  EXPECT_TRUE(fs::exists(own / "kept.png"));
}

TEST_F(CameraRollTest, TheUsersPicturesFolderIsTheOneThatTheDesktopNames) {
  EXPECT_EQ(FolderGallery::FindUserFolder("/me", own), "/me/Pictures");
  // Covers a leading space and $HOME, escaped quotes, a line that is commented out, the home
  // folder itself, and a relative path. The last three fall back to Pictures.
  const std::pair<const char*, const char*> cases[] = {
      {"XDG_MUSIC_DIR=\"$HOME/Musik\"\n XDG_PICTURES_DIR=\"$HOME/Bilder\"\n", "/me/Bilder"},
      {R"(XDG_PICTURES_DIR="/disk/Our \"best\" ones")", "/disk/Our \"best\" ones"},
      {R"(# XDG_PICTURES_DIR="/disk")", "/me/Pictures"},
      {R"(XDG_PICTURES_DIR="$HOME/")", "/me/Pictures"},
      {R"(XDG_PICTURES_DIR="anywhere")", "/me/Pictures"}};
  for (const auto& [text, expected] : cases) {
    Files::Replace(own / "user-dirs.dirs", text);
    EXPECT_EQ(FolderGallery::FindUserFolder("/me", own), expected) << text;
  }
}

}  // namespace
