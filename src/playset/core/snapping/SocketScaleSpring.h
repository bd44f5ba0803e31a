#pragma once

#include "playset/core/sockets/Socket.h"

namespace KippoPlayset::Sockets {

// A damped spring that brings the socket on its object, with all that is in it, back to scale 1. Its owner
// steps it, and sets scale and velocity to let a piece grow.
class SocketScaleSpring final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  float GetScale() const { return m_Socket->GetScale(); }
  void SetScale(float scale) { m_Socket->SetScale(scale); }
  float GetVelocity() const { return m_Velocity; }
  void SetVelocity(float velocity) { m_Velocity = velocity; }
  // At rest at that scale: from 0 its piece grows out of nothing.
  void RestartAt(float scale) {
    SetScale(scale);
    m_Velocity = 0;
  }
  void UpdateSpring();

 private:
  Engine::OnSelf<Socket> m_Socket{this};
  float m_Stiffness = 0.15f;
  // The share of the velocity that goes in each step.
  float m_Damping = 0.2f;
  float m_Velocity = 0;
};

}  // namespace KippoPlayset::Sockets
