/*
 * Checks a store that keeps values in an encrypted file on shared storage and in the preferences,
 * so that they outlive both a new installation and a sudden end. The fixture plays the app's life
 * by ending and rebuilding world and store around two folders, of which a new installation empties
 * only the app's own. Saves happen while frames run, so a test sets values, runs three seconds and
 * then decrypts the file to compare its JSON. The last two tests use the app's static store, which
 * depends on a settings asset.
 */
#include "utils/storage/AndroidStorage.h"

#include <gmock/gmock.h>
#include <sys/resource.h>
#include <sys/wait.h>

#include <csignal>
#include <fstream>

#include "engine/assets/AssetLibrary.h"
#include "engine/assets/Resources.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/device/Preferences.h"
#include "engine/frame/World.h"
#include "tests/ResourceLimit.h"
#include "tests/TemporaryFolder.h"
#include "tests/engine/Recorder.h"
#include "tests/engine/SetFields.h"
#include "utils/storage/AndroidStorageSettings.h"

using namespace Engine;
using namespace KippoUtils;
using namespace std::chrono_literals;
namespace fs = std::filesystem;

namespace {

const AESHasher::Key Key{1, 2, 3};

// Collects the errors so that a test can count them.
struct Store final : AndroidStorageHandler {
  Store() : AndroidStorageHandler(Key, "toys/backup.dat") {}
  void LogError(const std::string& message) override { Errors.push_back(message); }
  std::vector<std::string> Errors;
};

struct AndroidStorageTest : testing::Test {
  // Declared first and so destroyed last: the end of the world may still write into it.
  Testing::TemporaryFolder folder;
  fs::path own = folder.GetPath() / "own", shared = folder.GetPath() / "shared",
           file = shared / "toys/backup.dat";
  // The store must outlive the world, whose end makes it save once more. Hence the world is
  // declared after it and destroyed before it.
  std::optional<Store> store;
  std::optional<World> world;

  AndroidStorageTest() { Start(); }

  void Start() {
    // The old world ends while the old store still exists, so that unsaved changes reach the file
    // before both are replaced.
    world.reset();
    world.emplace();
    Folders::SetPersistent(own);
    Folders::SetShared(shared);
    store.emplace();
  }
  void Reinstall() {
    // Ending the world can still write, so the folder is removed only afterwards. The shared file
    // stays.
    world.reset();
    fs::remove_all(own);
    Start();
  }
  // Starts with the files as they are now, as if the app had no chance to end.
  void StartAfterKill() {
    // Ending the world saves, which a killed app could not do. So the files are copied first and
    // put back once the world has gone.
    Testing::TemporaryFolder copy;
    fs::copy(folder.GetPath(), copy.GetPath(), fs::copy_options::recursive);
    world.reset();
    fs::remove_all(folder.GetPath());
    fs::copy(copy.GetPath(), folder.GetPath(), fs::copy_options::recursive);
    Start();
  }
  void Run(double seconds) {
    // A quarter has an exact binary form, so the steps add up without rounding: Run(3) is twelve
    // frames.
    for (; seconds > 0; seconds -= 0.25) world->RunFrame(0.25);
  }
  // The keys and values in the file, as JSON.
  std::string ReadFile() const {
    std::optional<std::string> content = Files::Read(file);
    if (!content) return "no file";
    // The first three bytes are a byte order mark in front of the base64. Going through c_str()
    // ends the text at the first zero byte, which drops the filling of the last block. The value
    // of "data" is itself JSON in a string.
    return Json::Parse(AESHasher::Decrypt(Key, content->substr(3)).c_str())["data"].AsText();
  }
  void WriteFile(const std::string& content) const {
    fs::create_directories(file.parent_path());
    std::ofstream(file) << content;
  }
  // Builds content the store can read, without the byte order mark it writes itself.
  static std::string Wrap(const std::string& data, const AESHasher::Key& key = Key) {
    return AESHasher::Encrypt(key, Json(Json::Members{{"data", data}}).ToText());
  }
};

TEST_F(AndroidStorageTest, ChangesReachTheFileOnceInAnInterval) {
  // The first change starts an interval of three seconds. Those made after one second do not
  // prolong it: at 2.75 there is still no file, at 3 all of them are saved together.
  store->SetStringInStore("toy", "a");
  Run(1);
  store->SetStringInStore("animal", "\"bär\"");
  store->SetStringInStore("toy", "b");
  Run(1.75);
  EXPECT_EQ(ReadFile(), "no file");
  Run(0.25);
  // A key that is set again keeps its place in the order.
  EXPECT_EQ(ReadFile(), R"({"toy":"b","animal":"\"bär\""})");
  // Without a new change nothing is written, even after two more intervals.
  fs::remove(file);
  Run(7);
  EXPECT_EQ(ReadFile(), "no file");
}

