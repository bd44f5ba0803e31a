#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <vector>

namespace Pictures {

struct Vec2 {
  float x = 0;
  float y = 0;
  bool operator==(const Vec2&) const = default;
};

/// Straight (not premultiplied) sRGB, 0 to 255.
struct Color {
  std::uint8_t r = 0;
  std::uint8_t g = 0;
  std::uint8_t b = 0;
  std::uint8_t a = 255;
  bool operator==(const Color&) const = default;
};

/// Coloured triangles in metres, y up, the picture's anchor point at the origin. The triangles turn
/// counter-clockwise and are painted in the order of `indices`: later ones lie on top.
struct Mesh {
  std::vector<Vec2> positions;
  std::vector<Color> colors;  // one for each position
  std::vector<std::uint32_t> indices;
  bool operator==(const Mesh&) const = default;
};

/// A sound that starts when a frame is shown.
struct Sound {
  std::size_t frame = 0;
  std::string file;
};

/// A drawn picture, still or moving: a grid of meshes, one for each layer of each frame. Layers are ordered
/// from the back to the front. A mesh that several frames show is stored once.
struct Picture {
  int framesPerSecond = 0;
  int pixelsPerMeter = 0;
  Vec2 anchorPoint;  // in pixels from the lower left corner of the content, y up
  Vec2 contentSize;  // in pixels
  std::vector<std::string> layers;
  std::vector<Mesh> meshes;
  std::vector<std::vector<std::size_t>> frames;  // frames[frame][layer] is an index into `meshes`
  std::vector<Sound> sounds;
  bool isFlipBook = false;  // then it has only one layer

  const Mesh& GetMesh(std::size_t frame, std::size_t layer) const { return meshes[frames[frame][layer]]; }
};

/// All layers of a frame as one mesh, for things that are shown by a plain mesh renderer.
Mesh MergeLayers(const Picture& picture, std::size_t frame = 0);

}  // namespace Pictures
