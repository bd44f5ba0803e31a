#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/assets/AssetHandle.h"
#include "mesh/animations/MeshAnimation.h"

namespace KippoMesh {

// A set of animations that are known by their names. It holds each animation once, and none that is missing.
class MeshAnimationCollection final : public Engine::Asset {
 public:
  using Animations = std::vector<Engine::AssetHandle<MeshAnimation>>;
  using Dictionary = std::map<std::string, Engine::AssetHandle<MeshAnimation>, std::less<>>;

  static void Declare(Engine::ClassBuilder& c);

  const Animations& GetAnimations() const { return m_Animations; }
  void SetAnimations(Animations animations);
  // A copy. Of two animations with one name it has the first.
  Dictionary GetDictionary();
  bool Contains(const MeshAnimation* animation) const;

  // Drops the animations that are missing or there twice.
  void Normalize() { SetAnimations(m_Animations); }
  void OnLoaded() override { Normalize(); }

 private:
  Animations m_Animations;
  std::optional<Dictionary> m_Dictionary;
};

}  // namespace KippoMesh
