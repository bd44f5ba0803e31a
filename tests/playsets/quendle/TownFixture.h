#pragma once

#include "engine/sound/AudioSource.h"
#include "playsets/quendle/town/TownSceneController.h"
#include "tests/playset/FingerFixture.h"

namespace Quendle::Testing {

// The real building site with a town and a bar of the test's own. Places are in cells.
struct TownFixture : KippoPlayset::Testing::FingerFixture {
  using Vector2 = Engine::Vector2;

  // An entry for a list of blocks; a kind is a file of templates/quendle/blocks/.
  static std::string BlockAt(std::string_view name, int x, int y, std::string_view kind = "brick-wall") {
    return Engine::Format("{{Name: {0}, Position: [{1}, {2}], Template: templates/quendle/blocks/{3}.yaml}},",
                          name, x * 0.36f, y * 0.36f, kind);
  }
  static std::string Slot(const std::string& blocks, float x = 0) {
    return Engine::Format(
        "{{Name: Slot, Position: [{0}, 0], Template: templates/quendle/slot.yaml, With: {{Blocks: [{1}]}}}},",
        x, blocks);
  }
  static std::string Page(const std::string& slots) {
    return "{Name: Page, Components: [KippoUtils.Depth.Layer, KippoPlayset.Core.Moveable, "
           "Quendle.MenuBar.MenuBarPage], Children: [" +
           slots + "]},";
  }
  void BuildTown(const std::string& blocks, const std::string& pages = "", const std::string& more = "") {
    Build("{Template: templates/quendle/site.yaml, With: {Town: [" + blocks + "], Pages: [" + pages + "]}" +
          more + "}");
    RunFrames(2);
  }

  BuildingSpot& Spot() { return Get<BuildingSpot>("World/Town/Spot"); }
  Grids::GridController& TownGrid() { return Spot().GetGridController(); }
  static Block* Find(std::string_view name) {
    Engine::SceneObject* object = Engine::FindSceneObject(name);
    return object ? object->GetComponent<Block>() : nullptr;
  }
  // Where it stands, as "(3, 0)"; or "air", or "gone".
  std::string WhereIs(std::string_view name) {
    const Block* block = Find(name);
    if (!block) return "gone";
    return block->GetGriddable().GetGridController() == &TownGrid() ? TownGrid().GetOrigin(*block).ToString()
                                                                    : "air";
  }
  static Vector2 ScaleOf(std::string_view name) {
    return Find(name)->GetViewController().GetScalable()->GetCurrent();
  }
  static Vector2 ViewOf(std::string_view name) {
    return Find(name)->GetViewController().GetMoveable()->GetPosition();
  }
  static int CountSounds(std::string_view name) {
    return static_cast<int>(std::ranges::count_if(
        Engine::FindComponents<Engine::AudioSource>(), [&](Engine::AudioSource* source) {
          return source->IsPlaying() && source->GetClip()->GetName().find(name) != std::string::npos;
        }));
  }

  // Where a finger holds a block of 3 by 3 that stands on this cell: low down, since a carried pile climbs to
  // the finger.
  static Vector2 Grip(float x, float y) { return Vector2(x + 1.5f, y + 0.3f) * 0.36f + Vector2(0, -2); }
  // Slowly enough for a pile to keep up, and with a rest at the end.
  void Slide(int finger, Vector2 from, Vector2 to) {
    for (int step = 1; step <= 30; ++step)
      Move(finger, Vector2::Lerp(from, to, static_cast<float>(step) / 30));
    RunFrames(15);
  }
  // Leaves the finger down.
  void Lift(int finger, Vector2 from, Vector2 to) {
    Down(finger, from);
    Slide(finger, from, to);
  }
  void Carry(Vector2 from, Vector2 to) {
    Lift(0, from, to);
    Up(0, to);
    Wait(1.5f);
  }
  void Tap(Vector2 position) {
    Down(0, position);
    Up(0, position);
  }
};

}  // namespace Quendle::Testing
