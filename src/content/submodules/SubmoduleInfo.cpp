/*
 * Looks a module up in the submodule map by the class of its mark, so that the subclasses can stay
 * empty.
 */
#include "content/submodules/SubmoduleInfo.h"

#include "content/submodules/SubmoduleMap.h"

namespace KippoCore::Submodules {

SubmoduleInfo::~SubmoduleInfo() = default;

std::string SubmoduleInfo::GetSubmoduleName() const { return SubmoduleMap::GetSubmoduleName(*GetClass()); }
std::string SubmoduleInfo::GetSubmodulePath() const { return SubmoduleMap::GetSubmodulePath(*GetClass()); }

}  // namespace KippoCore::Submodules
