/*
 * Measures one scene of a playset, starting from the title as the app does. Each of the three
 * entry points builds its own World and passes Enter a function that runs one frame, since loading
 * and navigation only go forward while frames run. After that they run frames themselves and write
 * what they find into the Measures. Rates of frames and pictures come from the monotonic clock,
 * the cost of a frame from the processor time of this thread, and that of a picture from the
 * processor time of the whole process. Anything that goes wrong on the way in is thrown as a
 * runtime_error.
 */
#include "benchmarks/figures/SceneVisit.h"

#include <algorithm>
#include <functional>
#include <stdexcept>

#include "benchmarks/Allocations.h"
#include "benchmarks/figures/Driver.h"
#include "content/scenes/SceneMap.h"
#include "engine/app/FramePace.h"
#include "engine/app/play/Monkey.h"
#include "engine/app/play/PlayFunction.h"
#include "engine/assets/LoadPace.h"
#include "engine/device/Device.h"
#include "engine/drawing/DrawingSystem.h"
#include "engine/frame/LoadHook.h"
#include "engine/frame/World.h"
#include "engine/input/InputSystem.h"
#include "engine/scene/SceneLoad.h"
#include "engine/sound/SoundSystem.h"
#include "navigation/SceneNavigator.h"
#include "project/ProjectInfo.h"
#include "project/ProjectNavigator.h"

using namespace Engine;

namespace Figures {
namespace {

// A PlayFunction answers a text that is empty when it worked. An unknown name is turned into such
// a text too, so both failures leave by the same throw.
void Call(const char* name, const std::vector<std::string>& words) {
  const PlayFunction::Function function = PlayFunction::Find(name);
  if (const std::string problem = function ? function(words) : "it has no such function"; !problem.empty())
    throw std::runtime_error(problem);
}

// Answers the seconds that the playset's bundles and its first scene took; for a later scene, those from the
// first until that one is ready.
double Enter(const SceneVisit& visit, const std::function<void()>& runFrame) {
  using namespace KippoApp::Project;
  const auto title = Scenes::LoadAsync("scenes/title");
  while (!title->IsDone()) runFrame();
  // The hook comes after the title is loaded, in the same order as in Application::RunWorld.
  LoadHook::Run(LoadHook::AfterFirstScene);
  ProjectNavigator& project = *ProjectNavigator::GetInstance();
  KippoNavigation::SceneNavigator& scenes = *KippoNavigation::SceneNavigator::GetInstance();
  auto arrive = [&] {
    // 3600 frames are a minute at 60 a second. Running out of them is no error here: the check of
    // the current scene at the end of Enter decides.
    for (int frame = 0; frame < 3600 && (project.IsBusy() || !scenes.IsReady()); ++frame) runFrame();
  };
  arrive();

  // Static, because the handlers are not removed here and may still write to them after Enter has
  // returned.
  static double s_Start, s_End;
  project.NavigateToContentWillLoadAssetBundles.Add([](auto*) { s_Start = GetSeconds(CLOCK_MONOTONIC); });
  project.NavigateToContentDidLoadMainScene.Add([](auto*, bool) { s_End = GetSeconds(CLOCK_MONOTONIC); });
  const auto scene = KippoCore::Scenes::SceneMap::GetSceneReference(Format("content/{0}.yaml", visit.Scene));
  for (const auto& playset : ProjectInfo::GetInstance()->GetContentInfo())
    if (playset->GetSceneAssetBundleName() == scene.GetAssetBundleName())
      project.NavigateToContent(playset.Get(), false);
  arrive();
  // The playset has opened on another scene than the one wanted. The start is taken anew, so the
  // answer then leaves out the bundles and the first scene.
  if (scenes.GetCurrentScene() != scene) {
    s_Start = GetSeconds(CLOCK_MONOTONIC);
    scenes.TryNavigateToScene(scene, nullptr, nullptr, nullptr, true, true);
    arrive();
    s_End = GetSeconds(CLOCK_MONOTONIC);
  }
  if (scenes.GetCurrentScene() != scene) throw std::runtime_error("it did not open");
  return s_End - s_Start;
}

// Until all that the scene begins with is over, such as a move of its camera.
void Settle(const SceneVisit& visit, const std::function<void()>& runFrame) {
  if (visit.SetUp) Call(visit.SetUp, {visit.Argument});
  // Three seconds at 60 frames a second.
  for (int frame = 0; frame < 180; ++frame) runFrame();
}

// One finger, to the left and back every two seconds.
void Pan(const SceneVisit& visit, int frame) {
  // The cosine comes round every 120 frames: the finger is at 0.8 of the width in frame 0, at 0.2
  // in frame 60 and at 0.8 again in frame 120.
  const Vector2 point(
      static_cast<float>(Screen::GetWidth()) * (0.5f + 0.3f * std::cos(static_cast<float>(frame) * Pi / 60)),
      static_cast<float>(Screen::GetHeight()) * visit.PanHeight);
  // Only frame 0 puts the finger down, and nothing lifts it. Callers must therefore begin at 0 and
  // keep counting up.
  frame == 0 ? InputSystem::Get().FingerDown(0, point) : InputSystem::Get().FingerMove(0, point);
}

// What one picture costs the processor, on all threads. The best of many, as others may share its cores.
double MeasurePicture() {
  DrawingSystem::Get().SetPictureWanted(true);
  // fmin passes over a NAN, so the first round replaces it without a special case.
  double best = NAN;
  for (int i = 0; i < 200; ++i) {
    const double start = GetSeconds(CLOCK_PROCESS_CPUTIME_ID);
    DrawingSystem::Get().OnDraw();
    DrawingSystem::Get().OnFrameEnd();
    best = std::fmin(best, GetSeconds(CLOCK_PROCESS_CPUTIME_ID) - start);
  }
  return best * 1000;
}

}  // namespace

// Each clock counts from a start of its own, so only the difference of two answers for the same
// clock means anything.
double GetSeconds(clockid_t clock) {
  timespec time;
  clock_gettime(clock, &time);
  return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) / 1e9;
}

