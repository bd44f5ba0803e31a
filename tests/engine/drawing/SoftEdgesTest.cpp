/*
 * Draws a disc with softened edges and compares the alpha of every pixel with its distance from
 * the middle. The meshes go into the batch first, then the edges are softened for the given
 * projection and height in pixels, then all is drawn.
 */
#include <GLES3/gl3.h>
#include <gtest/gtest.h>

#include <cmath>

#include "engine/drawing/GraphicsDevice.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/Paint.h"
#include "engine/drawing/batch/MeshBatch.h"
#include "engine/drawing/textures/RenderTarget.h"
#include "engine/frame/World.h"

namespace {

using namespace Engine;

TEST(SoftEdgesTest, ShapesFadeOutOverOnePixelAndStayEvenInside) {
  constexpr int size = 200;
  constexpr float radius = 80;
  World world;
  GraphicsDevice device;
  MeshBatch batch;
  const Matrix4 projection = Matrix4::Orthographic(-size / 2, size / 2, -size / 2, size / 2, -1, 1);
  // Bit 0 mirrors the disc and bit 1 makes it half-transparent, which gives all four combinations.
  for (int variant = 0; variant < 4; ++variant) {
    const bool isMirrored = variant & 1;
    const uint8_t alpha = variant & 2 ? 128 : 255;
    SCOPED_TRACE(variant);
    std::vector<Vector3> corners;
    std::vector<uint32_t> indices;
    for (uint32_t i = 0; i < 100; ++i) {
      const float angle = static_cast<float>(i) * 2 * Pi / 100;
      corners.push_back(Vector3(std::cos(angle), std::sin(angle)) * radius);
      if (i >= 2) indices.insert(indices.end(), {0, i - 1, i});
    }
    // Not all of a mesh need turn the same way.
    std::swap(indices[150], indices[151]);
    auto disc = Make<Mesh>();
    disc->Assign(corners, std::vector<Color32>(100, {255, 0, 0, alpha}), {}, indices);

    RenderTarget target(size, size, 1);
    glViewport(0, 0, size, size);
    batch.Clear();
    // This one lies outside the view, which ends at 100, but it puts other vertices ahead of those
    // of the visible disc.
    batch.Add(*disc, Matrix4::Placement({500, 0, 0}, {}, Vector3::One()), Paint(nullptr));
    batch.Add(*disc, Matrix4::Placement({}, {}, {isMirrored ? -1.0f : 1, 1, 1}), Paint(nullptr));
    batch.SoftenEdges(projection, size);
    batch.Draw(projection);
    const std::vector<Color32> pixels = target.Read();
    for (int i = 0; i < size * size; ++i) {
      const float distance =
          std::hypot(static_cast<float>(i % size) - 99.5f, static_cast<float>(i / size) - 99.5f);
      // Alpha is full up to 80, half at 80.5 and gone from 81 on, so the fade lies outside the
      // shape. The straight sides between 100 corners cut in by up to 0.04 pixels, which alone is
      // worth about 10 of 255.
      ASSERT_NEAR(pixels[static_cast<size_t>(i)].A, Clamp01(radius + 1 - distance) * alpha, 14) << distance;
    }
  }
}

}  // namespace
