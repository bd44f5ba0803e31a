/*
 * Splits a mesh's triangles at evenly spaced lines along one axis, and keeps the result for each
 * mesh and axis. Find answers from the cache, or has a Slicer do the cutting in its constructor
 * and CopyTo write the outcome into a new mesh. The Slicer appends new vertices behind the
 * original ones, so the original numbers stay good while it works; only CopyTo renumbers.
 */
#include "engine/drawing/batch/SlicedMeshes.h"

#include <array>
#include <map>

#include "engine/drawing/batch/Bending.h"

namespace Engine {
namespace {

// Cuts triangles at evenly spaced lines. Neighbours share the new vertices, so no cracks open between them.
class Slicer {
 public:
  Slicer(const Mesh& mesh, bool isAlongY, int count)
      : m_Positions(mesh.GetPositions()),
        m_Colors(mesh.GetColors()),
        m_TextureCoordinates(mesh.GetTextureCoordinates()) {
    // Cut and CopyTo read colours, and coordinates if there are any, by vertex number, so these
    // lists must be as long as the positions.
    m_Colors.resize(m_Positions.size());
    if (!m_TextureCoordinates.empty()) m_TextureCoordinates.resize(m_Positions.size());
    auto along = [&](Vector3 vector) { return isAlongY ? vector.Y : vector.X; };
    auto [low, high] = std::ranges::minmax(m_Positions, {}, along);
    float length = along(high - low);
    for (Vector3 position : m_Positions)
      m_Levels.push_back(length > 0 ? along(position - low) / length * static_cast<float>(count) : 0);
    const std::vector<uint32_t>& indices = mesh.GetIndices();
    for (size_t i = 0; i + 2 < indices.size(); i += 3) Cut({indices[i], indices[i + 1], indices[i + 2]});
  }

  // With the vertices in the order of their first use: SoftEdges tells shapes apart by each having its
  // vertices in one range.
  void CopyTo(Mesh& mesh) const {
    constexpr uint32_t unused = ~0u;
    std::vector<uint32_t> numbers(m_Positions.size(), unused), indices;
    std::vector<Vector3> positions;
    std::vector<Color32> colors;
    std::vector<Vector2> coordinates;
    for (uint32_t vertex : m_Indices) {
      if (numbers[vertex] == unused) {
        numbers[vertex] = static_cast<uint32_t>(positions.size());
        positions.push_back(m_Positions[vertex]);
        colors.push_back(m_Colors[vertex]);
        if (!m_TextureCoordinates.empty()) coordinates.push_back(m_TextureCoordinates[vertex]);
      }
      indices.push_back(numbers[vertex]);
    }
    mesh.Assign(positions, colors, coordinates, indices);
  }

 private:
  // Clips the triangle to one slice after another and splits each piece into a fan. With corners
  // at levels 0.5, 2.5 and 1, the slices start at 0, 1 and 2 and give outlines of 3, 4 and 3
  // vertices, so 4 triangles.
  void Cut(std::array<uint32_t, 3> triangle) {
    auto [low, high] = std::minmax({m_Levels[triangle[0]], m_Levels[triangle[1]], m_Levels[triangle[2]]});
    for (float bottom = std::floor(low); bottom < high; ++bottom) {
      m_Outline.clear();
      for (size_t side = 0; side < 3; ++side) {
        uint32_t from = triangle[side], to = triangle[(side + 1) % 3];
        float start = m_Levels[from], end = m_Levels[to], top = bottom + 1;
        // A corner on a line belongs to the slices on both sides of it. Crossings must lie
        // strictly between a side's ends, so such a corner is not added again as a crossing.
        if (start >= bottom && start <= top) m_Outline.push_back(from);
        // The line that the side meets first comes first, which keeps the outline in the
        // triangle's own direction of turning.
        for (float line : {start < end ? bottom : top, start < end ? top : bottom})
          if (line > std::min(start, end) && line < std::max(start, end))
            m_Outline.push_back(FindCrossing(std::min(from, to), std::max(from, to), line));
      }
      for (size_t i = 2; i < m_Outline.size(); ++i)
        m_Indices.insert(m_Indices.end(), {m_Outline[0], m_Outline[i - 1], m_Outline[i]});
    }
  }

  // Both numbers are of original vertices, the lower first. Two triangles may run along a shared
  // side in opposite directions; this order gives them the same key and thus the same vertex.
  uint32_t FindCrossing(uint32_t from, uint32_t to, float line) {
    auto [entry, isNew] =
        m_Crossings.try_emplace({from, to, line}, static_cast<uint32_t>(m_Positions.size()));
    if (isNew) {
      float way = (line - m_Levels[from]) / (m_Levels[to] - m_Levels[from]);
      m_Positions.push_back(Vector3::Lerp(m_Positions[from], m_Positions[to], way));
      m_Colors.push_back(Color::Lerp(m_Colors[from], m_Colors[to], way));
      if (!m_TextureCoordinates.empty())
        m_TextureCoordinates.push_back(
            Vector2::Lerp(m_TextureCoordinates[from], m_TextureCoordinates[to], way));
    }
    return entry->second;
  }

  std::vector<Vector3> m_Positions;
  std::vector<Color32> m_Colors;
  std::vector<Vector2> m_TextureCoordinates;
  std::vector<uint32_t> m_Indices, m_Outline;
  // Where each vertex of the original lies, counted in slices.
  std::vector<float> m_Levels;
  std::map<std::tuple<uint32_t, uint32_t, float>, uint32_t> m_Crossings;
};

}  // namespace

const Mesh& SlicedMeshes::Find(const Mesh& mesh, const Bending& bending) {
  Entry& entry = m_Entries[bending.IsAlongY()][&mesh];
  // A finer cut serves as well, so renderers that share a mesh do not take turns in cutting it.
  if (int count = bending.GetSliceCount(); entry.Version != mesh.GetVersion() || entry.Count < count) {
    // This frees the earlier cut, so references to it end here.
    entry = {mesh.GetVersion(), count, Make<Mesh>()};
    Slicer(mesh, bending.IsAlongY(), count).CopyTo(*entry.Sliced);
  }
  return *entry.Sliced;
}

void SlicedMeshes::ReleaseUnused() {
  for (auto& entries : m_Entries) std::erase_if(entries, [](const auto& entry) { return !entry.first; });
}

}  // namespace Engine
