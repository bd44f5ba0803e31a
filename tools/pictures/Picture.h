#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <string>
#include <vector>

namespace Pictures {

struct Vec2 {
  float X = 0;
  float Y = 0;
  bool operator==(const Vec2&) const = default;
};

// Straight (not premultiplied) sRGB, 0 to 255.
struct Color {
  std::uint8_t R = 0;
  std::uint8_t G = 0;
  std::uint8_t B = 0;
  std::uint8_t A = 255;
  bool operator==(const Color&) const = default;
};

// Coloured triangles in metres, y up, the picture's anchor point at the origin. The triangles turn
// counter-clockwise and are painted in the order of `Indices`: later ones lie on top.
struct Mesh {
  std::vector<Vec2> Positions;
  std::vector<Color> Colors;  // one for each position
  std::vector<std::uint32_t> Indices;
  bool operator==(const Mesh&) const = default;
};

// One of the picture's shapes in a place.
struct Piece {
  std::size_t Shape = 0;
  std::array<float, 6> Placement = {1, 0, 0, 1, 0, 0};  // a to f of a `Transform`
  float Opacity = 1;
  auto operator<=>(const Piece&) const = default;
};

// From the back to the front.
using Pieces = std::vector<Piece>;

// A sound that starts when a frame is shown.
struct Sound {
  std::size_t Frame = 0;
  std::string File;
};

// A drawn picture, still or moving: a grid of meshes, one for each layer of each frame. Layers are ordered
// from the back to the front. The meshes are put together from shapes: all that moves as one is stored once,
// and so is a mesh that several frames show.
struct Picture {
  int FramesPerSecond = 0;
  int PixelsPerMeter = 0;
  Vec2 AnchorPoint;  // in pixels from the lower left corner of the content, y up
  Vec2 ContentSize;  // in pixels
  std::vector<std::string> Layers;
  std::vector<Mesh> Shapes;
  std::vector<Pieces> Meshes;
  std::vector<std::vector<std::size_t>> Frames;  // Frames[frame][layer] is an index into `Meshes`
  std::vector<Sound> Sounds;
  bool IsFlipBook = false;  // then it has only one layer

  // The triangles that the pieces show.
  Mesh Assemble(const Pieces& pieces) const;
  Mesh GetMesh(std::size_t frame, std::size_t layer) const { return Assemble(Meshes[Frames[frame][layer]]); }
};

// All layers of a frame as one mesh, for things that are shown by a plain mesh renderer.
Pieces MergeLayers(const Picture& picture, std::size_t frame = 0);

}  // namespace Pictures
