/*
 * Picks a tile by the story's current location, without using the random source. With no story, no
 * match or a match that lacks a template, the first entry serves, and an empty list gives null.
 */
#include "playsets/kestrow/road/sets/DestinationTileSet.h"

#include "playsets/kestrow/common/core/StoryManager.h"

using namespace Engine;

namespace Kestrow::Terrain {

void DestinationTileConfig::Declare(ClassBuilder& c) {
  c.Field("Template", &DestinationTileConfig::Template);
  c.Field("LocationType", &DestinationTileConfig::Location);
}

void DestinationTileSet::Declare(ClassBuilder& c) {
  c.Field("TileConfigs", &DestinationTileSet::m_TileConfigs);
}

SceneObject* DestinationTileSet::GetTemplateToSpawn(SeededRandom&) {
  if (const Core::StoryManager* story = Core::StoryManager::GetInstance()) {
    // The first match counts; a second entry for the same location is not reached, even if the
    // first has no template.
    auto match = std::ranges::find(m_TileConfigs, story->GetLocation(), &DestinationTileConfig::Location);
    if (match != m_TileConfigs.end() && match->Template) return match->Template.Get();
  }
  return m_TileConfigs.empty() ? nullptr : m_TileConfigs.front().Template.Get();
}

}  // namespace Kestrow::Terrain

ENGINE_CLASS(Kestrow::Terrain::DestinationTileSet)
