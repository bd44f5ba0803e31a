/*
 * Takes the app from its command line to its exit code. Run reads the files that were named, then
 * RunWorld sets up the device, content, window and sound, loads the first scene and hands over to
 * RunFrames. There one function runs a single frame, and either a plain loop or a written play
 * calls it until it answers false. Problems with arguments or the installation travel up as
 * exceptions and get codes of their own; the others are read from the log's counters.
 */
#include "engine/app/Application.h"

#include <csignal>
#include <cstdio>
#include <filesystem>

#include "engine/app/FramePace.h"
#include "engine/app/FrameReport.h"
#include "engine/app/WindowEvents.h"
#include "engine/app/WindowIcon.h"
#include "engine/assets/AssetLibrary.h"
#include "engine/assets/LoadPace.h"
#include "engine/core/DefaultLogHandler.h"
#include "engine/core/Random.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/drawing/DrawingSystem.h"
#include "engine/drawing/textures/Texture.h"
#include "engine/frame/LoadHook.h"
#include "engine/frame/World.h"
#include "engine/scene/SceneLoad.h"
#include "engine/sound/SoundSystem.h"

namespace Engine {
namespace {

// The terminal or the system wants the app to end.
volatile std::sig_atomic_t s_IsInterrupted = 0;

// A file that ships with the app is missing or damaged.
struct InstallationError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

}  // namespace

int Application::Run(int argumentCount, const char* const* arguments) {
  std::string program = std::filesystem::path(arguments[0]).filename();
  DefaultLogHandler& log = *DefaultLogHandler::Get();
  // Taken before anything runs, so that only what this run adds counts towards the exit code.
  int exceptions = log.GetExceptionCount(), errors = log.GetErrorCount();
  try {
    m_CommandLine = CommandLine::Read({arguments + 1, arguments + argumentCount});
    if (m_CommandLine.IsHelp) {
      std::printf("%s [SWITCH...]\n\n%s", program.c_str(), CommandLine::GetHelp().c_str());
      return 0;
    }
    ReadFiles();
    RunWorld();
    // Asked at the end as well, since writing can fail long after the file was opened.
    if (!log.IsFileWhole()) throw UsageError("--log: cannot write " + m_CommandLine.LogFile);
  } catch (const InstallationError& error) {
    std::fprintf(stderr, "%s: %s Please install the app again.\n", program.c_str(), error.what());
    return 5;
  } catch (const UsageError& error) {
    std::fprintf(stderr, "%s: %s\n", program.c_str(), error.what());
    return 2;
  } catch (...) {
    // Goes on to the codes below instead of ending the process.
    Log::CurrentException();
  }
  // The worst comes first: a failed play hides exceptions, and an exception hides errors. A run
  // that logged one exception and two errors ends with 1.
  if (m_HasPlayFailed) return 4;
  return log.GetExceptionCount() > exceptions ? 1 : log.GetErrorCount() > errors ? 3 : 0;
}

void Application::ReadFiles() {
  const std::string& logFile = m_CommandLine.LogFile;
  // The log file is opened before the other files are read, so that it can take what is logged
  // about them.
  if (!logFile.empty() && !DefaultLogHandler::Get()->OpenFile(logFile))
    throw UsageError("--log: cannot write " + logFile);
  if (!m_CommandLine.TouchFile.empty()) m_Touches = TouchScript::Read(m_CommandLine.TouchFile);
  if (m_CommandLine.MonkeySeed) m_Monkey.emplace(*m_CommandLine.MonkeySeed, m_Guide);
  if (const std::string& file = m_CommandLine.PlayFile; !file.empty()) {
    const std::optional<std::string> text = Files::Read(file);
    if (!text || !m_Guide) throw UsageError("--play: cannot read " + file);
    try {
      m_Play.emplace(file, *text);
    } catch (const PlayFailure& failure) {
      // Turned into a UsageError, so that a play that cannot be read ends with 2, as a wrong
      // argument does.
      throw UsageError(failure.what());
    }
    // A scene on the command line goes before the one that the play names.
    if (m_CommandLine.Scene.empty()) m_CommandLine.Scene = m_Play->GetScene();
  }
}

std::string Application::OpenContent() {
  AssetLibrary& library = AssetLibrary::Get();
  library.SetBuiltIn(m_BuiltIn);
  if (std::string problem = library.OpenBuiltIn(); !problem.empty()) throw InstallationError(problem);
  const std::string& scene = m_CommandLine.Scene;
  // The developer content is only added for a scene that the built-in content lacks. A problem
  // with it is just a warning here; RunWorld makes it fatal if the scene stays unknown.
  if (scene.empty() || library.GetBuiltIn()->FindScene(scene)) return {};
  std::string problem = library.AddDeveloperContent();
  if (!problem.empty()) Log::Warning(nullptr, "{0}", problem);
  return problem;
}

void Application::RunWorld() {
  World world;
  if (!m_CommandLine.SettingsFile.empty()) {
    DeviceProfile profile;
    if (std::string problem = profile.Load(m_CommandLine.SettingsFile); !problem.empty())
      throw UsageError("--settings: " + problem);
    Device::SetProfile(profile);
  }
  const std::string problem = OpenContent();
  if (const std::string& scene = m_CommandLine.Scene; !scene.empty()) {
    // Looked up again after the developer content had its chance. If the guide takes the scene for
    // later, m_FirstScene stays as it was and the app starts there.
    if (AssetLibrary::Get().GetBuiltIn()->FindScene(scene))
      m_FirstScene = scene;
    else if (!m_Guide || !m_Guide->OpenLater(scene)) {
      // If the content could not be added, that is the likelier cause, and it is told in place of
      // the unknown name.
      if (!problem.empty()) throw InstallationError(problem);
      throw UsageError("--scene: there is no scene \"" + scene + "\"");
    }
  }
  // What nobody looks at must repeat exactly.
  if (m_CommandLine.IsHeadless || m_Monkey || m_Play)
    Random::SetSeed(static_cast<uint32_t>(m_CommandLine.MonkeySeed.value_or(0)));
  if (!m_CommandLine.IsHeadless) {
    try {
      DrawingSystem::Get().OpenWindow(m_Title);
      if (m_CommandLine.IsFullScreen) DrawingSystem::Get().SetFullScreen(true);
    } catch (const std::exception& exception) {
      throw UsageError(std::string(exception.what()) + "\n--headless plays without a window.");
    }
  }
  if (const std::string& file = m_CommandLine.SoundFile; !file.empty() && !SoundSystem::Get().Record(file))
    throw UsageError("--sound: cannot write " + file);
  LoadHook::Run(LoadHook::BeforeFirstScene);
  // Without a scene there is nothing to run, and the exit code comes from the log.
  if (!LoadFirstScene()) return;
  LoadHook::Run(LoadHook::AfterFirstScene);
  RunFrames(world);
  world.Quit();
  if (!SoundSystem::Get().FlushRecording())
    throw UsageError("--sound: cannot write " + m_CommandLine.SoundFile);
}

bool Application::LoadFirstScene() {
  // What a hook made and kept has left its first scene empty. The new scene is to be the active one from its
  // first callback on.
  for (const auto& scene : Scenes::All())
    if (scene->GetRoots().empty()) Scenes::Close(*scene);
  std::shared_ptr<SceneLoad> load = Scenes::LoadAsync(m_FirstScene);
  // Nothing else runs yet, so there is no reason to spread it over frames.
  while (!load->IsDone()) AssetLibrary::Get().OnFrameEnd();
  // Null turns into false when the load has ended without a scene.
  return load->GetScene();
}

void Application::OnFirstPicture() const {
  Log::Message(nullptr, "The first picture is shown.");
  if (!m_Icon.empty()) ShowWindowIcon(m_Icon);
  // A recording to a file takes the place of the card, which is then not opened. A missing card is
  // no failure.
  if (m_CommandLine.SoundFile.empty() && !SoundSystem::Get().UseCard())
    std::fputs("There is no sound card: nothing will be heard until there is one.\n", stderr);
}

void Application::RunPlay(const std::function<bool()>& runFrame) {
  const std::string failure = m_Play->Run(*m_Guide, runFrame);
  if (failure.empty()) return;
  m_HasPlayFailed = true;
  std::fprintf(stderr, "%s\n", failure.c_str());
  // A play at "plays/jump.txt" gives "jump-failed.png" in the working directory.
  const std::string file = std::filesystem::path(m_CommandLine.PlayFile).stem().string() + "-failed.png";
  DrawingSystem::Get().RequestScreenshot([file](const Texture& picture) { picture.SavePng(file); });
  // The picture was only asked for, so one more frame has to run to make it.
  runFrame();
}

void Application::RunFrames(World& world) {
  // A handler may do little more than set such a flag. The next frame sees it and ends the loop,
  // so that Quit and the end of the recording still happen.
  for (int signal : {SIGINT, SIGTERM}) std::signal(signal, [](int) { s_IsInterrupted = 1; });
  std::optional<WindowEvents> window;
  if (!m_CommandLine.IsHeadless) {
    window.emplace();
    SetLoadPace(LoadPace::Smooth);
  }
  FramePace pace;
  uint64_t frame = 0, pictureCount = 0;
  double playedTime = 0;
  // False when the app has ended.
  auto runFrame = [&] {
    // Checked before the number goes up: with a FrameCount of 3, frames 1 to 3 run and the fourth
    // call ends.
    const bool isLast = m_CommandLine.FrameCount > 0 && frame == m_CommandLine.FrameCount;
    if (isLast || world.IsQuitRequested() || s_IsInterrupted) return false;
    // Without a window nothing waits and each step is the same, so runs are fast and can repeat
    // exactly.
    double step = window ? pace.WaitForFrame() : 1.0 / Time::GetFrameRate();
    // Before the check for a pause, so that an event which pauses or resumes the world already
    // counts in this pass.
    if (window) window->Handle(world, pace.GetDueFrames());
    if (world.IsPaused()) {
      // A paused pass gets no frame number and adds no played time, so screenshots, reports and
      // FrameCount go by played frames alone.
      world.PassTime(step + pace.Restart());
      return true;
    }
    playedTime += step;
    ++frame;
    if (window) DrawingSystem::Get().SetPictureWanted(pace.HasPicture());
    pictureCount += pace.HasPicture();
    // Fingers are set before RunFrame, so the frame with this number already sees them.
    m_Touches.Play(frame);
    if (m_Monkey) m_Monkey->Play();
    for (const CommandLine::Screenshot& screenshot : m_CommandLine.Screenshots)
      if (screenshot.Frame == frame)
        DrawingSystem::Get().RequestScreenshot([this, file = screenshot.File](const Texture& picture) {
          // Only noted here; the error is thrown once RunFrame has returned, and not from within
          // the callback.
          if (!picture.SavePng(file)) m_UnwrittenScreenshot = file;
        });
    world.RunFrame(step);
    if (window && frame == 1) {
      OnFirstPicture();
      // The icon and the sound card may take a while, which is not to count in the next step.
      pace.Restart();
    }
    if (!m_UnwrittenScreenshot.empty())
      throw UsageError("--screenshot: cannot write " + m_UnwrittenScreenshot);
    // An interval of 0 means no reports, and the first test also keeps it out of the division.
    if (m_CommandLine.ReportInterval > 0 && frame % m_CommandLine.ReportInterval == 0)
      std::fputs(MakeFrameReport(frame).c_str(), stdout);
    return true;
  };
  if (m_Play)
    RunPlay(runFrame);
  else
    while (runFrame()) continue;
  if (window)
    Log::Message(nullptr, "{0} frames and {1} pictures in {2:F2} seconds", frame, pictureCount, playedTime);
  // Frames that were never reached have left their requests unmade, so this is the only sign that
  // a picture is missing.
  for (const CommandLine::Screenshot& screenshot : m_CommandLine.Screenshots)
    if (screenshot.Frame > frame)
      Log::Error(nullptr, "The app ended before frame {0}, of which a picture was wanted.", screenshot.Frame);
}

}  // namespace Engine
