#pragma once

#include "engine/drawing/MeshRenderer.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Lookup.h"

namespace Kestrow::PitStop::Wash {

class WashSceneController;

// A splat of mud, which fades as it is washed. Its circle collider, a trigger, tells how near sponge and
// water must come.
class WashDirtSplat final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // From 0 to 1; also its opacity.
  float GetDirtValue() const { return m_DirtValue; }
  bool Contains(Engine::Vector2 point);
  // Takes so much dirt away, and more for each bubble on it, which wears the soap. False when it was clean.
  bool Clean(float cleanValue);

  void OnEnable() override;

 private:
  void SetDirtValue(float value);
  // In the scene; cached.
  float GetRadius();

  float m_InitialDirtValue = 1;
  // At or below this it counts as clean.
  float m_MinimumDirtValue = 0.1f;
  float m_DirtValue = 0, m_Radius = 0;
  Engine::InParents<WashSceneController> m_Scene{this};
  Engine::InChildren<Engine::MeshRenderer> m_Renderer{this};
  Engine::OnSelf<Engine::CircleCollider> m_Collider{this};
};

}  // namespace Kestrow::PitStop::Wash
