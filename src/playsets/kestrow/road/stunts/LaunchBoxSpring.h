#pragma once

#include <array>

#include "engine/drawing/Material.h"
#include "engine/scene/Lookup.h"

namespace Kestrow::Terrain {

class LaunchBox;

// The coil of a launch box: a zigzag of bars from its own place to the point of the platform that lay there
// at the start.
class LaunchBoxSpring final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnStart() override;
  void OnFrame() override;

 private:
  // A joint, and the bar to the next one.
  struct Segment {
    Engine::Ref<Engine::Transform> Circle, Line;
  };

  Engine::AssetHandle<Engine::Material> m_Material;

  Engine::InParents<LaunchBox> m_LaunchBox{this};
  Engine::Ref<Engine::Transform> m_Platform;
  Engine::Vector3 m_PlatformAnchor;
  std::array<Segment, 5> m_Segments;
};

}  // namespace Kestrow::Terrain
