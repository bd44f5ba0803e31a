#include "engine/lines/Polyline.h"

#include "engine/drawing/Paint.h"
#include "engine/drawing/batch/MeshBatch.h"
#include "engine/scene/Transform.h"

namespace Engine {
namespace {

// At a sharp turn the edge stands out by no more than so many half widths.
constexpr float MiterLimit = 2;
constexpr int CapRows = 6;

// A band of triangles, made row by row. No two of them overlap on a gentle curve, so it may be see-through.
struct Ribbon {
  std::vector<Vector2> Path;
  std::vector<Vector3> Positions;
  std::vector<Color32> Colors;
  std::vector<uint32_t> Indices;

  void Clear() {
    Path.clear();
    Positions.clear();
    Colors.clear();
    Indices.clear();
  }
  void AddRow(Vector2 middle, Vector2 forward, Color color) {
    auto first = static_cast<uint32_t>(Positions.size());
    Vector2 left(-forward.Y, forward.X);
    Positions.insert(Positions.end(), {middle + left, middle - left});
    Colors.insert(Colors.end(), 2, color);
    if (first > 0) Indices.insert(Indices.end(), {first - 2, first - 1, first, first, first - 1, first + 1});
  }
  // A quarter turn of rows: from the tip behind the point for -CapRows, to the tip before it for CapRows.
  void AddCap(Vector2 point, Vector2 forward, Color color, int firstRow) {
    for (int row = firstRow; row < firstRow + CapRows; ++row) {
      float angle = Pi / 2 * static_cast<float>(row) / (CapRows + 0.5f);
      AddRow(point + forward * std::sin(angle), forward * std::cos(angle), color);
    }
  }
};

}  // namespace

void Polyline::Declare(ClassBuilder& c) {
  Renderer::Declare(c);
  c.Field("Points", &Polyline::m_Points);
  c.Field("InSceneSpace", &Polyline::m_InSceneSpace);
  c.Field("StartWidth", &Polyline::m_StartWidth);
  c.Field("EndWidth", &Polyline::m_EndWidth);
  c.Field("StartColor", &Polyline::m_StartColor);
  c.Field("EndColor", &Polyline::m_EndColor);
}

void Polyline::KeepNewest(size_t count) {
  if (count < m_Points.size())
    m_Points.erase(m_Points.begin(), m_Points.end() - static_cast<ptrdiff_t>(count));
}

void Polyline::SetWidths(float start, float end) {
  m_StartWidth = start;
  m_EndWidth = end;
}

Vector2 Polyline::ToScene(Vector2 point) const {
  return m_InSceneSpace ? point : GetTransform().PointToScene(point).XY();
}

Bounds Polyline::GetBounds() const {
  const Vector3 position = GetTransform().GetPosition();
  if (m_Points.empty()) return {position, {}};
  Bounds bounds{ToScene(m_Points[0]), {}};
  for (Vector2 point : m_Points) bounds.Encapsulate(ToScene(point));
  float margin =
      std::max(std::abs(m_StartWidth), std::abs(m_EndWidth)) / 2 * (m_Points.size() > 2 ? MiterLimit : 1);
  return {{bounds.Center.XY(), position.Z}, bounds.Extents + Vector3(margin, margin)};
}

void Polyline::AddTo(MeshBatch& batch) const {
  // Shared by all lines, so that a steady frame allocates nothing.
  static Ribbon ribbon;
  ribbon.Clear();
  std::vector<Vector2>& path = ribbon.Path;
  float length = 0, covered = 0;
  for (Vector2 point : m_Points) {
    point = ToScene(point);
    float step = path.empty() ? 0 : Vector2::Distance(path.back(), point);
    // A point on top of the one before has no direction.
    if (!path.empty() && step < 1e-4f) continue;
    length += step;
    path.push_back(point);
  }
  if (path.size() < 2) return;

  for (size_t i = 0, last = path.size() - 1; i <= last; ++i) {
    Vector2 in = i > 0 ? path[i] - path[i - 1] : path[1] - path[0],
            out = i < last ? path[i + 1] - path[i] : in;
    if (i > 0) covered += in.Length();
    in = in.Normalized();
    Vector2 forward = (in + out.Normalized()).Normalized();
    forward = forward == Vector2() ? in : forward / std::max(Vector2::Dot(forward, in), 1 / MiterLimit);
    forward *= std::abs(Lerp(m_StartWidth, m_EndWidth, covered / length)) / 2;
    Color color = Color::Lerp(m_StartColor, m_EndColor, covered / length);
    if (i == 0) ribbon.AddCap(path[i], forward, color, -CapRows);
    ribbon.AddRow(path[i], forward, color);
    if (i == last) ribbon.AddCap(path[i], forward, color, 1);
  }
  if (!m_Mesh) m_Mesh = Make<Mesh>();
  m_Mesh->Assign(ribbon.Positions, ribbon.Colors, {}, ribbon.Indices);
  batch.Add(*m_Mesh, Matrix4::Placement({0, 0, GetTransform().GetPosition().Z}, {}, Vector3::One()), *this);
}

}  // namespace Engine

ENGINE_CLASS(Engine::Polyline)
