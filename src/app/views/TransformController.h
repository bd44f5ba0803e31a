#pragma once

#include <optional>
#include <vector>

#include "app/views/ITransformEffect.h"
#include "engine/scene/Component.h"

namespace KippoApp {

// Lets several effects move and scale one object without undoing each other: their offsets are added to a
// base position, and their factors multiply a base scale.
//
// Both bases are zero until they are set. Give it a LocalScale, or the object vanishes.
class TransformController final : public Engine::Component {
 public:
  using Effects = std::vector<Engine::Ref<ITransformEffect>>;

  static void Declare(Engine::ClassBuilder& c);

  // The bases. Setting another value applies the effects; one that is closer than 0.00001 does nothing.
  Engine::Vector3 GetLocalPosition() const { return m_LocalPosition; }
  void SetLocalPosition(Engine::Vector3 position) { SetBase(m_LocalPosition, position); }
  Engine::Vector3 GetLocalScale() const { return m_LocalScale; }
  void SetLocalScale(Engine::Vector3 scale) { SetBase(m_LocalScale, scale); }

  // Those that its object had when they were first needed, or last refreshed.
  const Effects& GetEffects();
  // Those that it has now.
  Effects FindEffects() const;
  void RefreshEffects() { m_Effects = FindEffects(); }
  // Writes position and scale to the transform.
  void ApplyEffects();

 private:
  void SetBase(Engine::Vector3& base, Engine::Vector3 value);

  std::optional<Effects> m_Effects;
  Engine::Vector3 m_LocalPosition, m_LocalScale;
};

}  // namespace KippoApp
