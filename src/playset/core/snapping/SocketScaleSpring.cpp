/*
 * Steps a damped spring on a socket's scale: each call changes the velocity first and then moves
 * the scale by the new velocity.
 */
#include "playset/core/snapping/SocketScaleSpring.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Sockets {

void SocketScaleSpring::Declare(ClassBuilder& c) {
  c.Field("Stiffness", &SocketScaleSpring::m_Stiffness);
  c.Field("Damping", &SocketScaleSpring::m_Damping);
}

void SocketScaleSpring::UpdateSpring() {
  if (!m_Socket) return;
  // With the defaults, from rest at 0.5: velocity 0.075, scale 0.575; the next step gives velocity
  // 0.06 + 0.06375 = 0.12375.
  m_Velocity = m_Velocity * (1 - m_Damping) + m_Stiffness * (1 - GetScale());
  if (float scale = GetScale() + m_Velocity; scale != GetScale()) SetScale(scale);
}

}  // namespace KippoPlayset::Sockets

ENGINE_CLASS(KippoPlayset::Sockets::SocketScaleSpring)
