#pragma once

#include "engine/scene/Component.h"

namespace KippoPlayset::Toggles {

// Shows one of the children of its object at a time, from its first frame on.
class Toggle final : public Engine::Component {
 public:
  // Random never shows the same child twice running.
  enum class Modes { Cycle, Random };

  static void Declare(Engine::ClassBuilder& c);

  // Setting it shows nothing until UpdateChildren. An index of no child hides them all.
  int GetActiveIndex() const { return m_ActiveIndex; }
  void SetActiveIndex(int index) { m_ActiveIndex = index; }
  int GetChildCount() const { return static_cast<int>(GetSceneObject().GetChildCount()); }

  void ToggleNext();
  int RandomChild(bool avoidRepeats) const;
  void UpdateChildren();

  void OnStart() override;

 private:
  Modes m_Mode = Modes::Cycle;
  // For Cycle.
  int m_StartingIndex = 0;
  int m_ActiveIndex = 0;
};

}  // namespace KippoPlayset::Toggles