void MeasureInWindow(const SceneVisit& visit, Measures& measures) {
  World world;
  SetLoadPace(LoadPace::Smooth);
  DrawingSystem::Get().OpenWindow("Benchmark");
  FramePace pace;
  auto runInTime = [&] {
    // The wait comes first, as it settles whether this frame has a picture, and drawing must know
    // that before the frame runs.
    const double step = pace.WaitForFrame();
    DrawingSystem::Get().SetPictureWanted(pace.HasPicture());
    world.RunFrame(step);
  };
  measures.SecondsToEnter = Enter(visit, runInTime);
  Settle(visit, runInTime);

  constexpr int frameCount = 240;
  int frame = 0, pictureCount = 0;
  pace.Restart();
  const double start = GetSeconds(CLOCK_MONOTONIC);
  // The pictures are counted after the body, when HasPicture speaks of the frame that has just
  // run. The frame number goes on into the rounds below, where the finger is still down.
  for (; frame < frameCount; pictureCount += pace.HasPicture()) {
    Pan(visit, frame++);
    runInTime();
  }
  const double seconds = GetSeconds(CLOCK_MONOTONIC) - start;
  measures.FramesPerSecond = frameCount / seconds;
  measures.PicturesPerSecond = pictureCount / seconds;

  // From here on no frame waits for its time. Each gets a step of 1/60 and a wanted picture, so
  // that all rounds do like work.
  Driver::LeaveOut(true);
  DrawingSystem::Get().SetPictureWanted(true);
  // The best of many rounds, as others may share its cores.
  constexpr int roundCount = 10;
  // Each round writes over the counts of the one before, so those of the last round remain.
  size_t allocations[frameCount];
  for (int round = 0; round < roundCount; ++round) {
    const double busy = GetSeconds(CLOCK_THREAD_CPUTIME_ID);
    for (size_t& count : allocations) {
      Pan(visit, frame++);
      const size_t before = GetAllocationCount();
      world.RunFrame(1.0 / 60);
      count = GetAllocationCount() - before;
    }
    // The mean over the 240 frames of a round; the lowest round is kept, and fmin drops the NAN
    // that the measure starts with.
    measures.FrameMilliseconds = std::fmin(measures.FrameMilliseconds,
                                           (GetSeconds(CLOCK_THREAD_CPUTIME_ID) - busy) * 1000 / frameCount);
  }
  std::ranges::sort(allocations);
  // The middle one of the sorted counts, so a few frames that allocate much do not move it.
  measures.Allocations = static_cast<double>(allocations[frameCount / 2]);
  measures.Triangles = static_cast<double>(Driver::GetLeftOutTriangles()) / (frameCount * roundCount);
}

