#pragma once

#include <vector>

#include "engine/core/Fields.h"
#include "playset/core/motion/IForceable.h"

// The park's small reactions are wired in its files: a source turns an event into a force, and hands it to
// sinks, which make an effect of it. Any IForceable is a sink, springs too.
//
//   KippoPlayset.Core.PassiveTouchSensor:
//   Glimmet.Effects.ForceOnTouch: {Targets: [Body:StretchSpring, Puff]}
namespace Glimmet::Effects::ForceUtil {

enum class ForceDirection { Right, Left, Up, Down };

// Of length 1.
Engine::Vector2 GetForceVector(ForceDirection direction);

using Targets = std::vector<Engine::Ref<KippoPlayset::Core::IForceable>>;
// In their order. Those that are none are skipped.
void Send(const Targets& targets, Engine::Vector2 force);

// A sink with its own share and direction of a force.
struct ForceTarget {
  static void Declare(Engine::ClassBuilder& c);
  void ApplyForce(float magnitude) const;

  Engine::Ref<KippoPlayset::Core::IForceable> ReactionTarget;
  float Strength = 1;
  ForceDirection Direction = ForceDirection::Right;
};

}  // namespace Glimmet::Effects::ForceUtil

template <>
struct Engine::EnumNames<Glimmet::Effects::ForceUtil::ForceDirection> {
  using Kind = Glimmet::Effects::ForceUtil::ForceDirection;
  static constexpr std::pair<std::string_view, Kind> Values[] = {
      {"Right", Kind::Right}, {"Left", Kind::Left}, {"Up", Kind::Up}, {"Down", Kind::Down}};
};
