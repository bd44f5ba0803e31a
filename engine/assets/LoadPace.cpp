/*
 * Holds the pace and a count of living LoadHurry objects for each world. Hurries may overlap;
 * loads slow down again when the last one ends.
 */
#include "engine/assets/LoadPace.h"

#include "engine/core/PerWorld.h"

namespace Engine {
namespace {
PerWorld<LoadPace> s_Pace{LoadPace::Steady};
PerWorld<int> s_HurryCount{0};
}  // namespace

LoadPace GetLoadPace() { return *s_Pace; }
void SetLoadPace(LoadPace pace) { s_Pace = pace; }

LoadHurry::LoadHurry() { ++*s_HurryCount; }
LoadHurry::~LoadHurry() { --*s_HurryCount; }
bool LoadHurry::IsOn() { return *s_HurryCount > 0; }

}  // namespace Engine
