#pragma once

#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/Log.h"

namespace KippoCore {

// The common part of the maps of assets and scenes: records that are found by AssetPath and by Guid alike,
// whichever a look-up asks for.
template <class Value>
class IdentifierMap : public Engine::Asset {
 public:
  const std::vector<Value>& GetValues() const { return m_Values; }
  // An empty record when there is none.
  const Value& ValueForAssetPath(std::string_view assetPath) const { return Find(assetPath); }
  const Value& ValueForGuid(std::string_view guid) const { return Find(guid); }
  bool HasValueForAssetPath(std::string_view assetPath) const { return !Find(assetPath).Guid.empty(); }
  bool HasValueForGuid(std::string_view guid) const { return !Find(guid).Guid.empty(); }

  void OnLoaded() override {
    m_Indexes.clear();
    for (size_t i = 0; i < m_Values.size(); ++i)
      for (const std::string& key : {m_Values[i].AssetPath, m_Values[i].Guid})
        if (!key.empty() && !m_Indexes.emplace(key, i).second)
          Engine::Log::Error(this, "[{0}] Two entries are called \"{1}\".", GetClass()->GetShortName(), key);
  }

 protected:
  std::vector<Value> m_Values;

 private:
  const Value& Find(std::string_view key) const {
    static const Value none;
    auto found = m_Indexes.find(std::string(key));
    return found == m_Indexes.end() ? none : m_Values[found->second];
  }

  std::unordered_map<std::string, size_t> m_Indexes;
};

}  // namespace KippoCore
