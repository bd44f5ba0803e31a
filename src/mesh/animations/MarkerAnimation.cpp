/*
 * Stores a marker's frames with their rate and scale, and looks single frames up by index.
 */
#include "mesh/animations/MarkerAnimation.h"

#include "engine/core/Format.h"
#include "mesh/ArrayUtil.h"
#include "mesh/LocalTime.h"

using namespace Engine;

namespace KippoMesh {

void MarkerAnimation::Declare(ClassBuilder& c) {
  c.Field("Flip", &MarkerAnimation::m_Flip);
  c.Field("Frames", &MarkerAnimation::m_Frames);
  c.Field("FramesPerSecond", &MarkerAnimation::m_FramesPerSecond);
  c.Field("PixelsPerMeter", &MarkerAnimation::m_PixelsPerMeter);
  c.Field("Version", &MarkerAnimation::m_Version);
}

MarkerAnimationFrame MarkerAnimation::FrameAt(int index) const {
  const MarkerAnimationFrame* frame = Internal::ArrayUtil::Find(m_Frames, index);
  // A copy, so the caller may keep it after the frames are replaced.
  return frame ? *frame : MarkerAnimationFrame();
}

void MarkerAnimation::ResetVersion() {
  // An animation "Wave" of 12 frames gets "Wave_12_" and the milliseconds. SetFrames does not
  // touch the version, unlike that of MeshAnimation.
  SetVersion(Format("{0}_{1}_{2}", GetName(), m_Frames.size(), Internal::GetLocalMilliseconds()));
}

}  // namespace KippoMesh

ENGINE_CLASS(KippoMesh::MarkerAnimation)
