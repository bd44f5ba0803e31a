#pragma once

#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/Fields.h"
#include "engine/core/PerWorld.h"
#include "engine/gui/GuiStyle.h"

namespace KippoDebug {

// A dropdown for the developer's GUI: a button that shows the selected entry, and opens the list of all. Any
// release of the pointer that reaches it closes the list again.
class Popup {
 public:
  struct Styles {
    Engine::GuiStyle Button, Box, List;
  };

  explicit Popup(std::vector<std::string> entries = {}) : m_Entries(std::move(entries)) {}
  // With the names of an enumeration whose values count from 0.
  template <class E>
  static Popup Create() {
    static_assert(std::is_enum_v<E>, "EnumType must be an enumerated type");
    Popup popup;
    for (const auto& [name, value] : Engine::EnumNames<E>::Values) popup.m_Entries.emplace_back(name);
    return popup;
  }

  // The selection stays within the entries.
  int GetSelectedIndex() const { return m_SelectedIndex; }
  void SetSelectedIndex(int index);
  void SetListContent(std::vector<std::string> entries);
  bool IsOpen() const { return m_IsOpen; }

  // Button and list at once, in an area of the GUI. Answers the selected index.
  int Draw(Engine::Rect rect, const Styles& styles);
  // In a scroll view: first the button, in the view's row or column, and after the view the list. It closes
  // when its button leaves the container.
  void DrawInsideContainer(float width, Engine::Rect container, const Styles& styles);
  void DrawOutsideContainer(const Styles& styles);

  // With the old and the new index.
  Engine::Callback<void(int, int)> OnSelectionDidChange;

 private:
  void DrawButton(Engine::Rect rect, const Engine::GuiStyle& style);

  // A press on another popup than the last makes the next one that is drawn close. The address is only
  // compared.
  inline static Engine::PerWorld<const void*> s_LastPressed{nullptr};
  inline static Engine::PerWorld<bool> s_ForceClose{false};

  std::vector<std::string> m_Entries;
  int m_SelectedIndex = 0;
  bool m_IsOpen = false;
  // After the list has taken its selection.
  bool m_ClosesLate = false;
  Engine::Rect m_ButtonRect;
};

}  // namespace KippoDebug
