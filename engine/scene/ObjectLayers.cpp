/*
 * Translates between layer numbers 0 to 31, their names and masks. The name table is filled on
 * first use from defaults and the ObjectLayers resource, and Find and GetMask both go through it.
 */
#include "engine/scene/ObjectLayers.h"

#include <array>

#include "engine/assets/Resources.h"
#include "engine/core/Fields.h"
#include "engine/core/PerWorld.h"

namespace Engine {
namespace {

using Names = std::array<std::string, 32>;
PerWorld<Names> s_Names;

}  // namespace

void ObjectLayers::Declare(ClassBuilder& c) { c.Field("Names", &ObjectLayers::m_Names); }

std::string ObjectLayers::GetLayerName(int layer) {
  if (layer < 0 || layer > 31) return {};
  Names& names = *s_Names;
  // Layer 0 doubles as the mark that the table is filled: it gets "Default", and only a name that
  // is not empty can replace it.
  if (names[0].empty()) {
    names[0] = "Default";
    // With settings of "" and "Water", layer 0 stays "Default", 1 becomes "Water" and 2 stays
    // "Layer 2". Names past the 32nd are ignored.
    for (size_t i = 1; i < names.size(); ++i) names[i] = "Layer " + std::to_string(i);
    if (const ObjectLayers* settings = Resources::Load<ObjectLayers>("ObjectLayers"))
      for (size_t i = 0; i < names.size() && i < settings->m_Names.size(); ++i)
        if (!settings->m_Names[i].empty()) names[i] = settings->m_Names[i];
  }
  return names[static_cast<size_t>(layer)];
}

int ObjectLayers::Find(std::string_view name) {
  // The lowest layer wins when two share a name.
  for (int i = 0; i < 32; ++i)
    if (GetLayerName(i) == name) return i;
  return -1;
}

LayerMask ObjectLayers::GetMask(const std::vector<std::string>& names) {
  LayerMask mask;
  // Unknown names add nothing to the mask and raise no error.
  for (const std::string& name : names)
    if (int layer = Find(name); layer >= 0) mask.Value |= LayerMask::Of(layer).Value;
  return mask;
}

}  // namespace Engine

ENGINE_CLASS(Engine::ObjectLayers)
