#include "engine/physics/Collider.h"
#include "mesh/MeshAnimator.h"
#include "tests/playsets/kestrow/vehicles/VehicleFixture.h"

using namespace Engine;

namespace Kestrow::Driving {

using FleetTest = Testing::VehicleFixture;

TEST_F(FleetTest, EachTypeHasAVehicleThatFitsItsDrawingStandsLevelAndReachesItsSpeed) {
  for (const auto& [name, type] : EnumNames<VehicleType>::Values) {
    if (type == VehicleType::Unknown) continue;
    SCOPED_TRACE(name);
    VehicleController& vehicle = Show(name);
    EXPECT_EQ(vehicle.GetType(), type);
    for (const VehicleWheel& wheel : vehicle.GetWheels())
      EXPECT_NEAR(wheel.GetComponent<KippoMesh::MeshAnimator>()->GetBounds().Extents.Y,
                  wheel.GetCollider().GetRadius(), 0.01f);
    const Bounds drawn = vehicle.GetBody().GetComponent<KippoMesh::MeshAnimator>()->GetBounds();
    const Bounds outline = vehicle.GetBody().GetComponent<Collider>()->GetBounds();
    EXPECT_NEAR(outline.Min().X, drawn.Min().X, 0.25f);
    EXPECT_NEAR(outline.Max().X, drawn.Max().X, 0.25f);

    Wait(3);
    EXPECT_NEAR(DeltaAngle(0, vehicle.GetTransform().GetAngle()), 0, 2);
    // Its springs carry it, with room left for a bump.
    const float height = vehicle.GetPosition().Y;
    vehicle.GetRigidbody().SetVelocity({0, -2});
    RunFrames(3);
    EXPECT_LT(vehicle.GetPosition().Y, height - 0.025f);

    // On the road its controller keeps it from doing a wheelie.
    vehicle.GetRigidbody().SetRotationFrozen(true);
    // Wheels that spin at a sudden start make it faster.
    Motor().Gas(0.6f);
    Wait(1);
    Motor().Gas(1);
    Wait(4);
    EXPECT_NEAR(vehicle.GetRigidbody().GetVelocity().X, vehicle.GetMaxWheelSpeed(), 0.75f);
  }
}

}  // namespace Kestrow::Driving
