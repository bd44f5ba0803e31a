#pragma once

#include "engine/scene/Lookup.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"

namespace KippoApp {

// Base of the panels that lie over a scene, in a canvas. Whoever shows one switches its object on and runs
// Appear on it; after Disappear it cannot be seen, but takes presses until it is switched off:
//
//   view.GetSceneObject().SetActive(true);
//   co_await view.StartTask(view.Appear(true));
class View : public Engine::Component {
 public:
  // The nearest one on its object or above it, or null.
  Engine::Canvas* GetCanvas() const;
  // The one on its object, which gets one when it has none.
  Engine::CanvasGroup& GetGroup() const;
  // Null when its object has none.
  Engine::RectTransform* GetRectTransform() const { return GetComponent<Engine::RectTransform>(); }

  // These end at once; TransitionUtil has some to put in their place.
  virtual Engine::FrameTask Appear(bool animated);
  virtual Engine::FrameTask Disappear(bool animated);
  // Brings what it shows up to date.
  virtual void Repaint() { ApplyFontStyleFix(); }
  // See localization/PlainLetters.h.
  void ApplyFontStyleFix();

 private:
  Engine::InParents<Engine::Canvas> m_Canvas{this};
  Engine::OnSelfOrAdded<Engine::CanvasGroup> m_Group{this};
};

}  // namespace KippoApp
