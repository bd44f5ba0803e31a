#pragma once

#include "engine/scene/Lookup.h"
#include "mesh/frames/MeshSet.h"

namespace Demo {

// Hatches when it is tapped, and closes at the next tap. The mesh set on its object has the animators
// "Wobble", "Hatch" and "Chick"; the last two are loaded only for as long as it is open. It logs its life,
// for the plays.
class Egg final : public Engine::Component {
 public:
  void OnFrame() override;

 private:
  Engine::FrameTask Hatch();
  void Close();

  Engine::OnSelf<KippoEngine::MeshSet> m_Set{this};
  Engine::TaskHandle m_Hatching;
  bool m_IsOpen = false;
};

}  // namespace Demo
