// What plays ask in the hub, to find leaks and whatever else a playset has left behind: see
// tests/play/README.md.

#include <map>

#include "depth/Layer.h"
#include "devui/DevUI.h"
#include "engine/app/play/PlayFunction.h"
#include "engine/assets/AssetStore.h"
#include "engine/core/Format.h"
#include "engine/core/Random.h"
#include "engine/device/Device.h"
#include "engine/device/MemoryUse.h"
#include "engine/frame/Clock.h"
#include "engine/physics/PhysicsRules.h"
#include "engine/scene/ObjectLayers.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Transform.h"
#include "engine/sound/AudioListener.h"
#include "engine/sound/AudioSource.h"
#include "playset/core/audio/AudioGate.h"
#include "touch/TouchDispatcher.h"

using namespace Engine;

namespace KippoPlayset::Scene {
namespace {

// Numbers by their names. One that is missing counts as 0.
using Tally = std::map<std::string, double>;

// Takes copies, because it fills in the names that one side lacks. A sound that has stopped gets a
// 0 in now, and a new one gets a 0 in before. The result is empty when nothing differs. With 3
// assets before and 5 now it has the line "assets: 5, and was 3".
std::string Compare(Tally now, Tally before) {
  std::string changes;
  for (const auto& entry : before) now.try_emplace(entry.first);
  for (const auto& [name, value] : now)
    if (value != before[name]) changes += Format("\n  {0}: {1}, and was {2}", name, value, before[name]);
  return changes;
}

// The rules and rotations stand beside the tally because they are compared as a whole and not as
// numbers.
struct Settings {
  Tally Values;
  PhysicsRules2D Rules2D;
  PhysicsRules3D Rules3D;
  AllowedRotations Rotations;
};

// Flags become 0 or 1, so that Compare can treat them as numbers. Without a touch dispatcher both
// touch values are 0.
Settings ReadSettings() {
  const auto* touches = KippoTouch::TouchDispatcher::GetInstance();
  Tally values = {{"physics step", Engine::Time::GetFixedStep()},
                  {"longest frame step", Engine::Time::GetMaxFrameStep()},
                  {"time scale", Engine::Time::GetTimeScale()},
                  {"frame rate", Engine::Time::GetTargetFrameRate()},
                  {"volume", AudioListener::GetVolume()},
                  {"audio gate open", Audio::AudioGate::IsOpen()},
                  {"layer registration off", KippoUtils::Depth::Layer::IsLayerRegistrationDisabled()},
                  {"touch on", touches && touches->IsEnabled()},
                  {"touches held", touches ? touches->GetTouchCount() : 0}};
  // The name is the key and the index is the value. If layer 9 gets another name, the old name
  // goes from 9 to 0 and the new one from 0 to 9.
  for (int layer = 0; layer < 32; ++layer) values["layer " + ObjectLayers::GetLayerName(layer)] = layer;
  return {values, Physics::GetRules2D(), Physics::GetRules3D(), Screen::GetAllowedRotations()};
}

Tally ReadFootprint() {
  Tally tally = {{"assets", AssetStore::Get().GetCount()}, {"scenes", Scenes::All().size()}};
  // Counted under the name of the root, so that a difference tells which tree has grown. Roots of
  // the same name share one count.
  for (const Transform* transform : FindComponents<Transform>(true))
    ++tally["objects in " + transform->GetSceneObject().GetRoot().GetName()];
  for (const AudioSource* source : FindComponents<AudioSource>())
    if (source->IsPlaying()) ++tally["sound " + source->GetClip()->GetName()];
  return tally;
}

// Written by the two note functions and read by "settings" and "footprint", so a play has to note
// first and compare later.
PerWorld<Settings> s_NotedSettings;
PerWorld<Tally> s_NotedFootprint;
PerWorld<size_t> s_NotedBytes;

const PlayFunction s_NoteSettings("note-settings", [](PlayFunction::Arguments) -> std::string {
  s_NotedSettings = ReadSettings();
  return {};
});

const PlayFunction s_Settings("settings", [](PlayFunction::Arguments) {
  const Settings now = ReadSettings(), &before = *s_NotedSettings;
  std::string changes = Compare(now.Values, before.Values);
  // Gives one line for both sets of rules, without telling which rule differs.
  if (now.Rules2D != before.Rules2D || now.Rules3D != before.Rules3D)
    changes += "\n  gravity, the collision matrix or another rule of physics has changed";
  if (now.Rotations != before.Rotations) changes += "\n  the screen turns otherwise";
  return changes;
});

// A log that keeps growing after "note-footprint" would count as growth of memory in "footprint".
const PlayFunction s_KeepNoLog("keep-no-log", [](PlayFunction::Arguments) -> std::string {
  if (auto* console = KippoDebug::DevUI::GetInstance()) console->GetLog().SetMaxConsoleMessages(0);
  return {};
});

// With a fixed seed, the random numbers that follow are the same in each run that draws them in
// the same order.
const PlayFunction s_SameChance("same-chance", [](PlayFunction::Arguments) -> std::string {
  Random::SetSeed(1);
  return {};
});

const PlayFunction s_NoteFootprint("note-footprint", [](PlayFunction::Arguments) -> std::string {
  s_NotedFootprint = ReadFootprint();
  // Measured after the tally is stored, so that the tally's own memory is part of the noted number
  // and not of the growth.
  s_NotedBytes = MemoryUse::Measure().Allocated;
  return {};
});

const PlayFunction s_Footprint("footprint", [](PlayFunction::Arguments words) -> std::string {
  if (words.size() != 1) return "it takes the kilobytes that memory may have grown by";
  // Converted before the subtraction, since unsigned numbers would wrap round when memory has
  // shrunk. From 2048000 to 2099200 bytes is 50 KB. It is measured before ReadFootprint allocates
  // a new tally.
  const double growth =
      (static_cast<double>(MemoryUse::Measure().Allocated) - static_cast<double>(*s_NotedBytes)) / 1024;
  std::string changes = Compare(ReadFootprint(), *s_NotedFootprint);
  // The allowance itself still passes: with "50", growth of exactly 50 KB is not reported. The
  // word must be a number, or std::stod throws.
  if (growth > std::stod(words[0])) changes += Format("\n  memory has grown by {0:F1} KB", growth);
  return changes;
});

}  // namespace
}  // namespace KippoPlayset::Scene
