#include <fcntl.h>
#include <gmock/gmock.h>
#include <sys/socket.h>
#include <sys/stat.h>
#include <sys/un.h>
#include <unistd.h>

#include <array>
#include <filesystem>
#include <thread>

#include "engine/assets/AssetStore.h"
#include "engine/device/Files.h"
#include "engine/frame/World.h"
#include "engine/sound/SoundSystem.h"
#include "tests/TemporaryFolder.h"

using namespace Engine;

namespace {

// A sound card that is a file, and missing until its folder is made.
class FileCard {
 public:
  FileCard() {
    const std::string settings = m_Folder.GetPath() / "settings";
    Files::Replace(settings,
                   "drivers=wave\nsample-type=int16\nhrtf=false\n[wave]\nfile=" + m_File.string() + "\n");
    unsetenv("ALSOFT_DRIVERS");
    setenv("ALSOFT_CONF", settings.c_str(), 1);
  }
  void PlugIn() const { std::filesystem::create_directory(m_File.parent_path()); }
  // Whoever opens it waits until somebody reads what the answer names.
  std::string Hang() const {
    PlugIn();
    mkfifo(m_File.c_str(), 0600);
    // Good also when its folder has gone.
    return "/proc/self/fd/" + std::to_string(open(m_File.c_str(), O_PATH | O_CLOEXEC));
  }
  // What is heard a moment after the silence; 0 while there is nothing.
  int GetFirstLevel() const {
    constexpr size_t header = 128;
    constexpr std::ptrdiff_t moment = SoundDevice::Rate / 10 * 2;
    const std::string bytes = Files::Read(m_File).value_or("");
    std::vector<int16_t> samples(bytes.size() > header ? (bytes.size() - header) / 2 : 0);
    if (!samples.empty()) std::memcpy(samples.data(), &bytes[header], samples.size() * 2);
    const auto first = std::ranges::find_if(samples, [](int sample) { return std::abs(sample) > 100; });
    return samples.end() - first > moment ? first[moment] : 0;
  }

 private:
  Testing::TemporaryFolder m_Folder;
  const std::filesystem::path m_File = m_Folder.GetPath() / "card/sound.wav";
};

void PlayBeforeThereIsACard() {
  const FileCard card;
  World world;
  // Its level tells the second.
  AudioClip& tune = AssetStore::Get().Create<AudioClip>();
  std::vector<int16_t> samples(SoundDevice::Rate * 30);
  for (size_t i = 0; i < samples.size(); ++i)
    samples[i] = static_cast<int16_t>(1000 * (1 + i / SoundDevice::Rate));
  tune.SetSamples(SoundDevice::Rate, 1, std::move(samples));
  AudioSource& source = SceneObject::Create("Tune").AddComponent<AudioSource>();
  source.SetClip(&tune);

  EXPECT_FALSE(SoundSystem::Get().UseCard());
  source.Play();
  world.RunFrame(0.02);
  card.PlugIn();
  // The next look at the cards is some seconds away, by the clock of the frames.
  world.RunFrame(10);
  for (int frame = 0; frame < 500 && card.GetFirstLevel() == 0; ++frame) {
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
    world.RunFrame(0.02);
  }
  ASSERT_GT(card.GetFirstLevel(), 0) << "Nothing is heard.";
  // In the middle, each ear hears 0.6 of it.
  EXPECT_NEAR(card.GetFirstLevel() / 596, source.GetTime() + 1, 3);
}

void PlayWhileTheSoundServerHangs() {
  Testing::TemporaryFolder folder;
  sockaddr_un address{AF_UNIX, {}};
  (folder.GetPath() / "server").string().copy(address.sun_path, sizeof address.sun_path - 1);
  // Whoever connects waits for an answer.
  const int server = socket(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0);
  ASSERT_EQ(bind(server, reinterpret_cast<const sockaddr*>(&address), sizeof address), 0);
  ASSERT_EQ(listen(server, 9), 0);
  setenv("PULSE_SERVER", (std::string("unix:") + address.sun_path).c_str(), 1);
  unsetenv("ALSOFT_DRIVERS");

  const auto start = std::chrono::steady_clock::now();
  {
    World world;
    EXPECT_FALSE(SoundSystem::Get().UseCard());
    world.RunFrame(0.02);
  }
  EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(10));
}

// While somebody still reads its last output, the process is about to end, and all that its libraries had is
// gone. In that moment the card answers.
void EndBeforeTheCardAnswers() {
  using namespace std::chrono_literals;
  const FileCard card;
  const std::string answer = card.Hang();
  std::array<int, 2> pipe;
  ASSERT_EQ(pipe2(pipe.data(), O_CLOEXEC | O_NONBLOCK), 0);
  while (write(pipe[1], "x", 1) == 1) continue;
  fcntl(pipe[1], F_SETFL, 0);
  std::fputs("The end", fdopen(pipe[1], "w"));
  {
    World world;
    EXPECT_FALSE(SoundSystem::Get().UseCard());
  }
  std::thread([answer, reader = pipe[0]] {
    std::this_thread::sleep_for(300ms);
    open(answer.c_str(), O_RDONLY | O_NONBLOCK | O_CLOEXEC);
    std::this_thread::sleep_for(200ms);
    char letter;
    while (read(reader, &letter, 1) == 1) continue;
  }).detach();
}

// There is one choice of sound cards for a process.
void PlayInAProcess(void (*play)()) {
  GTEST_FLAG_SET(death_test_style, "threadsafe");
  auto run = [=] {
    play();
    std::exit(testing::Test::HasFailure());
  };
  EXPECT_EXIT(run(), testing::ExitedWithCode(0), "");
}

TEST(SoundCardTest, ATuneGoesOnWhereItShouldBeOnceThereIsACard) { PlayInAProcess(PlayBeforeThereIsACard); }

TEST(SoundCardTest, ASoundServerThatHangsHoldsNothingUp) { PlayInAProcess(PlayWhileTheSoundServerHangs); }

TEST(SoundCardTest, OneThatAnswersWhileTheAppEndsDoesNoHarm) { PlayInAProcess(EndBeforeTheCardAnswers); }

}  // namespace
