/*
 * Finds scene objects by a path of steps parted by slashes, such as Pond/Frog*[2]. Find makes a
 * Search for each step and lets it walk everything below what the step before found, at any depth,
 * so a step need not name a direct child. Parents come before their children in the result, and
 * ordinals count in that order.
 */
#include "engine/app/play/ObjectQuery.h"

#include <fnmatch.h>

#include <cstdlib>
#include <set>
#include <string>

#include "engine/scene/ObjectPath.h"
#include "engine/scene/SceneObject.h"

namespace Engine::ObjectQuery {
namespace {

// One step of a query, and what it has found.
struct Search {
  Search(std::string text, bool includeInactive) : IncludeInactive(includeInactive) {
    // The ordinal is cut off first, since it ends the step: Frog:Camera[2] leaves Frog:Camera,
    // then name and class.
    if (const size_t bracket = text.find('['); bracket != text.npos) {
      Ordinal = std::strtoul(text.c_str() + bracket + 1, nullptr, 10);
      text.resize(bracket);
    }
    const size_t colon = text.find(':');
    Name = text.substr(0, colon);
    if (colon != text.npos) Class = text.substr(colon + 1);
  }

  bool Matches(const SceneObject& object) const {
    const std::string name = object.GetName().substr(0, object.GetName().find("(Clone)"));
    return (Name.empty() || fnmatch(Name.c_str(), name.c_str(), 0) == 0) &&
           (Class.empty() || FindComponentByName(object, Class));
  }

  void Visit(SceneObject& object) {
    // An inactive object hides all that is below it too.
    if ((!IncludeInactive && !object.IsActive()) || object.IsBeingDestroyed()) return;
    // When one found object lies below another, the next step walks its children twice. Known
    // keeps them from being counted twice by an ordinal.
    if (Matches(object) && Known.insert(&object).second) Found.push_back(&object);
    VisitChildren(object);
  }
  void VisitChildren(const SceneObject& object) {
    for (size_t i = 0; i < object.GetChildCount(); ++i) Visit(object.GetChild(i));
  }

  std::string Name, Class;
  // From 1; 0 for all.
  size_t Ordinal = 0;
  bool IncludeInactive;
  std::vector<SceneObject*> Found;
  std::set<SceneObject*> Known;
};

}  // namespace

std::vector<SceneObject*> Find(std::string_view query, bool includeInactive, SceneObject* top) {
  std::vector<SceneObject*> found{top};
  while (!query.empty()) {
    const std::string_view step = query.substr(0, query.find('/'));
    // The last step has no slash after it, and removing more than is left would be undefined.
    query.remove_prefix(std::min(step.size() + 1, query.size()));
    Search search(std::string(step), includeInactive);
    for (const SceneObject* above : found) {
      if (above)
        search.VisitChildren(*above);
      else
        VisitRoots([&](SceneObject& root) { return search.Visit(root), false; });
    }
    found = std::move(search.Found);
    // An ordinal counts over all finds of the step together; the fourth of three gives nothing.
    if (search.Ordinal > found.size()) return {};
    if (search.Ordinal > 0) found = {found[search.Ordinal - 1]};
  }
  std::erase(found, nullptr);
  return found;
}

}  // namespace Engine::ObjectQuery
