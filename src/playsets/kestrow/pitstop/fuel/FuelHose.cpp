/*
 * Builds a chain of joints linked by segments, moves it in physics steps and draws it in frames.
 * Neighbouring segments share a joint, so walking the end joints reaches all but the very first,
 * which is fixed. A frame interpolates the joints, lays the segments between them and then
 * advances the bulges. Bulges refer to segments by index, so a rebuild drops them before it
 * replaces the chain.
 */
#include "playsets/kestrow/pitstop/fuel/FuelHose.h"

#include "engine/core/Fields.h"
#include "engine/core/Format.h"
#include "engine/frame/Clock.h"

using namespace Engine;

namespace Kestrow::PitStop::Fuel {
namespace {

// The shape at rest, in the hose's own space, for gas and for electricity.
// clang-format off
constexpr Vector3 StartingPositions[2][12] = {
    {{0.1823f, 0, -0.02f},          {0.2404f, -0.5626f, -0.0225f}, {0.2985f, -1.0163f, -0.025f},
     {0.3566f, -1.3609f, -0.0275f}, {0.4148f, -1.5965f, -0.03f},   {0.4729f, -1.7232f, -0.0325f},
     {0.531f, -1.7408f, -0.035f},   {0.5891f, -1.6494f, -0.0375f}, {0.6472f, -1.4491f, -0.04f},
     {0.7053f, -1.1397f, -0.0425f}, {0.7634f, -0.7213f, -0.045f},  {0.8216f, -0.194f, -0.0475f}},
    {{0.1823f, 0, -0.02f},          {0.2421f, -0.5527f, -0.0233f}, {0.3019f, -0.9963f, -0.0267f},
     {0.3617f, -1.331f, -0.03f},    {0.4215f, -1.5567f, -0.0333f}, {0.4814f, -1.6734f, -0.0367f},
     {0.5412f, -1.681f, -0.04f},    {0.601f, -1.5797f, -0.0433f},  {0.6608f, -1.3694f, -0.0467f},
     {0.7206f, -1.05f, -0.05f},     {0.7804f, -0.6217f, -0.0533f}, {0.8402f, -0.0844f, -0.0567f}}};
// clang-format on

}  // namespace

void FuelHose::Declare(ClassBuilder& c) {
  c.Field("SegmentCount", &FuelHose::m_SegmentCount);
  c.Field("SegmentRestLength", &FuelHose::m_SegmentRestLength);
  c.Field("Damping", &FuelHose::m_Damping);
  c.Field("Strength", &FuelHose::m_Strength);
  c.Field("HoseMass", &FuelHose::m_HoseMass);
  c.Field("HoseStart", &FuelHose::m_HoseStart);
  c.Field("SampleSegment", &FuelHose::m_SampleSegment);
  c.Field("SampleJoint", &FuelHose::m_SampleJoint);
  c.Field("SampleBulge", &FuelHose::m_SampleBulge);
  c.Field("BulgeRate", &FuelHose::m_BulgeRate);
}

void FuelHose::BuildHose(SceneObject& attach, FuelType fuel) {
  StopPumping();
  // The first start joint is no segment's end joint, so the loop below would miss it.
  if (!m_Segments.empty()) Destroy(&m_Segments.front()->StartJoint->GetSceneObject());
  for (const Ref<FuelHoseSegment>& segment : m_Segments) {
    Destroy(&segment->EndJoint->GetSceneObject());
    Destroy(&segment->GetSceneObject());
  }
  m_Segments.clear();

  FuelHoseJoint* joint = &MakeJoint(0, attach, fuel);
  for (int i = 0; i < m_SegmentCount; ++i) {
    auto& segment = Clone(*m_SampleSegment, &GetSceneObject()).GetOrAddComponent<FuelHoseSegment>();
    segment.SetName(Format("Segment{0}", i));
    segment.StartJoint = joint;
    // This joint is also the next segment's start; 12 segments thus get 13 joints.
    segment.EndJoint = joint = &MakeJoint(i + 1, attach, fuel);
    segment.Render();
    m_Segments.emplace_back(&segment);
  }
}

FuelHoseJoint& FuelHose::MakeJoint(int index, SceneObject& attach, FuelType fuel) {
  const bool isLast = index == m_SegmentCount;
  auto& joint =
      Clone(*m_SampleJoint, isLast ? &attach : &GetSceneObject()).GetOrAddComponent<FuelHoseJoint>();
  joint.SetName(Format("Joint{0}", index));
  joint.IsFixed = index == 0 || isLast;
  // With the defaults, 13 shared by 13 joints gives each a mass of 1.
  joint.SetMass(m_HoseMass / static_cast<float>(m_SegmentCount + 1));

  Transform& transform = joint.GetTransform();
  const auto& shape = StartingPositions[static_cast<size_t>(fuel)];
  if (isLast) {
    transform.SetLocalPosition({});
  } else if (index > 0 && index < std::ssize(shape)) {
    transform.SetLocalPosition(shape[index]);
  } else {
    // Index 0 lands on m_HoseStart itself. Joints beyond the 12 listed positions go on the
    // straight line to the nozzle: joint 18 of 24 starts 0.75 of the way along.
    const Vector3 start = m_HoseStart->GetTransform().GetPosition();
    const Vector2 way = (attach.GetTransform().GetPosition() - start).XY();
    transform.SetPosition(start + way * (static_cast<float>(index) / static_cast<float>(m_SegmentCount)));
  }
  transform.SetLocalScale(Vector3::One());
  return joint;
}

void FuelHose::OnFixedStep() {
  // Each pass covers the whole chain before the next begins. Otherwise springs would measure drawn
  // positions, or a neighbour that has already moved.
  for (const Ref<FuelHoseSegment>& segment : m_Segments) segment->EndJoint->Restore();
  for (const Ref<FuelHoseSegment>& segment : m_Segments)
    segment->ApplyForces(m_Strength, m_SegmentRestLength);
  for (const Ref<FuelHoseSegment>& segment : m_Segments) segment->EndJoint->ApplyVelocity(m_Damping);
}

void FuelHose::UpdateHose() {
  for (const Ref<FuelHoseSegment>& segment : m_Segments) {
    // The segment's start joint is ready by now: it is the end of the segment before, or it is
    // fixed.
    segment->EndJoint->Interpolate();
    segment->Render();
  }
  if (m_IsPumping && !m_Segments.empty()) UpdateBulges();
}

void FuelHose::StartPumping() {
  m_IsPumping = true;
  // With the default rate of 0.5, any time from 0 on is late enough, so the first bulge comes with
  // the next UpdateHose.
  m_LastBulgeAddedTime = -1;
}

void FuelHose::StopPumping() {
  m_IsPumping = false;
  for (const Ref<FuelHoseBulge>& bulge : m_Bulges) Destroy(&bulge->GetSceneObject());
  m_Bulges.clear();
}

void FuelHose::UpdateBulges() {
  if (Time::GetTime() - m_LastBulgeAddedTime > m_BulgeRate) {
    // Counts from now, not from when the bulge was due, so a long frame brings one bulge and no
    // backlog.
    m_LastBulgeAddedTime = Time::GetTime();
    auto& bulge = Clone(*m_SampleBulge, &GetSceneObject()).GetOrAddComponent<FuelHoseBulge>();
    bulge.Init(m_Segments);
    m_Bulges.emplace_back(&bulge);
  }
  std::erase_if(m_Bulges, [&](const Ref<FuelHoseBulge>& bulge) {
    if (bulge->UpdateBulge(m_Segments)) return false;
    Destroy(&bulge->GetSceneObject());
    return true;
  });
}

}  // namespace Kestrow::PitStop::Fuel

ENGINE_CLASS(Kestrow::PitStop::Fuel::FuelHose)
