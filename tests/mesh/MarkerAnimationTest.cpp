/*
 * Checks how a marker frame turns rotation and skew into Euler angles, and what an animation
 * answers for a frame index outside its range.
 */
#include "mesh/animations/MarkerAnimation.h"

#include <gtest/gtest.h>

#include "engine/assets/AssetStore.h"
#include "engine/frame/World.h"

using namespace Engine;
using namespace KippoMesh;

namespace {

TEST(MarkerAnimationTest, ASkewTurnsTheMarkerOver) {
  struct Case {
    Vector2 Skew;
    Vector3 Angles;
  };
  // In these cases the marker turns over when the two skews are more than 90 and less than 270
  // degrees apart. For -60 and 40 they are 100 apart, so X is 180 and Z is Skew.Y, 40, instead of
  // Rotation. At exactly 90 or 270 it stays as it is.
  for (const Case& c : {Case{{0, 0}, {0, 0, 30}},
                        {{180, 0}, {180, 0, 0}},
                        {{0, 180}, {180, 0, 180}},
                        {{-60, 40}, {180, 0, 40}},
                        {{90, 0}, {0, 0, 30}},
                        {{270, 0}, {0, 0, 30}}}) {
    MarkerAnimationFrame frame;
    frame.Rotation = 30;
    frame.Skew = c.Skew;
    EXPECT_EQ(frame.GetEulerAngles(), c.Angles) << c.Skew.X << ", " << c.Skew.Y;
  }
}

TEST(MarkerAnimationTest, AFrameThatThereIsNotIsInactive) {
  World world;
  MarkerAnimation& animation = AssetStore::Get().Create<MarkerAnimation>();
  MarkerAnimationFrame frame;
  frame.Active = true;
  animation.SetFrames({frame});
  EXPECT_EQ(animation.FrameAt(0), frame);
  for (int index : {-1, 1}) EXPECT_EQ(animation.FrameAt(index), MarkerAnimationFrame()) << index;
}

}  // namespace
