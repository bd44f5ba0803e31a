#pragma once

#include <cstdint>
#include <cstring>
#include <span>
#include <vector>

#include "engine/core/Math.h"

// A mesh as bytes, little endian, for bundles. It needs nothing but this header to write one.
//
//   "MSH", then one byte of flags, the number of vertices and the number of indices (4 bytes each)
//   positions   x, y as floats; with HasDepth x, y, z
//   colours     with HasColors: red, green, blue, alpha, a byte each
//   coordinates with HasTextureCoordinates: u, v as floats
//   indices     2 bytes each, or 4 when there are more than 65,536 vertices
namespace Engine::MeshFormat {

enum Flags : uint8_t { HasDepth = 1, HasColors = 2, HasTextureCoordinates = 4 };
constexpr size_t HeaderSize = 12;

inline size_t GetIndexSize(size_t vertexCount) { return vertexCount > 65536 ? 4 : 2; }

// Colours and coordinates are either empty or one for each position.
inline std::vector<uint8_t> Write(std::span<const Vector3> positions, std::span<const Color32> colors,
                                  std::span<const Vector2> coordinates, std::span<const uint32_t> indices) {
  std::vector<uint8_t> data;
  auto add = [&](const auto& value, size_t size) {
    const auto* bytes = reinterpret_cast<const uint8_t*>(&value);
    data.insert(data.end(), bytes, bytes + size);
  };
  bool hasDepth = false;
  for (const Vector3& position : positions) hasDepth |= position.Z != 0;
  int flags = (hasDepth ? HasDepth : 0) | (colors.empty() ? 0 : HasColors) |
              (coordinates.empty() ? 0 : HasTextureCoordinates);
  add("MSH", 3);
  add(flags, 1);
  add(static_cast<uint32_t>(positions.size()), 4);
  add(static_cast<uint32_t>(indices.size()), 4);
  for (const Vector3& position : positions) add(position, hasDepth ? 12 : 8);
  for (const Color32& color : colors) add(color, 4);
  for (const Vector2& coordinate : coordinates) add(coordinate, 8);
  for (uint32_t index : indices) add(index, GetIndexSize(positions.size()));
  return data;
}

}  // namespace Engine::MeshFormat
