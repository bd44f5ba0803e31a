#include "playset/scene/common/SpinnerDriver.h"

#include "engine/core/Fields.h"
#include "engine/drawing/Camera.h"

using namespace Engine;

namespace KippoPlayset::Spots::Common {

void SpindleDriver::Declare(ClassBuilder& c) {
  c.Field("AirSocket", &SpindleDriver::m_AirSocket);
  c.Field("HandSocket", &SpindleDriver::m_HandSocket);
  c.Field("Friction", &SpindleDriver::m_Friction);
  c.Field("MaxAngularVelocity", &SpindleDriver::m_MaxAngularVelocity);
}

void SpindleDriver::CheckCamera() const {
  if (m_Part && !m_Part->GetCamera()) Log::Warning(this, "{0}.Spindle.Camera is missing!", GetLogName());
}

void SpindleDriver::OnCreate() {
  CheckCamera();
  if (!m_AirSocket) Log::Warning(this, "{0}.AirSocket is missing!", GetLogName());
  if (!m_HandSocket) Log::Warning(this, "{0}.HandSocket is missing!", GetLogName());
}

void SpindleDriver::Step(Spindle& spindle) {
  for (Sockets::Socket* socket : {m_AirSocket.Get(), m_HandSocket.Get()})
    if (socket)
      socket->ForEachContent([&](Sockets::ISocketable& piece) {
        const Core::Moveable& moveable = *piece.GetMoveable();
        spindle.ApplySweep(moveable.GetPosition() - moveable.GetVelocity(), moveable.GetPosition());
      });

  const Camera* camera = spindle.GetCamera();
  if (const Core::Grabbable* grabbable = spindle.GetGrabbable();
      camera && grabbable && grabbable->IsGrabbed()) {
    const KippoTouch::Touch& touch = *grabbable->GetTouch();
    spindle.ApplySweep(camera->ScreenToScene(touch.GetPreviousPosition()).XY(),
                       camera->ScreenToScene(touch.GetPosition()).XY());
  }

  Core::Rotatable& wheel = spindle.GetRotatable();
  float limit = std::abs(m_MaxAngularVelocity) * DegreesToRadians;
  wheel.SetAngularVelocity(std::clamp(wheel.GetAngularVelocity(), -limit, limit) * (1 - GetFriction()));
  wheel.ApplyVelocity();
}

}  // namespace KippoPlayset::Spots::Common

ENGINE_CLASS(KippoPlayset::Spots::Common::SpinnerDriver)
ENGINE_CLASS(KippoPlayset::Spots::Common::SpinningRotatableDriver)