TEST_F(AndroidStorageTest, ValuesOfAllTypesOutliveTheInstallation) {
  const DateTime date = std::chrono::local_days(2024y / 2 / 29) + 23h + 59s;
  store->WriteIntToStore("int", -7);
  store->WriteDoubleToStore("round", 100000);
  store->WriteDoubleToStore("sum", 0.1 + 0.2);
  store->WriteDoubleToStore("huge", 1e300);
  store->WriteBoolToStore("bool", true);
  // Fractions of a second are not kept, so the date read back equals the one without the 999
  // milliseconds.
  store->WriteDateTimeToStore("date", date + 999ms);
  // The preferences go with the installation, so what is read from here on comes from the file.
  Reinstall();
  EXPECT_EQ(ReadFile(), R"({"int":"-7","round":"100000","sum":"0.30000000000000004","huge":"1E+300",)"
                        R"("bool":"True","date":"2024-02-29 23:00:59Z"})");
  EXPECT_EQ(store->ReadIntFromStore("int", 0), -7);
  EXPECT_EQ(store->ReadDoubleFromStore("int", 0), -7);
  EXPECT_EQ(store->ReadDoubleFromStore("sum", 0), 0.1 + 0.2);
  EXPECT_EQ(store->ReadDoubleFromStore("huge", 0), 1e300);
  EXPECT_TRUE(store->ReadBoolFromStore("bool", false));
  EXPECT_EQ(store->ReadDateTimeFromStore("date", {}), date);
  // A text that is no date gives the smallest date; only a missing key gives the default passed
  // in.
  EXPECT_EQ(store->ReadDateTimeFromStore("bool", date), DateTimeUtil::MinValue);
  EXPECT_EQ(store->ReadDateTimeFromStore("missing", date), date);
  EXPECT_EQ(store->ReadStringFromStore("missing"), std::nullopt);
}

TEST_F(AndroidStorageTest, TextsThatAreNoSuchValueGiveTheDefault) {
  struct Case {
    const char* Text;
    double Double = 9;
    int Int = 9;
    bool Bool = true;
  };
  // The fields of a case are the results expected for each type. Those left out equal the defaults
  // passed to the store, which means that the text is refused. A single comma counts as a decimal
  // point, so "-1,5" is -1.5, but "1,000.5" is refused. 2147483648 is one more than an int can
  // hold, so only the double is read. "0" is not a bool.
  for (Case one : {Case{" +7 ", 7, 7},
                   {"-1,5", -1.5},
                   {"1,5E+20", 1.5e20},
                   {"2147483648", 2147483648.0},
                   {"1,000.5"},
                   {"1,2,3"},
                   {"7 frogs"},
                   {"+-7"},
                   {""},
                   {"0", 0, 0},
                   {" fALSE ", 9, 9, false}}) {
    store->SetStringInStore("key", one.Text);
    EXPECT_EQ(store->ReadDoubleFromStore("key", 9), one.Double) << one.Text;
    EXPECT_EQ(store->ReadIntFromStore("key", 9), one.Int) << one.Text;
    EXPECT_EQ(store->ReadBoolFromStore("key", true), one.Bool) << one.Text;
  }
}

