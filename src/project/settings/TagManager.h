#pragma once

#include <string>
#include <vector>

#include "engine/assets/Asset.h"

namespace KippoApp::Content {

// What a playset calls the 32 object layers, and the tags that it uses. LayerMask answers questions about
// such a table.
class TagManager final : public Engine::Asset {
 public:
  static void Declare(Engine::ClassBuilder& c);
  TagManager();

  // By layer number; a layer without a name has an empty one.
  const std::vector<std::string>& GetLayers() const { return m_Layers; }
  const std::vector<std::string>& GetTags() const { return m_Tags; }

 private:
  std::vector<std::string> m_Layers, m_Tags;
};

}  // namespace KippoApp::Content
