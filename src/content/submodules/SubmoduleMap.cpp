/*
 * Finds modules in a map asset that is loaded from the resources as "SubmoduleMap", either by the
 * class of their mark or by a path inside their folder. Look-ups by class meet in Find, which
 * compares full class names; the way back from an entry to its class goes through ClassInfo::Find.
 */
#include "content/submodules/SubmoduleMap.h"

#include <algorithm>
#include <filesystem>
#include <stdexcept>

#include "content/Paths.h"
#include "engine/assets/Resources.h"
#include "engine/core/Fields.h"
#include "engine/device/Folders.h"

using namespace Engine;

namespace KippoCore::Submodules {

void SubmoduleMapElement::Declare(ClassBuilder& c) {
  c.Field("SubmoduleName", &SubmoduleMapElement::SubmoduleName);
  c.Field("SubmodulePath", &SubmoduleMapElement::SubmodulePath);
  c.Field("SubmoduleType", &SubmoduleMapElement::SubmoduleType);
}

void SubmoduleMap::Declare(ClassBuilder& c) { c.Field("Elements", &SubmoduleMap::m_Elements); }

SubmoduleMap& SubmoduleMap::GetInstance() {
  SubmoduleMap* map = Engine::Resources::Load<SubmoduleMap>("SubmoduleMap");
  if (!map) throw std::logic_error("SubmoduleMap not found.");
  return *map;
}

// The pointer leads into the map's own vector, so it must not be kept beyond the map or a change
// to it. The look-ups copy the string they need at once.
const SubmoduleMapElement* SubmoduleMap::Find(const ClassInfo& type) {
  const auto& elements = GetInstance().m_Elements;
  auto found = std::ranges::find(elements, type.GetFullName(), &SubmoduleMapElement::SubmoduleType);
  return found == elements.end() ? nullptr : &*found;
}

std::vector<const ClassInfo*> SubmoduleMap::GetSubmoduleTypes() {
  std::vector<const ClassInfo*> types;
  for (const SubmoduleMapElement& element : GetInstance().m_Elements)
    types.push_back(ClassInfo::Find(element.SubmoduleType));
  return types;
}

bool SubmoduleMap::Contains(const ClassInfo& type) { return Find(type); }

std::string SubmoduleMap::GetSubmoduleName(const ClassInfo& type) {
  const SubmoduleMapElement* element = Find(type);
  return element ? element->SubmoduleName : "";
}

std::string SubmoduleMap::GetSubmodulePath(const ClassInfo& type) {
  const SubmoduleMapElement* element = Find(type);
  return element ? element->SubmodulePath : "";
}

std::string SubmoduleMap::GetAbsoluteSubmodulePath(const ClassInfo& type) {
  std::string path = GetSubmodulePath(type);
  // Without this, an unknown module would give the parent folder itself, as if that were its
  // content.
  if (path.empty()) return {};
  return std::filesystem::path(Folders::GetShipped()).parent_path() / path;
}

// Entries are tried in the order of the map, so when one module's folder lies within another's,
// the one listed first wins, even if the other fits more closely.
const ClassInfo* SubmoduleMap::GetSubmoduleType(std::string_view path) {
  for (const SubmoduleMapElement& element : GetInstance().m_Elements)
    if (IsInFolder(path, element.SubmodulePath)) return ClassInfo::Find(element.SubmoduleType);
  return nullptr;
}

}  // namespace KippoCore::Submodules

ENGINE_CLASS(KippoCore::Submodules::SubmoduleMap)
