#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Math.h"
#include "engine/scene/SceneObject.h"

namespace KippoDebug {

// A named screen in the console's window. It lasts as long as its owner; one over a group of objects has
// none.
struct DevUIPage {
  using Draw = std::function<void(DevUIPage&)>;
  using Group = std::vector<Engine::Ref<Engine::SceneObject>>;

  bool IsInvalid() const { return !OnPageDraw || (!ContextObject && !ContextGroup); }

  std::string Name;
  Engine::Ref<const Engine::Object> ContextObject;
  std::optional<Group> ContextGroup;
  // Inside the window's scroll view.
  Draw OnPageDraw;
  // After the window, for what lies over it. May be empty.
  Draw OnPostPageDraw;
  Engine::Vector2 Scroller{};
  // Where the page can be seen, in GUI units.
  Engine::Rect LastRect{};
};

}  // namespace KippoDebug
