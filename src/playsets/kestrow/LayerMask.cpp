/*
 * Translates between layer names and numbers, and builds masks from names, by one table that is
 * loaded on first use.
 */
#include "playsets/kestrow/LayerMask.h"

#include "engine/core/PerWorld.h"

namespace Kestrow::LayerMask {

namespace Layers = KippoApp::Content::LayerMask;

const Layers::Table& GetMap() {
  static Engine::PerWorld<Layers::Table> s_Map;
  // An empty table counts as not loaded, so a table with entries is read just once per world.
  if (s_Map->empty()) *s_Map = Layers::LoadTable("Kestrow/ContentInfo");
  return *s_Map;
}

int NameToLayer(std::string_view name) { return Layers::NameToLayer(GetMap(), name); }

std::string LayerToName(int layer) { return Layers::LayerToName(GetMap(), layer); }

Engine::LayerMask GetMask(std::initializer_list<std::string_view> names) {
  Engine::LayerMask mask;
  // Layer 0 is valid, so only a negative number is skipped, and such a name adds nothing.
  for (std::string_view name : names)
    if (int layer = NameToLayer(name); layer >= 0) mask.Value |= Engine::LayerMask::Of(layer).Value;
  return mask;
}

}  // namespace Kestrow::LayerMask