TEST_F(AndroidStorageTest, TheFileGoesFirstAndIsFilledFromThePreferences) {
  // The store reads its file at first use, so content may still be placed after Start. It accepts
  // a file without the mark and with a line end.
  WriteFile(Wrap(R"({"both":"file","nothing":null})") + "\n");
  for (const char* key : {"both", "read", "deleted"}) Preferences::SetText(key, "preference");
  EXPECT_EQ(store->ReadStringFromStore("both"), "file");
  // Asking for a key or reading it brings it from the preferences into the file. "deleted" is not
  // asked for and so stays out, and the null disappears.
  EXPECT_TRUE(store->StoreContainsKey("read"));
  EXPECT_EQ(store->ReadStringFromStore("read"), "preference");
  Run(3);
  EXPECT_EQ(ReadFile(), R"({"both":"file","read":"preference"})");
  for (const char* key : {"both", "deleted"}) {
    // One call removes the key from both places. If either kept it, the second call would find it
    // again.
    EXPECT_TRUE(store->DeleteStringFromStore(key));
    EXPECT_FALSE(store->DeleteStringFromStore(key));
  }
  Run(3);
  EXPECT_EQ(ReadFile(), R"({"read":"preference"})");
}

TEST_F(AndroidStorageTest, AfterAKillThePreferencesDecideForWhatWasNotSaved) {
  for (const char* key : {"kept", "changed", "deleted"}) store->SetStringInStore(key, "old");
  Run(3);
  // Not through the store, so the file's value holds.
  Preferences::SetText("kept", "other");
  store->SetStringInStore("changed", "new");
  store->DeleteStringFromStore("deleted");
  // The second kill comes before anything was saved, so the first start must not forget which
  // changes are still missing from the file.
  for (int kills = 0; kills < 2; ++kills) {
    StartAfterKill();
    EXPECT_EQ(store->ReadStringFromStore("changed"), "new");
    EXPECT_FALSE(store->StoreContainsKey("deleted"));
  }
  Run(3);
  EXPECT_EQ(ReadFile(), R"({"kept":"old","changed":"new"})");
}

// The system stops a process whose file grows beyond a limit, so a kill can be placed after any byte.
TEST_F(AndroidStorageTest, AKillInTheMiddleOfASaveLosesNothing) {
  // Lengthens the file, which gives more places to stop at.
  const std::string ballast(200, 'x');
  store->SetStringInStore("ballast", ballast);
  store->WriteIntToStore("count", -1);
  // Empties the preferences, so that the file alone holds the ballast.
  Reinstall();
  const auto size = static_cast<int>(fs::file_size(file));
  // The number is both the limit for this round and the value stored, so a value left from an
  // earlier round would be noticed.
  for (int bytes = 0; bytes < size; bytes += 7) {
    // Ended before the fork, so that parent and child do not both hold a live world over the same
    // files. The child and later the parent start their own.
    world.reset();
    pid_t child = fork();
    if (child == 0) {
      close(STDERR_FILENO);
      close(STDOUT_FILENO);
      Start();
      store->WriteIntToStore("count", bytes);
      // Passing the limit raises this signal. Turning it into SIGKILL ends the process on the
      // spot, without destructors, and lets the parent recognise the cause.
      std::signal(SIGXFSZ, [](int) { raise(SIGKILL); });
      rlimit limit{static_cast<rlim_t>(bytes), static_cast<rlim_t>(bytes)};
      // Set only after the value went to the store, so that the preferences have it and the limit
      // strikes the save.
      setrlimit(RLIMIT_FSIZE, &limit);
      Run(3);
      // Reached only if the save was not stopped, which the parent then reports as a failure. It
      // also keeps the child from going on with the tests.
      _exit(0);
    }
    int status = 0;
    waitpid(child, &status, 0);
    ASSERT_TRUE(WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL) << bytes;
    Start();
    // The count comes from the preferences, as its save was cut short, while the ballast shows
    // that the earlier file is still whole.
    ASSERT_EQ(store->ReadIntFromStore("count", -2), bytes);
    // Only the file has it.
    ASSERT_EQ(store->ReadStringFromStore("ballast"), ballast) << bytes;
  }
}

