#include "engine/assets/LoadPace.h"

#include "engine/core/PerWorld.h"

namespace Engine {
namespace {
PerWorld<LoadPace> s_Pace{LoadPace::Steady};
}

LoadPace GetLoadPace() { return *s_Pace; }
void SetLoadPace(LoadPace pace) { s_Pace = pace; }

}  // namespace Engine
