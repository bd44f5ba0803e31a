/*
 * Throws scoops of ice cream out of a vehicle when it lurches, and splashes them into droplets.
 * OnLateFrame turns a jump in velocity into a queue of scoops, and SpawnIceCream throws them one
 * at a time from the pool. When a flight ends, the scoop calls OnIceCreamCollide, which spawns the
 * droplets and puts the scoop back.
 */
#include "playsets/kestrow/driving/extras/icecream/IceCreamEmitter.h"

#include "engine/core/Fields.h"
#include "engine/core/Random.h"
#include "engine/scene/Transform.h"
#include "playsets/kestrow/driving/vehicle/VehicleController.h"
#include "utils/math/MathUtil.h"

using namespace Engine;

namespace Kestrow::Driving::IceCreamTruck {

void IceCreamEmitter::Declare(ClassBuilder& c) {
  c.Field("MinSpawnCount", &IceCreamEmitter::m_MinSpawnCount);
  c.Field("MaxSpawnCount", &IceCreamEmitter::m_MaxSpawnCount);
  c.Field("SpawnThresholdDrag", &IceCreamEmitter::m_SpawnThresholdDrag);
  c.Field("SpawnThreshold", &IceCreamEmitter::m_SpawnThreshold);
  c.Field("MinFramesBetweenSpawns", &IceCreamEmitter::m_MinFramesBetweenSpawns);
  c.Field("MaxFramesBetweenSpawns", &IceCreamEmitter::m_MaxFramesBetweenSpawns);
  c.Field("MinDropletVelocity", &IceCreamEmitter::m_MinDropletVelocity);
  c.Field("MaxDropletVelocity", &IceCreamEmitter::m_MaxDropletVelocity);
}

void IceCreamEmitter::OnLateFrame() {
  const Vector2 velocity = m_Vehicle->GetRigidbody().GetVelocity();
  // The change since the last frame, not divided by the frame time, so the thresholds are in speed
  // gained per frame. The exchange also stores the new velocity, which SpawnIceCream adds to the
  // toss.
  const Vector3 acceleration(velocity - std::exchange(m_Velocity, velocity), 0);
  const float threshold =
      m_Vehicle->GetRigidbodyDrag().IsDragging() ? m_SpawnThresholdDrag : m_SpawnThreshold;
  // A new lurch tops the queue up, and does not add to it.
  if (Vector3::Dot(acceleration, GetTransform().GetRight()) > threshold)
    m_IceCreamToSpawn = std::max(m_IceCreamToSpawn, Random::Range(m_MinSpawnCount, m_MaxSpawnCount));
  // The wait runs down only while scoops are queued. What the last scoop of one lurch has set is
  // therefore still to be waited out at the next.
  if (m_IceCreamToSpawn > 0 && --m_FramesBeforeSpawn <= 0) SpawnIceCream();
}

void IceCreamEmitter::SpawnIceCream() {
  --m_IceCreamToSpawn;
  m_FramesBeforeSpawn = Random::Range(m_MinFramesBetweenSpawns, m_MaxFramesBetweenSpawns);
  // Backwards and up as the emitter sees it, so the toss tilts with the vehicle.
  const Vector3 toss =
      GetTransform().DirectionToScene({-Random::Range(1.75f, 3.25f), Random::Range(2.5f, 4.0f)});
  m_IceCreamPool->Depool<IceCream>(m_Vehicle->GetEffectsContainer(), GetTransform().GetPosition())
      .Throw(m_Velocity + Vector2(toss.X, toss.Y),
             IceCream::CollideAction::Method<&IceCreamEmitter::OnIceCreamCollide>(*this));
  if (m_Audio) m_Audio->Play("Spawn");
}

void IceCreamEmitter::OnIceCreamCollide(IceCream& scoop) {
  const auto& colors = scoop.GetColors();
  // Two droplets for each colour, and at most six: two colours give 0, 0, 1, 1, and those after
  // the third are not used. Without colours there is no splash.
  for (size_t i = 0; i < std::min<size_t>(2 * colors.size(), 6); ++i)
    AddDropletNear(scoop.GetTransform().GetPosition(), colors[i / 2]);
  // This comes last, because the move back to the pool would change the scene position that the
  // droplets start from.
  m_IceCreamPool->Repool(scoop);
}

void IceCreamEmitter::AddDropletNear(Vector3 point, Color color) {
  // A point up to 0.1 away in any direction. The distance is drawn evenly, so the points crowd
  // towards the middle.
  const Vector2 scatter =
      KippoUtils::MathUtil::PolarToCartesian({0.1f * Random::Value(), 2 * Pi * Random::Value()});
  PooledParticle::Spawn<IceCreamDroplet>(*m_DropletPool, m_Vehicle->GetEffectsContainer(),
                                         point + Vector3(scatter, 0),
                                         {0, Random::Range(m_MinDropletVelocity, m_MaxDropletVelocity), 0})
      .SetColor(color);
}

}  // namespace Kestrow::Driving::IceCreamTruck

ENGINE_CLASS(Kestrow::Driving::IceCreamTruck::IceCreamEmitter)
