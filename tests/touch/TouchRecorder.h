#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "engine/device/Device.h"
#include "engine/frame/World.h"
#include "engine/input/InputSystem.h"
#include "touch/TouchDispatcher.h"

namespace KippoTouch::Testing {

// Notes what it is told, as "NAME began 0", in a list that several recorders share. It can do something
// inside one of its calls.
class TouchRecorder : public Engine::Referable, public virtual IUnboundSingleTouchObserver {
 public:
  TouchRecorder(std::string name, std::vector<std::string>& calls)
      : m_Name(std::move(name)), m_Calls(calls) {}

  bool Accepts = true;
  bool AcceptsUnbound = false;
  // Runs once, in the call of this name.
  std::string When;
  std::function<void()> Action;

  bool OnTouchBegan(Touch& touch) override { return Note("began", touch), Accepts; }
  void OnTouchMoved(Touch& touch) override { Note("moved", touch); }
  void OnTouchEnded(Touch& touch) override { Note("ended", touch); }
  void OnTouchCancelled(Touch& touch) override { Note("cancelled", touch); }
  bool OnUnboundTouchBegan(Touch& touch) override { return NoteUnbound("unbound-began", touch); }
  bool OnUnboundTouchMoved(Touch& touch) override { return NoteUnbound("unbound-moved", touch); }
  bool OnUnboundTouchEnded(Touch& touch) override { return NoteUnbound("unbound-ended", touch); }
  bool OnUnboundTouchCancelled(Touch& touch) override { return NoteUnbound("unbound-cancelled", touch); }

  // Only then the offers of touches that nobody holds are noted.
  bool NotesUnbound = false;

 private:
  void Note(const std::string& call, const Touch& touch) {
    m_Calls.push_back(m_Name + " " + call + " " + std::to_string(touch.GetIdentifier()));
    if (Action && When == call) std::exchange(Action, nullptr)();
  }
  bool NoteUnbound(const std::string& call, const Touch& touch) {
    if (NotesUnbound) Note(call, touch);
    return AcceptsUnbound;
  }

  std::string m_Name;
  std::vector<std::string>& m_Calls;
};

// A running app with a touch screen of 1000 x 1000 pixels at 100 dots an inch.
struct TouchWorld {
  TouchWorld() {
    Engine::DeviceProfile profile;
    profile.Width = profile.Height = 1000;
    profile.DotsPerInch = 100;
    Engine::Device::SetProfile(profile);
  }
  // Lets a frame of the given length pass and answers what the recorders noted in it.
  std::vector<std::string> Frame(double seconds = 1.0 / 64) {
    Calls.clear();
    World.RunFrame(seconds);
    return Calls;
  }

  Engine::World World;
  Engine::InputSystem& Input = Engine::InputSystem::Get();
  std::vector<std::string> Calls;
};

}  // namespace KippoTouch::Testing
