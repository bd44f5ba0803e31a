#pragma once

#include <optional>

#include "engine/core/Event.h"
#include "playset/collections/RefSet.h"
#include "playset/core/parallax/ParallaxProjector.h"

namespace KippoPlayset::Parallax {

// Places an object in parallax space, relative to the nearest ParallaxTransform above it. Its x and y in the
// scene are the projection of that place; its z, and so the order of drawing, has nothing to do with it.
//
//   KippoPlayset.Parallax.ParallaxTransform: {LocalParallaxDepth: 1}
//
// The depth in a file is absolute. So is LocalParallaxPosition, which most files leave out: then the object
// is where its Position puts it while the view is at 0. Below another parent it keeps its absolute place and
// depth.
class ParallaxTransform final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // It was moved to a new projection; those below it have not been yet.
  Engine::Event<ParallaxTransform&> OnDidParallax;

  // Absolute. Setting them moves nothing until they are applied.
  Engine::Vector2 GetParallaxPosition();
  void SetParallaxPosition(Engine::Vector2 position);
  float GetParallaxDepth();
  void SetParallaxDepth(float depth);
  // The same, relative to the one above.
  void SetLocalParallaxPosition(Engine::Vector2 position);
  void SetLocalParallaxDepth(float depth);
  // The one on its object or above; without one it is never moved.
  ParallaxProjector* GetProjector() const { return m_Projector.Get(); }
  // In the scene, where the depth is z. Setting them moves the object and not its place in parallax space.
  Engine::Vector2 GetPosition() const;
  void SetPosition(Engine::Vector2 position);
  void SetDepth(float depth);
  void SetLocalPosition(Engine::Vector2 position);
  void SetLocalDepth(float depth);

  // Moves the object to its projection, and then all enabled ones below it. If it is in place, nothing
  // happens. It goes past Moveable on purpose: a pan must not raise a move event on everything in the scene.
  void ApplyParallaxPosition();
  // The other way round, for code that has moved the object itself: its place in parallax space, and then
  // that of all enabled ones below it, follows from where it is now.
  void RefreshParallaxPosition();

  // From its own parallax space, in which those below it have their places, to the absolute one, and back.
  Engine::Vector2 TransformParallaxPoint(Engine::Vector2 local);
  Engine::Vector2 InverseTransformParallaxPoint(Engine::Vector2 point);
  float TransformParallaxDepth(float local);
  float InverseTransformParallaxDepth(float depth);

  // It catches up with the pans that it has missed.
  void OnEnable() override;
  void OnDisable() override;

 private:
  // Lazy: it notices here that its object has a new parent.
  ParallaxTransform* GetParallaxParent();
  void SetPositionAndDepth(Engine::Vector2 position, float depth);
  // From where its object lies against its parallax parent.
  Engine::Vector2 DeriveParallaxPosition(float depth);
  // How far its projection is from where it is, in the scene.
  Engine::Vector2 GetWayToProjection();
  // False when it was in place.
  bool MoveToProjection();
  void ApplyChildParallaxPositions();

  // As the file has them.
  float m_StartDepth = 0;
  std::optional<Engine::Vector2> m_StartPosition;
  Engine::InParents<ParallaxProjector> m_Projector{this};

  bool m_IsPlaced = false;
  float m_LocalParallaxDepth = 0;
  Engine::Vector2 m_LocalParallaxPosition;
  Engine::Ref<ParallaxTransform> m_ParallaxParent;
  // The parent object for which that was found.
  Engine::Ref<Engine::SceneObject> m_TransformParent;
  Utils::Collections::RefSet<ParallaxTransform> m_ParallaxChildren;
};

}  // namespace KippoPlayset::Parallax
