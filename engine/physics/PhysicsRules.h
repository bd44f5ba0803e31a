#pragma once

#include "engine/core/Math.h"
#include "engine/physics/LayerCollisions.h"

namespace Engine {

// How bodies move in a flat scene. Lengths are in metres, angles in degrees, times in seconds.
// The values from MaxLinearCorrection to AngularSleepSpeed are only kept: Box2D has its own compiled in.
// Those are the defaults below, except that a body goes at most 2 metres and a quarter of a turn in a step.
struct PhysicsRules2D {
  Vector2 Gravity{0, -9.81f};
  int VelocityIterations = 8;
  int PositionIterations = 3;
  // Two things that meet more slowly do not bounce.
  float VelocityThreshold = 1;
  float MaxLinearCorrection = 0.2f;
  float MaxAngularCorrection = 8;
  float MaxTranslationSpeed = 100;
  float MaxRotationSpeed = 360;
  float ContactOffset = 0.01f;
  // How much of an overlap one step takes away.
  float OverlapCorrection = 0.2f;
  float ImpactOverlapCorrection = 0.75f;
  // A body that has been slower than the two speeds for that long rests until something moves it.
  float TimeToSleep = 0.5f;
  float LinearSleepSpeed = 0.01f;
  float AngularSleepSpeed = 2;
  bool QueriesHitTriggers = true;
  bool QueriesStartInColliders = true;
  LayerCollisions Layers = LayerCollisions::All();
  bool operator==(const PhysicsRules2D&) const = default;
};

// How bodies move in a scene with depth.
struct PhysicsRules3D {
  Vector3 Gravity{0, -9.81f, 0};
  float BounceThreshold = 2;
  float SleepThreshold = 0.005f;
  float ContactOffset = 0.01f;
  int SolverIterations = 6;
  bool QueriesHitTriggers = true;
  LayerCollisions Layers = LayerCollisions::All();
  bool operator==(const PhysicsRules3D&) const = default;
};

// The rules of the running world. What is changed holds from the next physics step on.
namespace Physics {

PhysicsRules2D& GetRules2D();
PhysicsRules3D& GetRules3D();

}  // namespace Physics
}  // namespace Engine