TEST_F(AndroidStorageTest, SavesWhenTheAppIsHiddenAndUntilItsVeryEnd) {
  store->SetStringInStore("when", "playing");
  // Pausing saves at once instead of waiting for the interval.
  world->SetPaused(true);
  EXPECT_EQ(ReadFile(), R"({"when":"playing"})");
  world->SetPaused(false);

  // The action captures nothing and so reaches the store through a static pointer.
  static Store* s_Store;
  s_Store = &*store;
  auto& last = SceneObject::Create("Last").AddComponent<Testing::Recorder>();
  last.When = "destroy";
  last.Action = [](Testing::Recorder&) { s_Store->SetStringInStore("when", "destroyed"); };
  // The recorder sets its value while the world is being taken down, so the last save must come
  // after the scene's objects have gone.
  world.reset();
  EXPECT_EQ(ReadFile(), R"({"when":"destroyed"})");
}

TEST_F(AndroidStorageTest, AFailedSaveIsTriedAgain) {
  store->SetStringInStore("toy", "ball");
  fs::create_directories(shared);
  // A plain file where a folder is needed makes the first save fail. A folder with something in
  // it, in the place of the file, makes the second fail.
  std::ofstream(shared / "toys") << "in the folder's way";
  Run(3);
  fs::remove(shared / "toys");
  fs::create_directories(file / "in the file's way");
  Run(3);
  EXPECT_THAT(store->Errors,
              testing::AllOf(testing::SizeIs(2), testing::Each(testing::StartsWith("Failed to write"))));
  fs::remove_all(file);
  // Nothing was set again: the change is still pending from the failed attempts.
  Run(3);
  EXPECT_EQ(ReadFile(), R"({"toy":"ball"})");
}

TEST_F(AndroidStorageTest, FilesThatCannotBeReadAreAllKeptAside) {
  // In order: a mark with nothing behind it, no base64, a text cut short, another key, data that
  // is no object, and a value that is no text. The last one is refused as a whole, so its "a" is
  // not taken over either.
  const std::vector<std::string> broken = {"\xEF\xBB\xBF",
                                           "no base64!",
                                           Wrap(R"({"a":"b"})").substr(0, 20),
                                           Wrap(R"({"a":"b"})", {4, 5, 6}),
                                           Wrap("[]"),
                                           Wrap(R"({"a":"b","c":{}})")};
  for (const std::string& content : broken) {
    Start();
    WriteFile(content);
    EXPECT_FALSE(store->StoreContainsKey("a"));
    store->SetStringInStore("toy", "ball");
    Run(3);
    EXPECT_EQ(ReadFile(), R"({"toy":"ball"})");
  }
  std::vector<std::string> aside;
  // All six must be found beside the file, so a later one may not overwrite an earlier one.
  for (const fs::path& other : fs::directory_iterator(file.parent_path()))
    if (other != file) aside.push_back(*Files::Read(other));
  EXPECT_THAT(aside, testing::UnorderedElementsAreArray(broken));
}

TEST_F(AndroidStorageTest, AFileThatCannotBeReadForAMomentCatchesUpAtTheNextStart) {
  for (const char* key : {"kept", "changed"}) store->SetStringInStore(key, "old");
  // From here on "kept" is in the file only, so a save made without having read the file would
  // lose it.
  Reinstall();
  {
    // With no file handles left, opening fails although the file is intact. The limit ends with
    // this block.
    const Testing::ResourceLimit noFiles(RLIMIT_NOFILE, 0);
    EXPECT_FALSE(store->IsSupported());
  }
  store->SetStringInStore("changed", "new");
  // The new store can read the file and adds the change that meanwhile went to the preferences.
  Start();
  EXPECT_EQ(store->ReadStringFromStore("kept"), "old");
  EXPECT_EQ(store->ReadStringFromStore("changed"), "new");
}

TEST_F(AndroidStorageTest, BytesThatAreNoTextDoNotSpoilTheFile) {
  store->SetStringInStore("toy", "ball");
  // A lone 0xFF is not valid UTF-8. It is refused both as a value and as a key, and the earlier
  // value stays.
  store->SetStringInStore("toy", "\xFF");
  store->SetStringInStore("\xFF", "ball");
  Reinstall();
  EXPECT_EQ(ReadFile(), R"({"toy":"ball"})");
}

