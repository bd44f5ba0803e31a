/*
 * Poses a pile through two helpers that start at the root's pivot. Members are stored in the space
 * of the unscaled one, and each update maps them back to the scene through the scaled one. At
 * scale 1 both agree, so the members stand where they were added.
 */
#include "playsets/quendle/views/ScaleGroup.h"

using namespace Engine;

namespace Quendle {

namespace {

// A pile of this height, two cells, answers an impulse with half the energy of a single piece.
constexpr float HalvingHeight = 0.72f;
constexpr float RestTolerance = 0.0005f;

// Add puts this offset in and the update takes it out again, because the group stores pivots but
// moves Moveables.
Vector2 GetPivotOffset(const Components::ViewController& view) {
  return {view.GetScalable()->GetTransform().GetLocalPosition().X, 0};
}

}  // namespace

ScaleGroup::ScaleGroup(SceneObject& parent, IViewController& root, Vector2 position) : m_Root(&root) {
  m_ScaleTransform = &SceneObject::Create("Scale", &parent).GetTransform();
  m_PositionTransform = &SceneObject::Create("Position", &parent).GetTransform();
  const Vector3 pivot = root.GetViewController().GetScalable()->GetTransform().GetPosition();
  m_ScaleTransform->SetPosition(pivot);
  m_PositionTransform->SetPosition(pivot);
  Add(root, position);
}

ScaleGroup::~ScaleGroup() {
  // A helper may already have gone together with the parent.
  for (const Ref<Transform>& helper : {m_ScaleTransform, m_PositionTransform})
    if (helper) Destroy(&helper->GetSceneObject());
}

void ScaleGroup::Add(IViewController& member, Vector2 position) {
  // Adding a member again changes nothing, not even its position.
  if (std::ranges::any_of(m_Members, [&](const Member& other) { return other.View == &member; })) return;
  const Components::ViewController& view = member.GetViewController();
  view.GetScalable()->SetScale(1);
  if (m_Root)
    m_StackHeight = std::max(m_StackHeight, view.GetMoveable()->GetPosition().Y -
                                                m_Root->GetViewController().GetMoveable()->GetPosition().Y);
  m_Members.push_back({&member, m_PositionTransform->PointFromScene(position).XY() + GetPivotOffset(view)});
}

void ScaleGroup::Remove(const IViewController& member) {
  std::erase_if(m_Members, [&](const Member& other) { return other.View == &member; });
}

bool ScaleGroup::IsEmpty() const {
  return std::ranges::none_of(m_Members, [](const Member& member) { return !!member.View; });
}

void ScaleGroup::AddImpulse(Vector2 impulse) {
  // Only y counts. A height of 0 keeps the whole impulse; 0.72 leaves about 0.71 of it, which is
  // half the energy, and 2.16 leaves half of it.
  m_Velocity += impulse.Y * std::sqrt(HalvingHeight / (m_StackHeight + HalvingHeight));
}

bool ScaleGroup::IsFinishedScaling() const {
  return std::abs(m_Velocity) < RestTolerance && std::abs(1 - m_CurrentScale) < RestTolerance;
}

void ScaleGroup::UpdateScaleGroup() {
  // The width is the inverse of the height, so at 0 the members keep their last pose.
  if (m_CurrentScale == 0) return;
  // Squashed to a height of 0.8, the pile becomes 1.25 wide.
  const Vector2 scale(1 / m_CurrentScale, m_CurrentScale);
  m_ScaleTransform->SetLocalScale(scale);
  for (const Member& member : m_Members) {
    if (!member.View) continue;
    const Components::ViewController& view = member.View->GetViewController();
    view.GetScalable()->SetCurrent(scale);
    view.GetMoveable()->SetPosition(m_ScaleTransform->PointToScene(member.Position).XY() -
                                    GetPivotOffset(view));
  }
}

}  // namespace Quendle
