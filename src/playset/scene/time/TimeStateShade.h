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
  void OnStart() override { FindRenderers(); }

 private:
  void Show(float progress) override;
  void FindRenderers();
  void Collect(Engine::SceneObject& object);

  Engine::Color m_TintColor;
  // Found when the scene starts, as a whole park takes too long for the frame in which night falls.
  std::vector<Engine::Ref<Engine::MeshRenderer>> m_Renderers;
};

}  // namespace KippoPlayset::Time
