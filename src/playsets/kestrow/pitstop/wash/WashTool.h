#pragma once

#include "playsets/kestrow/pitstop/pool/SceneObjectPool.h"
#include "playsets/kestrow/pitstop/scene/PitStopTool.h"

namespace Kestrow::PitStop::Wash {

class WashSceneController;

// Base of sponge and nozzle.
class WashTool : public PitStopTool {
 protected:
  // Takes an effect from a pool, and plays its particles from the start.
  static void PlayEffect(SceneObjectPool& pool, Engine::Vector3 position);

  Engine::InParents<WashSceneController> m_Scene{this};
};

}  // namespace Kestrow::PitStop::Wash
