#pragma once

#include <vector>

#include "engine/assets/AssetHandle.h"
#include "engine/core/Curve.h"
#include "engine/core/Gradient.h"
#include "engine/drawing/Mesh.h"

namespace Engine {

// Where an emitter's particles come from. The last two make it a sub-emitter of the emitter on its parent: it
// then emits nothing by itself.
enum class ParticleSource {
  Itself,
  // All its bursts at once, wherever a particle of the parent dies of age.
  Deaths,
  // At its rate, from each living particle of the parent.
  Trails
};
template <>
struct EnumNames<ParticleSource> {
  static constexpr std::pair<std::string_view, ParticleSource> Values[] = {
      {"Itself", ParticleSource::Itself},
      {"Deaths", ParticleSource::Deaths},
      {"Trails", ParticleSource::Trails}};
};

// So many particles at once, some seconds after the start.
struct ParticleBurst {
  static void Declare(ClassBuilder& c);
  float Time = 0;
  int Count = 0;
};

// When particles are born.
struct ParticleEmission {
  static void Declare(ClassBuilder& c);
  ParticleSource Source = ParticleSource::Itself;
  // Seconds, after which it ends or begins again.
  float Duration = 1;
  bool Loop = false;
  // Particles a second.
  float Rate = 0;
  std::vector<ParticleBurst> Bursts;
  // While so many live, none is born.
  int MaxCount = 1000;
};

// How a particle begins. A pair of numbers is a range to draw from; in files one number will do.
struct ParticleBirth {
  static void Declare(ClassBuilder& c);
  // It flies off within a fan of Spread degrees around Direction (0 is right, 90 up) ...
  float Direction = 90, Spread = 360;
  // ... from a place up to Radius along its way, and anywhere in a Box of this size.
  float Radius = 0;
  Vector2 Box;
  Vector2 Lifetime{1, 1}, Speed{1, 1}, Size{0.2f, 0.2f}, Angle, Spin;
  // One of the Colors, if there are any, times Color.
  std::vector<Engine::Color> Colors;
  Engine::Color Color;
  // One of them, scaled by the size: draw it white and 100 units wide. Without any, a disc.
  std::vector<AssetHandle<Mesh>> Pictures;
};

// What becomes of a particle.
struct ParticleLife {
  static void Declare(ClassBuilder& c);
  // Units a second squared, down the scene; negative for what rises.
  float Gravity = 0;
  // How quickly it slows down: at 1 it keeps a good third of its speed after a second.
  float Drag = 0;
  // Factors over its life, from 0 to 1.
  Curve Size;
  Gradient Color;
  // The top of its picture points where it flies.
  bool FacesForward = false;
  // It ends inside one of the emitter's colliders.
  bool DiesInCollider = false;
};

}  // namespace Engine
