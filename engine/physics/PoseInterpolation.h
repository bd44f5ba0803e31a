#pragma once

#include <optional>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/physics/Pose.h"

namespace Engine {

class RigidBody;

// Interpolation. Steps and frames come at different rates, so a body shown where the last step left it would
// judder. It is drawn between its last two poses instead. Transforms hold that pose only while the frame is
// drawn: no script ever reads it.
class PoseInterpolation final : public Referable {
 public:
  // Where a point of an object, in its own space, will be drawn in this frame. A camera that follows a body
  // must ask this, and so must a line or a mesh that is stretched between bodies.
  static Vector3 GetPosition(const Transform& transform, Vector3 local = {});
  // How far this frame is drawn from the last physics step but one, 0, to the last one, 1. What a component
  // moves in steps without a body must be shown there, too.
  static float GetFactor();

  void Apply();
  void Restore();

 private:
  // What takes a body from its pose to the drawn one.
  struct Lag {
    Pose Apply(const Pose& pose) const;
    Vector2 Pivot, Shift;
    float Turn;
  };
  struct Moved {
    Ref<Transform> Target;
    Pose Drawn;
    Vector3 LocalPosition, LocalAngles;
  };
  // None for a body that is drawn with its parent.
  static std::optional<Lag> FindLag(const RigidBody& body);

  std::vector<Moved> m_Moved;
};

}  // namespace Engine
