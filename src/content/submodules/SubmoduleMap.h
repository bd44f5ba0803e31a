#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/Asset.h"

namespace KippoCore::Submodules {

struct SubmoduleMapElement {
  static void Declare(Engine::ClassBuilder& c);

  std::string SubmoduleName;
  // The folder of the module's content: "content/scenes/glimmet".
  std::string SubmodulePath;
  // The full class name of the module's mark.
  std::string SubmoduleType;
};

// Knows all modules, by the class of their mark. The content builder writes it.
class SubmoduleMap final : public Engine::Asset {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Throws when the app was built without it, and so do all look-ups.
  static SubmoduleMap& GetInstance();
  const std::vector<SubmoduleMapElement>& GetElements() const { return m_Elements; }

  // The classes of all marks, in the order of the map. Null for one that the app does not have.
  static std::vector<const Engine::ClassInfo*> GetSubmoduleTypes();
  static bool Contains(const Engine::ClassInfo& type);
  // These are empty for a module that is not in the map.
  static std::string GetSubmoduleName(const Engine::ClassInfo& type);
  static std::string GetSubmodulePath(const Engine::ClassInfo& type);
  // Where the folder is on this machine.
  static std::string GetAbsoluteSubmodulePath(const Engine::ClassInfo& type);
  // The first module whose folder the path lies in, or null.
  static const Engine::ClassInfo* GetSubmoduleType(std::string_view path);

  template <class T>
  static bool Contains() {
    return Contains(Engine::ClassInfo::Of<T>());
  }
  template <class T>
  static std::string GetSubmoduleName() {
    return GetSubmoduleName(Engine::ClassInfo::Of<T>());
  }
  template <class T>
  static std::string GetSubmodulePath() {
    return GetSubmodulePath(Engine::ClassInfo::Of<T>());
  }
  template <class T>
  static std::string GetAbsoluteSubmodulePath() {
    return GetAbsoluteSubmodulePath(Engine::ClassInfo::Of<T>());
  }

 private:
  static const SubmoduleMapElement* Find(const Engine::ClassInfo& type);

  std::vector<SubmoduleMapElement> m_Elements;
};

}  // namespace KippoCore::Submodules
