#pragma once

#include "playset/core/proximity/SocketProximityPoint.h"
#include "playsets/glimmet/levers/RotatableLever.h"
#include "playsets/glimmet/pond/FloatingDriver.h"

namespace Glimmet::Spots::DunkTank {

// A seat above a pond. While its lever is tipped, its flaps hang open and nothing snaps onto it; whoever sat
// there falls, in the moving socket, until the pond takes over. The seat must lie between the pond's bounds.
class DunkTankDriver final : public Engine::Component, public virtual KippoPlayset::Spots::ISpotDriver {
 public:
  // A flap of the seat, with its two angles in degrees. A rig must step its spring.
  struct Flipper {
    static void Declare(Engine::ClassBuilder& c);
    Engine::Ref<KippoPlayset::Core::RotationSpring> RotationSpring;
    float ActiveAngle = 0, RestAngle = 0;
  };

  static void Declare(Engine::ClassBuilder& c);
  void OnEnable() override;
  void UpdateDriver() override;

 private:
  void ActivateDunk();
  void Reset() { SetOpen(false); }
  void SetOpen(bool isOpen);
  void Splash();
  KippoPlayset::Core::Moveable& GetFall() const {
    return m_MovingSocket->GetSceneObject().GetOrAddComponent<KippoPlayset::Core::Moveable>();
  }

  Engine::InChildren<KippoPlayset::Sockets::Socket> m_SeatSocket{this};
  Engine::Ref<KippoPlayset::Sockets::Socket> m_MovingSocket;
  std::vector<Flipper> m_Flippers;
  Engine::InChildren<RotatableLever> m_RotatableLever{this};
  Engine::InChildren<Floating::FloatingDriver> m_FloatingDriver{this};
  // Units per step, gained in each step.
  float m_Gravity = 0.01f;
  // They get the force (0, 1) at the splash.
  std::vector<Engine::Ref<KippoPlayset::Core::IForceable>> m_Targets;
};

}  // namespace Glimmet::Spots::DunkTank
