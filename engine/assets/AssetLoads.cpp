/*
 * Loads one asset in steps. The first Step picks a candidate and asks the library what is missing
 * for it, further ones work through that list until the time is up, and the last calls LoadFrom
 * and sets either the asset or an error.
 */
#include "engine/assets/AssetLoads.h"

#include <algorithm>

#include "engine/core/Format.h"

namespace Engine {

std::shared_ptr<AssetLoad> QueuedAssetLoad::Start(AssetLibrary::Archive archive,
                                                  std::vector<const AssetRecord*> candidates,
                                                  const ClassInfo& type, std::string_view name) {
  auto load = std::make_shared<QueuedAssetLoad>();
  load->m_Archive = std::move(archive);
  load->m_Candidates = std::move(candidates);
  load->m_Type = &type;
  load->m_Name = name;
  AssetLibrary::Get().Start(load);
  return load;
}

float QueuedAssetLoad::GetProgress() const {
  if (m_IsDone) return 1;
  return m_Needed ? m_Needed->GetProgress() : 0;
}

bool QueuedAssetLoad::Step(const std::function<bool()>& isTimeUp) {
  AssetLibrary& library = AssetLibrary::Get();
  if (!m_Needed) {
    auto match = std::ranges::find(m_Candidates, m_Type->GetFullName(), &AssetRecord::Type);
    // With no record of exactly the wanted type, the first candidate decides what to load
    // beforehand. With no candidates the list stays empty, and LoadFrom still runs.
    if (match == m_Candidates.end()) match = m_Candidates.begin();
    m_Needed.emplace(match == m_Candidates.end() ? std::vector<AssetLibrary::Found>()
                                                 : library.FindMissing({(*match)->Identifier}));
  }
  if (!m_Needed->Step(isTimeUp)) return false;
  m_Asset = library.LoadFrom(m_Archive, m_Candidates, *m_Type);
  if (!m_Asset) m_Error = Format("There is no {0} \"{1}\".", m_Type->GetShortName(), m_Name);
  m_IsDone = true;
  // GetProgress tests m_IsDone first, so it answers 1 from here on, not 0.
  m_Needed.reset();
  return true;
}

}  // namespace Engine
