#pragma once

#include "playsets/quendle/views/ViewController.h"

namespace Quendle::MenuBar {

// When a dispenser may hand out the template that this lies on. The checks are counted on the template.
class MenuBarItem final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // On the copy: it was put into a dispenser, or pulled out of it.
  Engine::Event<MenuBarItem&> OnAdded, OnRemoved;

  // One check, by a dispenser that has handed out so many items.
  bool IsValid(int count);
  void AddedToMenuBar() { OnAdded.Raise(*this); }
  void RemovedFromMenuBar() { OnRemoved.Raise(*this); }

 private:
  // It passes at check number IntervalStart, counted from 1, and after every Interval more; with 0 never
  // again.
  int m_Interval = 1, m_IntervalStart = 0;
  // Not before the dispenser has handed out so many.
  int m_UnlockCount = 0;
  int m_ValidityChecks = 0;
};

// What a dispenser can hand out. It is a component on the item's top object, which also has a Layer.
class IMenuBarItem : public virtual KippoPlayset::Core::IGrabbable,
                     public virtual KippoPlayset::Core::IMoveable,
                     public virtual Components::IViewController {
 public:
  virtual MenuBarItem& GetMenuBarItem() const = 0;
  // Where its top object must be so that it is seen in the middle of the dispenser.
  virtual Engine::Vector2 GetCenterOffset() const = 0;
};

}  // namespace Quendle::MenuBar