TEST_F(AndroidStorageTest, WithoutAPermissionThePreferencesKeepValuesUntilItIsBack) {
  for (const char* permission :
       {Store::ReadExternalStoragePermission, Store::WriteExternalStoragePermission}) {
    store->SetStringInStore("toy", "old");
    // Ending the old world saves "old", so the file exists before the permission is taken away.
    Start();
    DeviceProfile profile;
    // Lacking either of the two is enough to make the file unusable.
    profile.Permissions[permission] = PermissionAnswer::Denied;
    Device::SetProfile(profile);
    EXPECT_FALSE(store->IsSupported());
    store->SetStringInStore("toy", "new");
    EXPECT_EQ(store->ReadStringFromStore("toy"), "new");
    Start();
    // The new value could not be saved, so the file is behind. The preferences must win for this
    // key.
    EXPECT_EQ(ReadFile(), R"({"toy":"old"})");
    EXPECT_EQ(store->ReadStringFromStore("toy"), "new");
  }
}

TEST_F(AndroidStorageTest, TheOpensslCommandWritesAndReadsTheAppsFile) {
  // The static store derives its key from these settings, so they are filled in before its first
  // use.
  Testing::SetFields(*Resources::Load<AndroidStorageSettings>(AndroidStorageSettings::ResourceName),
                     Json::Members{{"PassPhrase", "frogs hop"}, {"Salt", "ducks swim"}});
  auto run = [&](const std::string& command) {
    // Derives 16 bytes, removes the colons openssl prints between them and uses the result as key
    // and as initial vector. The file's folder is named after the MD5 of the app's identifier.
    std::string script = "cd '" + folder.GetPath().string() + R"sh(' || exit
      key=$(openssl kdf -keylen 16 -kdfopt digest:SHA1 -kdfopt iter:1000 -kdfopt 'pass:frogs hop' \
        -kdfopt 'salt:ducks swim' PBKDF2 | tr -d :)
      cipher="openssl enc -aes-128-cbc -K $key -iv $key -nopad -a -A"
      file=shared/Wuppa/$(printf com.kippokippo.zimble | md5sum | cut -c1-32)/data/backup.dat
      )sh" + command;
    // A failed assertion leaves only this lambda; the test itself goes on.
    ASSERT_EQ(std::system(script.c_str()), 0) << command;
  };
  std::ofstream(folder.GetPath() / "in") << R"({"createdAt":"","version":1.0,"data":"{\"size\":\"2,5\"}"})";
  // As openssl is told not to pad, dd fills the last block with zero bytes up to 16.
  run("mkdir -p ${file%/*} && dd if=in bs=16 conv=sync status=none | $cipher >$file");
  EXPECT_EQ(AndroidStorage::ReadDoubleFromStore("size", 0), 2.5);

  AndroidStorage::SetStringInStore("animal", "Bär");
  Run(3);
  // The mark is copied as it is and only the rest, from the fourth byte on, is decrypted. The zero
  // bytes become underscores, which the pattern below can count.
  run("(head -c 3 $file && tail -c +4 $file | $cipher -d | tr '\\0' _) >out");
  EXPECT_THAT(*Files::Read(folder.GetPath() / "out"),
              testing::MatchesRegex("\xEF\xBB\xBF"
                                    R"(\{"createdAt":"[0-9-]{10} [0-9:]{8}Z","version":1\.0,)"
                                    R"("data":"\{\\"size\\":\\"2,5\\",\\"animal\\":\\"Bär\\"\}"\}_{1,15})"));
}

TEST_F(AndroidStorageTest, WithoutItsSettingsTheAppsStoreLeavesTheExternalStorageAlone) {
  // An empty archive holds no settings asset. Values must still be kept, but even the save at the
  // world's end may not create the shared folder.
  AssetLibrary::Get().SetBuiltIn(std::make_shared<AssetArchive>());
  AndroidStorage::WriteIntToStore("visits", 1);
  EXPECT_EQ(AndroidStorage::ReadIntFromStore("visits", 0), 1);
  world.reset();
  EXPECT_FALSE(fs::exists(shared));
}

}  // namespace
