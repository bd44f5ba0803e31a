/*
 * Keeps one child active by its index. OnStart picks the first and ToggleNext the following one,
 * and both call UpdateChildren to switch the children to match.
 */
#include "playset/scene/toggles/Toggle.h"

#include "engine/core/Fields.h"
#include "engine/core/Random.h"

using namespace Engine;

template <>
struct Engine::EnumNames<KippoPlayset::Toggles::Toggle::Modes> {
  using Kind = KippoPlayset::Toggles::Toggle::Modes;
  static constexpr std::pair<std::string_view, Kind> Values[] = {{"Cycle", Kind::Cycle},
                                                                 {"Random", Kind::Random}};
};

namespace KippoPlayset::Toggles {

void Toggle::Declare(ClassBuilder& c) {
  c.Field("Mode", &Toggle::m_Mode);
  c.Field("StartingIndex", &Toggle::m_StartingIndex);
  c.Method("ToggleNext", &Toggle::ToggleNext);
}

void Toggle::OnStart() {
  // Repeats are allowed here, as nothing has been picked yet: avoiding them would rule out child
  // 0, where m_ActiveIndex begins.
  m_ActiveIndex = m_Mode == Modes::Random ? RandomChild(false) : m_StartingIndex;
  UpdateChildren();
}

void Toggle::ToggleNext() {
  // Without children the modulo below would divide by zero.
  if (GetChildCount() == 0) return;
  // With three children Cycle goes 0, 1, 2 and back to 0.
  m_ActiveIndex = m_Mode == Modes::Random ? RandomChild(true) : (m_ActiveIndex + 1) % GetChildCount();
  UpdateChildren();
}

int Toggle::RandomChild(bool avoidRepeats) const {
  int index = Random::Range(0, GetChildCount());
  // Draws again until the child differs. An only child may repeat, or the loop would never end.
  while (avoidRepeats && index == m_ActiveIndex && GetChildCount() > 1)
    index = Random::Range(0, GetChildCount());
  return index;
}

void Toggle::UpdateChildren() {
  for (int i = 0; i < GetChildCount(); ++i)
    GetSceneObject().GetChild(static_cast<size_t>(i)).SetActive(i == m_ActiveIndex);
}

}  // namespace KippoPlayset::Toggles

ENGINE_CLASS(KippoPlayset::Toggles::Toggle)
