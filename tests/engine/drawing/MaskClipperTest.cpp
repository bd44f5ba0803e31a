/*
 * Draws a half-transparent disc through a smaller round mask and reads the pixels back, expecting
 * one even alpha within the mask's rim and none beyond it. The mask is set on the shown renderer
 * before its drawn mesh is fetched, and the batch then draws that mesh with the camera's matrices.
 * Camera and mask move together, so the rim stays centred in the picture while the cut through the
 * shown disc shifts.
 */
#include <GLES3/gl3.h>
#include <gtest/gtest.h>

#include <cmath>

#include "engine/device/Device.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/GraphicsDevice.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/Paint.h"
#include "engine/drawing/batch/MeshBatch.h"
#include "engine/drawing/textures/RenderTarget.h"
#include "engine/frame/World.h"
#include "engine/scene/Transform.h"

namespace {

using namespace Engine;

// As many triangles as corners, around the middle.
void MakeDisc(MeshRenderer& renderer, uint32_t cornerCount, float radius, Color32 color) {
  std::vector<Vector3> positions{{}};
  std::vector<uint32_t> indices;
  for (uint32_t i = 0; i < cornerCount; ++i) {
    const float angle = static_cast<float>(i) * 2 * Pi / static_cast<float>(cornerCount);
    positions.push_back(Vector3(std::cos(angle), std::sin(angle)) * radius);
    // Corner i is vertex i + 1, as vertex 0 is the middle. The remainder closes the circle: with
    // 60 corners the last triangle is 0, 60, 1.
    indices.insert(indices.end(), {0, i + 1, (i + 1) % cornerCount + 1});
  }
  renderer.GetOwnMesh().Assign(positions, std::vector<Color32>(positions.size(), color), {}, indices);
}

// Far from the origin, where single precision is coarse, and in perspective with the mask half as far away.
TEST(MaskClipperTest, WhatIsCutHasNoSeamsInsideAndNothingOutside) {
  constexpr int size = 200;
  constexpr float radius = 80;
  World world;
  DeviceProfile profile;
  profile.Width = profile.Height = size;
  Device::SetProfile(profile);
  auto& camera = SceneObject::Create("Camera").AddComponent<Camera>();
  auto& mask = SceneObject::Create("Mask").AddComponent<MeshRenderer>();
  auto& shown = SceneObject::Create("Shown").AddComponent<MeshRenderer>();
  // At a distance of 10, a pixel is a tenth wide.
  camera.SetFieldOfView(90);
  MakeDisc(mask, 60, radius / 10, {});
  // At twice the mask's distance the view reaches 20 units to each side, so a radius of 60 fills
  // it and only the mask can bound what is seen.
  MakeDisc(shown, 11, 60, {255, 0, 0, 128});
  shown.SetMask(&mask);
  shown.GetTransform().SetPosition({1235.2f, -0.4f, 20});
  GraphicsDevice device;
  MeshBatch batch;
  for (int i = 0; i < 20; ++i) {
    SCOPED_TRACE(i);
    // Each step is about an eighth of a pixel, so that the edges fall differently between the
    // pixel centres.
    const Vector3 position(1234.5f + 0.0137f * static_cast<float>(i), 0.3f, 10);
    camera.GetTransform().SetPosition({position.X, position.Y, 0});
    mask.GetTransform().SetPosition(position);
    // A negative scale turns the mask's triangles the other way round, and the cut must not depend
    // on that.
    mask.GetTransform().SetLocalScale({i % 2 ? -1.0f : 1.0f, 1, 1});
    RenderTarget target(size, size, 1);
    glViewport(0, 0, size, size);
    batch.Clear();
    batch.Add(*shown.GetDrawnMesh(), shown.GetTransform().GetMatrix(), Paint(shown));
    batch.Draw(camera.GetProjectionMatrix() * camera.GetViewMatrix());
    const std::vector<Color32> pixels = target.Read();
    for (int j = 0; j < size * size; ++j) {
      const float distance =
          std::hypot(static_cast<float>(j % size) - 99.5f, static_cast<float>(j / size) - 99.5f);
      // Pixels within one of the rim may fall either way. The mask's 60 straight sides stay within
      // this, being at most 0.11 pixels inside the true circle.
      if (std::abs(distance - radius) < 1) continue;
      ASSERT_EQ(pixels[static_cast<size_t>(j)].A, distance < radius ? 128 : 0) << distance;
    }
  }
}

}  // namespace
