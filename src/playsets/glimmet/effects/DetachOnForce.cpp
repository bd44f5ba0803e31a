/*
 * Launches the first piece of one socket into another when a force arrives. The length of the
 * force sets the speed, its direction is ignored, and the launch angle is drawn at random. Without
 * both sockets, or with a piece that the filters exclude, nothing happens.
 */
#include "playsets/glimmet/effects/DetachOnForce.h"

#include "engine/core/Fields.h"
#include "engine/core/Random.h"
#include "playset/core/pieces/IPiece.h"
#include "playsets/glimmet/utils/Vector2Extension.h"

using namespace Engine;

namespace Glimmet::Effects {

void DetachOnForce::Declare(ClassBuilder& c) {
  c.Field("SourceSocket", &DetachOnForce::m_SourceSocket);
  c.Field("InputForceRange", &DetachOnForce::m_InputForceRange);
  c.Field("DestinationSocket", &DetachOnForce::m_DestinationSocket);
  c.Field("LaunchAngleOutputRange", &DetachOnForce::m_LaunchAngleOutputRange);
  c.Field("LaunchForceOutputRange", &DetachOnForce::m_LaunchForceOutputRange);
  c.Field("IgnoreEdibles", &DetachOnForce::m_IgnoreEdibles);
  c.Field("IgnoreTrashables", &DetachOnForce::m_IgnoreTrashables);
}

void DetachOnForce::ApplyForce(Vector2 force) {
  if (!m_SourceSocket || !m_DestinationSocket) return;
  auto* piece = As<KippoPlayset::Pieces::IPiece>(m_SourceSocket->GetFirstContent());
  if (!piece || (m_IgnoreEdibles && piece->IsEdible()) || (m_IgnoreTrashables && piece->IsTrashable()))
    return;
  // The piece changes sockets first, so that the local velocity below is set while it is in its
  // new one.
  m_DestinationSocket->Attach(piece);
  // With inputs of 1 to 3 and outputs of 0.2 to 0.6, a force of length 2 gives a speed of 0.4.
  const float speed = Lerp(m_LaunchForceOutputRange.X, m_LaunchForceOutputRange.Y,
                           InverseLerp(m_InputForceRange.X, m_InputForceRange.Y, force.Length()));
  const float angle = Random::Range(m_LaunchAngleOutputRange.X, m_LaunchAngleOutputRange.Y);
  // Starts as straight up and is then turned: a speed of 0.4 at 90 degrees points left, about
  // (-0.4, 0).
  piece->GetMoveable()->SetLocalVelocity(Utils::Vector2Extension::Rotate({0, speed}, angle));
}

}  // namespace Glimmet::Effects

ENGINE_CLASS(Glimmet::Effects::DetachOnForce)
