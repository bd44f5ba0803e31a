#pragma once

#include "engine/drawing/Camera.h"
#include "playset/characters/rigs/Docks.h"
#include "playset/core/snapping/SnappingForce.h"
#include "playset/scene/common/Spinner.h"
#include "playset/scene/common/SpinnerDriver.h"

namespace Glimmet::Spots::FerrisWheel {

// A spindle that several touch areas may turn: its own, and those of its gondolas.
class Spinner final : public KippoPlayset::Spots::Common::Spindle {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Engine::Camera* GetCamera() const override;

 private:
  std::vector<Engine::Ref<KippoTouch::TouchArea>> m_TouchAreas;
};

// A wheel whose gondolas hang from docks. A finger turns it, a piece that lands in it pushes it, and it
// starts with a small push of its own.
class FerrisWheelDriver final : public KippoPlayset::Spots::Common::SpindleDriver {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // It needs no sockets, and checks its camera later.
  void OnCreate() override {}
  void OnStart() override { CheckCamera(); }
  void OnEnable() override;

 private:
  void Step(KippoPlayset::Spots::Common::Spindle& spindle) override;
  void OnForceAt(Engine::Vector2 force, Engine::Vector2) { m_Part->ApplyTorque(force, {0, 1}); }

  std::vector<Engine::Ref<KippoPlayset::Rigs::MoveableDock>> m_Docks;
  Engine::InChildren<KippoPlayset::Sockets::SnappingForce> m_SnappingForce{this};
};

}  // namespace Glimmet::Spots::FerrisWheel
