#include "playsets/kestrow/driving/vehicle/VehicleSuspension.h"

#include "engine/core/Fields.h"
#include "engine/lines/Polyline.h"
#include "engine/scene/Transform.h"
#include "playsets/kestrow/driving/vehicle/VehicleMarkers.h"

using namespace Engine;

namespace Kestrow::Driving {

void VehicleSuspension::Declare(ClassBuilder& c) {
  c.Field("Axle", &VehicleSuspension::m_Axle);
  c.Field("Width", &VehicleSuspension::m_Width);
}

void VehicleSuspension::OnFrame() {
  if (!m_Axle || !m_Line) return;
  float width = m_Width * GetTransform().GetScale().X;
  m_Line->SetWidths(width, width);
  // In its own space, so that the line is drawn between two physics steps as the vehicle is.
  m_Line->SetPoints({{}, GetTransform().PointFromScene(m_Axle->GetTransform().GetPosition()).XY()});
}

}  // namespace Kestrow::Driving

ENGINE_CLASS(Kestrow::Driving::VehicleSuspension)
