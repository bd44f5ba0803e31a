#include "tools/pictures/Tessellator.h"

#include <GL/glu.h>

#include <cmath>
#include <deque>
#include <new>
#include <stdexcept>
#include <string>

namespace Pictures {

namespace {

constexpr std::uint32_t c_Unused = ~0u;

// In metres. The library may crash on numbers so large that their differences vanish.
constexpr double c_FarthestPoint = 1e6;

struct Vertex {
  GLdouble position[3];
  std::uint32_t index = c_Unused;
};

using Callback = void (*)();

}  // namespace

// The callbacks run inside a C library, which no exception may cross.
struct Tessellator::Implementation {
  GLUtesselator* tessellator = gluNewTess();
  std::deque<Vertex> vertices;  // a deque, as the library keeps pointers to them
  Mesh* mesh = nullptr;
  Color color;
  GLenum error = 0;

  ~Implementation() { gluDeleteTess(tessellator); }

  static void AddVertex(void* vertexData, void* self) noexcept {
    auto& vertex = *static_cast<Vertex*>(vertexData);
    const auto& state = *static_cast<Implementation*>(self);
    Mesh* mesh = state.mesh;
    if (vertex.index == c_Unused) {
      vertex.index = static_cast<std::uint32_t>(mesh->positions.size());
      mesh->positions.push_back(
          {static_cast<float>(vertex.position[0]), static_cast<float>(vertex.position[1])});
      mesh->colors.push_back(state.color);
    }
    mesh->indices.push_back(vertex.index);
  }

  static void Combine(const GLdouble position[3], void**, const GLfloat*, void** result,
                      void* self) noexcept {
    auto& vertices = static_cast<Implementation*>(self)->vertices;
    *result = &vertices.emplace_back(Vertex{{position[0], position[1], 0}});
  }

  // Having this callback makes the library answer in plain triangles, never in fans or strips.
  static void IgnoreEdgeFlag(GLboolean) noexcept {}

  static void KeepError(GLenum error, void* self) noexcept {
    static_cast<Implementation*>(self)->error = error;
  }
};

Tessellator::Tessellator() : m_Implementation(std::make_unique<Implementation>()) {
  GLUtesselator* tessellator = m_Implementation->tessellator;
  if (!tessellator) throw std::bad_alloc();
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
  state.vertices.clear();
  for (const Contour& contour : outline) {
    for (const OutlinePoint& point : contour.points) {
      const Point position = toMesh.Apply(point.position);
      const bool isNear = std::abs(position.x) <= c_FarthestPoint && std::abs(position.y) <= c_FarthestPoint;
      if (!isNear) throw std::invalid_argument("the shape reaches too far away");
      if (contour.points.size() >= 3) state.vertices.push_back({{position.x, position.y, 0}});
    }
  }
  state.mesh = &mesh;
  state.color = color;
  state.error = 0;
  gluTessProperty(state.tessellator, GLU_TESS_WINDING_RULE,
                  rule == FillRule::EvenOdd ? GLU_TESS_WINDING_ODD : GLU_TESS_WINDING_NONZERO);
  gluTessBeginPolygon(state.tessellator, &state);
  std::size_t next = 0;
  for (const Contour& contour : outline) {
    if (contour.points.size() < 3) continue;
    gluTessBeginContour(state.tessellator);
    for (std::size_t i = 0; i < contour.points.size(); ++i) {
      Vertex& vertex = state.vertices[next++];
      gluTessVertex(state.tessellator, vertex.position, &vertex);
    }
    gluTessEndContour(state.tessellator);
  }
  gluTessEndPolygon(state.tessellator);
  if (state.error != 0) {
    throw std::invalid_argument("the shape cannot be filled: " +
                                std::string(reinterpret_cast<const char*>(gluErrorString(state.error))));
  }
}

}  // namespace Pictures