void MeasureOpenPlay(const SceneVisit& visit, Measures& measures) {
  // A sound card that nobody hears, and one thread for the pixels of a software renderer.
  setenv("ALSOFT_DRIVERS", "null", 0);
  // The last 0 keeps a value that the environment already has. Both are set before the window and
  // the card are opened, as the libraries read them when they start.
  setenv("LP_NUM_THREADS", "1", 0);
  World world;
  SetLoadPace(LoadPace::Smooth);
  DrawingSystem::Get().OpenWindow("Benchmark");
  SoundSystem::Get().UseCard();
  FramePace pace;
  auto runInTime = [&] {
    const double step = pace.WaitForFrame();
    DrawingSystem::Get().SetPictureWanted(pace.HasPicture());
    world.RunFrame(step);
  };
  // Kept apart until the end, so that the measures still hold NAN if something throws on the way.
  // Parts that no frame reaches stay 0.
  Measures::Parts longest = Measures::MakeParts(0);
  size_t frameCount = 0;
  auto watch = [&](int count, const char* event) {
    DrawingSystem::Get().SetPictureWanted(true);
    Driver::LeaveOut(true);
    for (int frame = 0; frame < count; ++frame) {
      pace.WaitForFrame();
      const double start = GetSeconds(CLOCK_THREAD_CPUTIME_ID);
      // A second into the watch. The call lies inside the measured time, so its own cost counts
      // towards that frame.
      if (event && frame == 60) Call(event, {});
      world.RunFrame(1.0 / 60);
      // Twenty frames share a part: 300 and then 600 frames fill exactly the 45 parts. The event
      // comes in frame 360 of the count and so falls into part 18. The frames of Settle are not
      // counted.
      double& part = longest.at(frameCount++ / 20);
      part = std::max(part, (GetSeconds(CLOCK_THREAD_CPUTIME_ID) - start) * 1000);
    }
    // MeasurePicture may come next, and it is to run with the driver again.
    Driver::LeaveOut(false);
  };
  Enter(visit, runInTime);
  // Shelves fill, and the next scene may be loaded.
  watch(300, nullptr);
  if (visit.Event) {
    Settle(visit, runInTime);
    measures.PictureMilliseconds = MeasurePicture();
    watch(600, visit.Event);
    measures.LaterPictureMilliseconds = MeasurePicture();
  }
  measures.MaxFrameMilliseconds = longest;
}

// Steps are fixed and nothing waits, so the half minute passes as fast as the processor allows.
// The measures are left as they are.
void PlayWithoutWindow(const SceneVisit& visit, Measures&) {
  World world;
  SoundSystem::Get().UseMemory();
  auto runFrame = [&] { world.RunFrame(1.0 / 60); };
  Enter(visit, runFrame);
  Settle(visit, runFrame);
  Monkey monkey(1);
  for (int frame = 0; frame < 1800; ++frame) {
    monkey.Play();
    world.RunFrame(1.0 / 60);
  }
}

}  // namespace Figures
