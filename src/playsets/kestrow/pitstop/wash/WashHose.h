#pragma once

#include "engine/lines/Polyline.h"
#include "engine/scene/Lookup.h"
#include "engine/scene/Transform.h"
#include "playsets/kestrow/common/pool/SceneObjectPool.h"
#include "playsets/kestrow/pitstop/bezier/BezierEnumerator.h"
#include "playsets/kestrow/pitstop/bezier/BezierPath.h"

namespace Kestrow::PitStop::Wash {

// The hose from the nozzle to a fixed end: a spline that is worked out anew in every frame, from these two
// alone. It leaves the nozzle upwards and comes to the end from below. The line on its object draws it, and
// tells its thickness and colour.
class WashHose final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Draws it with pieces instead, where it is now: a joint at each point, and a segment from each to the
  // next, whose picture lies between 0 and 1 in x. For a scene that has no line on the hose; once a frame.
  void UpdateObjects();

  void OnCreate() override;
  // After the nozzle has moved.
  void OnLateFrame() override;

 private:
  // The points of its two cubic curves, which share Mid.
  enum class PathPoint { Nozzle, NozzleAngle, MidAngleLower, Mid, MidAngleUpper, EndAngle, End };

  void MovePoint(PathPoint point, Engine::Vector2 position);
  void UpdatePathPositions();
  void UpdateMesh();

  Engine::Ref<Engine::Transform> m_NozzleAttach, m_EndAttach;
  float m_CurveResolution = 1;
  // For the pieces only.
  Engine::AssetHandle<Engine::SceneObject> m_SampleHoseSegment, m_SampleHoseJoint;
  float m_Thickness = 0.1f;
  Engine::Ref<SceneObjectPool> m_SegmentPool, m_JointPool;

  Engine::OnSelf<Engine::Polyline> m_Line{this};
  BezierPath m_HosePath;
  // Kept for its memory.
  BezierEnumerator m_Samples;
};

}  // namespace Kestrow::PitStop::Wash
