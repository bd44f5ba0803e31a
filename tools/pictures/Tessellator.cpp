/*
 * Fills outlines with triangles by means of the GLU tessellator. Fill copies the placed points
 * into Vertices and hands them over contour by contour; the library answers through the callbacks,
 * which append to the target mesh or keep an error code. Only when the library has returned does
 * Fill turn that code into an exception, and Retriangulate then works on the new triangles. The
 * state is shared by all calls, so one Tessellator fills one outline at a time.
 */
#include "tools/pictures/Tessellator.h"

#include <GL/glu.h>

#include <cmath>
#include <deque>
#include <new>
#include <stdexcept>
#include <string>

#include "tools/pictures/Retriangulate.h"

namespace Pictures {

namespace {

constexpr std::uint32_t Unused = ~0u;

// In metres. The library may crash on numbers so large that their differences vanish.
constexpr double FarthestPoint = 1e6;

// Index is the vertex's place in the mesh, or Unused until a triangle first needs it.
struct Vertex {
  GLdouble Position[3];
  std::uint32_t Index = Unused;
};

using Callback = void (*)();

}  // namespace

// The callbacks run inside a C library, which no exception may cross.
struct Tessellator::Implementation {
  GLUtesselator* Library = gluNewTess();
  std::deque<Vertex> Vertices;  // a deque, as the library keeps pointers to them
  Mesh* Target = nullptr;
  Color Paint;
  GLenum Error = 0;

  ~Implementation() { gluDeleteTess(Library); }

  // Adds a vertex to the mesh at its first use and only repeats its index later: a square cut into
  // two triangles gives 4 positions and 6 indices. Positions and Colors grow together, so one
  // index fits both.
  static void AddVertex(void* vertexData, void* self) noexcept {
    auto& vertex = *static_cast<Vertex*>(vertexData);
    const auto& state = *static_cast<Implementation*>(self);
    Mesh* mesh = state.Target;
    if (vertex.Index == Unused) {
      vertex.Index = static_cast<std::uint32_t>(mesh->Positions.size());
      mesh->Positions.push_back(
          {static_cast<float>(vertex.Position[0]), static_cast<float>(vertex.Position[1])});
      mesh->Colors.push_back(state.Paint);
    }
    mesh->Indices.push_back(vertex.Index);
  }

  // Called where edges cross or points fall together. The library needs a new vertex there and
  // cannot fill such outlines without this callback.
  static void Combine(const GLdouble position[3], void**, const GLfloat*, void** result,
                      void* self) noexcept {
    auto& vertices = static_cast<Implementation*>(self)->Vertices;
    *result = &vertices.emplace_back(Vertex{{position[0], position[1], 0}});
  }

  // Having this callback makes the library answer in plain triangles, never in fans or strips.
  static void IgnoreEdgeFlag(GLboolean) noexcept {}

  static void KeepError(GLenum error, void* self) noexcept {
    static_cast<Implementation*>(self)->Error = error;
  }
};

Tessellator::Tessellator() : m_Implementation(std::make_unique<Implementation>()) {
  GLUtesselator* tessellator = m_Implementation->Library;
  if (!tessellator) throw std::bad_alloc();
  // The points all lie in the x-y plane, so the library need not work out a normal from them.
  gluTessNormal(tessellator, 0, 0, 1);
  gluTessCallback(tessellator, GLU_TESS_VERTEX_DATA, reinterpret_cast<Callback>(&Implementation::AddVertex));
  gluTessCallback(tessellator, GLU_TESS_COMBINE_DATA, reinterpret_cast<Callback>(&Implementation::Combine));
  gluTessCallback(tessellator, GLU_TESS_EDGE_FLAG,
                  reinterpret_cast<Callback>(&Implementation::IgnoreEdgeFlag));
  gluTessCallback(tessellator, GLU_TESS_ERROR_DATA, reinterpret_cast<Callback>(&Implementation::KeepError));
}

Tessellator::~Tessellator() = default;

void Tessellator::Fill(const Outline& outline, const Transform& toMesh, FillRule rule, Color color,
                       Mesh& mesh) {
  Implementation& state = *m_Implementation;
  state.Vertices.clear();
  for (const Contour& contour : outline) {
    for (const OutlinePoint& point : contour.Points) {
      const Point position = toMesh.Apply(point.Position);
      // Asked this way round so that NaN, for which every comparison is false, is refused too.
      const bool isNear = std::abs(position.X) <= FarthestPoint && std::abs(position.Y) <= FarthestPoint;
      if (!isNear) throw std::invalid_argument("the shape reaches too far away");
      // The loop below must skip the same contours, or `next` would get out of step with the
      // points. Fewer than three points enclose nothing.
      if (contour.Points.size() >= 3) state.Vertices.push_back({{position.X, position.Y, 0}});
    }
  }
  // Marks where this shape's triangles begin, so that Retriangulate gets none of those already in
  // the mesh.
  const std::size_t firstIndex = mesh.Indices.size();
  state.Target = &mesh;
  state.Paint = color;
  state.Error = 0;
  gluTessProperty(state.Library, GLU_TESS_WINDING_RULE,
                  rule == FillRule::EvenOdd ? GLU_TESS_WINDING_ODD : GLU_TESS_WINDING_NONZERO);
  // The second argument comes back to the callbacks as `self`.
  gluTessBeginPolygon(state.Library, &state);
  std::size_t next = 0;
  for (const Contour& contour : outline) {
    if (contour.Points.size() < 3) continue;
    gluTessBeginContour(state.Library);
    for (std::size_t i = 0; i < contour.Points.size(); ++i) {
      Vertex& vertex = state.Vertices[next++];
      gluTessVertex(state.Library, vertex.Position, &vertex);
    }
    gluTessEndContour(state.Library);
  }
  gluTessEndPolygon(state.Library);
  // The mesh may have received some of the triangles by now, and they are not taken out again.
  if (state.Error != 0) {
    throw std::invalid_argument("the shape cannot be filled: " +
                                std::string(reinterpret_cast<const char*>(gluErrorString(state.Error))));
  }
  Retriangulate(mesh.Positions, std::span(mesh.Indices).subspan(firstIndex));
}

}  // namespace Pictures
