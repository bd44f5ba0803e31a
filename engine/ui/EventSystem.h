#pragma once

#include <vector>

#include "engine/core/Math.h"
#include "engine/scene/Component.h"

namespace Engine {

class Button;
class Graphic;

// Gives fingers and the mouse to the canvases: a press goes to the foremost graphic under it that takes
// presses, and to the button that this one belongs to. There is one, which outlives all scenes; the first
// canvas makes it if nobody else did. Points are pixels of the screen from the bottom left.
class EventSystem final : public Component {
 public:
  // Before all that may ask whose a press is.
  static constexpr int CallbackOrder = -1000;
  static EventSystem& Get();

  // The foremost graphic at that point that takes presses, or null.
  Graphic* FindGraphic(Vector2 point) const;
  // Whether a canvas takes what a finger does there.
  bool IsOverUI(Vector2 point) const { return m_Blocker.Contains(point) || FindGraphic(point) != nullptr; }
  // No graphic takes a press in this rectangle, for something that lies over all canvases. Empty for none.
  void SetBlocker(Rect rect) { m_Blocker = rect; }

  void OnCreate() override;
  void OnFrame() override;
  void OnDisable() override;
  void OnPause(bool isPaused) override;

 private:
  struct Press {
    int Finger;
    Ref<Button> Target;
  };
  void Begin(int finger, Vector2 point);
  void Move(int finger, Vector2 point);
  void End(int finger, Vector2 point);
  void Cancel(int finger);
  void CancelAll();
  Ref<Button> Take(int finger);

  std::vector<Press> m_Presses;
  Rect m_Blocker;
};

}  // namespace Engine
