#pragma once

#include <vector>

#include "engine/drawing/MeshRenderer.h"
#include "playset/scene/time/TimeStateTransition.h"

namespace KippoPlayset::Time {

// Tints all pictures below its object at night. Unlike a veil over the whole view it leaves lamps
// their full light, as it spares what fades or has a tint of its own, and what lies in the foreground. It
// spares pieces too, which would carry the dark away with them. Of several above a picture the nearest holds.
class TimeStateShade final : public TimeStateBlend {
 public:
  static void Declare(Engine::ClassBuilder& c);

 private:
  void Show(float progress) override;
  void Collect(Engine::SceneObject& object);

  Engine::Color m_TintColor;
  // Found at the first dusk (lazy).
  std::vector<Engine::Ref<Engine::MeshRenderer>> m_Renderers;
};

}  // namespace KippoPlayset::Time
