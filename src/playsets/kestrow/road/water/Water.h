#pragma once

#include "audio/AudioSet.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/physics/Collision.h"
#include "engine/scene/Lookup.h"
#include "playsets/kestrow/common/pool/SceneObjectPool.h"
#include "playsets/kestrow/road/meshes/GeneratedMeshBuilder.h"
#include "playsets/kestrow/road/tiles/TileCurve.h"

namespace Kestrow::Terrain {

// A pond in a dip of the curve above it: a band from the water line down to the bed, with a trigger around
// it. Its surface is a row of springs, which stand still while it is out of view. It slows the bodies in it,
// lifts those that are IBuoyant, and they make waves and splashes, with the sound "Splash".
//
// Its own space must be that of the curve, and there must be no other picture below it.
class Water final : public GeneratedMeshBuilder, public virtual Engine::IOverlapObserver {
 public:
  static void Declare(Engine::ClassBuilder& c);

  std::vector<GeneratedMesh> GenerateMeshes(int maxVerts) const override;
  // Also fits the trigger.
  void RegenerateMeshes(int maxVerts) override;

  // Pushes the surface under a span around a point of the scene; upwards for a positive strength.
  void AddImpact(Engine::Vector2 position, float width, float strength) {
    AddImpact(position, width, {0, strength});
  }
  void AddImpact(Engine::Vector2 position, float width, Engine::Vector2 velocity);
  // The height of the surface, in its own space.
  float CurrentWaterLevel(float x) const;
  // At a point of its own space. About one in five shows an object.
  void Splash(Engine::Vector2 point, Engine::Vector2 velocity = {0, 1});

  void OnStart() override;
  void OnFixedStep() override;
  void OnFrame() override;
  void OnOverlapLasts(Engine::Collider& other) override;

 private:
  struct SurfacePoint {
    Engine::Vector2 Position;
    // Where it was before the last physics step.
    float LastY = 0;
    float Velocity = 0, BedDepth = 0;
  };
  // One of its meshes, with the arrays that are edited in place.
  struct Band {
    Engine::Ref<Engine::MeshRenderer> Renderer;
    std::vector<Engine::Vector3> Vertices;
    std::vector<uint32_t> Triangles;
  };

  // Pairs of vertices for each unit.
  float GetResolution() const;
  bool IsVisible() const;
  float ClampVelocity(float velocity) const {
    return Engine::Sign(velocity) * std::min(std::abs(velocity), m_VerticalVelocityMax);
  }
  void LaySurface(const TileCurve& curve);
  void Accelerate(float step);
  void Move(float step);
  void Stir(const Engine::Collider& collider, float buoyancy);

  // ---- The shape ----
  int m_RoadResolutionScale = 2;
  // Surface points for each pair of vertices.
  float m_WaterResolutionScale = 0.25f;
  // Of the curve's parameter.
  Engine::Vector2 m_Range{0, 1};
  // The water line above the curve at the middle of the range, and the bed above the curve.
  float m_DepthAtCenter = 0.5f, m_RoadOffsetY = 0;

  // ---- The springs, for each second ----
  float m_Damping = 0.5f;
  // The pull to the water line from below and from above, and to the points two places away.
  float m_BounceUp = 5, m_BounceDown = 1, m_SurfaceBounce = 25;
  float m_GravityScale = 0.375f, m_VerticalVelocityMax = 1;

  // ---- Bodies ----
  // The share of a body's vertical velocity that the surface takes, and the height from which a crest
  // splashes.
  float m_ImpactStrength = 0.125f;
  float m_CollisionIntervalMin = 0;
  // The share of its velocity that a body loses in each physics step.
  float m_CollisionDamping = 0.05f;
  // An impact splashes when it gives the surface at least this velocity upwards.
  float m_CollisionSplashMinV = 0.125f;
  std::vector<Engine::AssetHandle<Engine::SceneObject>> m_SplashTemplates;

  Engine::InChildren<KippoAudio::AudioSet> m_AudioSet{this};
  Engine::Ref<KippoUtils::SceneObjectPool> m_SplashPool;
  std::vector<Band> m_Bands;
  // The first and the last lie beyond the meshes, and never move.
  std::vector<SurfacePoint> m_Points;
  float m_WaterLevel = 0;
  float m_LastCollisionTime = 0;
  int m_SplashAccumulator = 0;
};

}  // namespace Kestrow::Terrain
