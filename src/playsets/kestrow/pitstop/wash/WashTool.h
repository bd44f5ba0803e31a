#pragma once

#include "playsets/kestrow/common/pool/SceneObjectPool.h"
#include "playsets/kestrow/pitstop/scene/PitStopTool.h"

namespace Kestrow::PitStop::Wash {

class WashSceneController;

// Base of sponge and nozzle.
class WashTool : public PitStopTool {
 protected:
  Engine::InParents<WashSceneController> m_Scene{this};
};

}  // namespace Kestrow::PitStop::Wash
