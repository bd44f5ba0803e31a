/*
 * Passes the touches of an area on to a grabbable at or below its object. A finger that comes down
 * on the area or slides onto it tries to grab, and the mode decides whether it may take over from
 * another. Lifting and cancelling release, which the Grabbable ignores for a finger that does not
 * hold it.
 */
#pragma once

#include "engine/core/Fields.h"
#include "engine/scene/Lookup.h"
#include "playset/core/grabbing/Grabbable.h"
#include "touch/ITouchAreaObserver.h"

namespace KippoPlayset::Core {

// Which of several fingers holds a grabbable.
enum class GrabberMode { FirstTouch = 0, LastTouch = 1 };

// Turns the touches of the TouchArea on its object into grabs and releases.
class TouchAreaGrabber final : public Engine::Component, public virtual KippoTouch::ITouchAreaObserver {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Grabbable* GetGrabbable() const { return m_Grabbable.Get(); }

  void OnTouchCancelled(KippoTouch::TouchArea&, KippoTouch::Touch& touch) override { Release(touch); }
  void OnTouchDown(KippoTouch::TouchArea& area, KippoTouch::Touch& touch) override { Grab(area, touch); }
  void OnTouchEnter(KippoTouch::TouchArea& area, KippoTouch::Touch& touch) override { Grab(area, touch); }
  // Leaving the area does not let go, so the held thing can be carried beyond it.
  void OnTouchExit(KippoTouch::TouchArea&, KippoTouch::Touch&) override {}
  void OnTouchUp(KippoTouch::TouchArea&, KippoTouch::Touch& touch) override { Release(touch); }

 private:
  void Grab(const KippoTouch::TouchArea& area, KippoTouch::Touch& touch);
  void Release(KippoTouch::Touch& touch);

  Engine::InChildren<Grabbable> m_Grabbable{this};
  GrabberMode m_Mode = GrabberMode::FirstTouch;
};

}  // namespace KippoPlayset::Core

// Has to be seen before any use that would instantiate the general template, so it stands beside
// the enum.
template <>
struct Engine::EnumNames<KippoPlayset::Core::GrabberMode> {
  using Mode = KippoPlayset::Core::GrabberMode;
  static constexpr std::pair<std::string_view, Mode> Values[] = {{"FirstTouch", Mode::FirstTouch},
                                                                 {"LastTouch", Mode::LastTouch}};
};
