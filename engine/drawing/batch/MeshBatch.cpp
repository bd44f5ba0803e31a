/*
 * Gathers meshes into one vertex array and one index array, in the scene's space, and joins
 * neighbours of the same shader, values and mask into one draw call. Adding a mesh first settles
 * its mask and draw call, then appends its triangles. A draw call stores only where its indices
 * begin, so they must be appended in the order of the calls. SoftenEdges, if wanted, comes before
 * Draw, which cuts to the masks, uploads both arrays and draws call by call. Clear begins the next
 * picture.
 */
#include "engine/drawing/batch/MeshBatch.h"

#include <GLES3/gl3.h>

#include <cstddef>
#include <optional>
#include <utility>

#include "engine/drawing/Mesh.h"
#include "engine/drawing/Paint.h"
#include "engine/drawing/batch/Bending.h"
#include "engine/scene/Transform.h"

namespace Engine {
namespace {

template <class T>
void MakeRoom(std::vector<T>& values, size_t size) {
  // The size of these arrays is only room; the counts beside them tell what is used. Doubling
  // keeps growth rare: 100 elements asked for 101 become 200. Pointers into the array may be void
  // afterwards.
  if (values.size() < size) values.resize(std::max(size, values.size() * 2));
}

// Colours above 1 brighten the mesh, up to full light.
struct Tint {
  // Factors count 255 as 1, so a tint of 1 gives (255 * v + 127) / 255 = v exactly. A factor of 2
  // is 510 and takes 200 to 400, which is capped at 255. The clamp keeps the product within an
  // int.
  explicit Tint(Color color) : R(ToInt(color.R)), G(ToInt(color.G)), B(ToInt(color.B)), A(ToInt(color.A)) {}
  static int ToInt(float value) { return static_cast<int>(std::clamp(value, 0.0f, 255.0f) * 255 + 0.5f); }
  static uint8_t Apply(int factor, uint8_t value) {
    return static_cast<uint8_t>(std::min(255, (factor * value + 127) / 255));
  }
  Color32 operator()(Color32 c) const { return {Apply(R, c.R), Apply(G, c.G), Apply(B, c.B), Apply(A, c.A)}; }
  int R, G, B, A;
};

// In blocks, which the compiler turns into vector instructions (SIMD).
void CopyIndices(std::span<const uint32_t> indices, uint32_t first, uint32_t* __restrict target) {
  // A mesh counts its vertices from 0: with first at 100, its index 2 becomes 102. The target must
  // not overlap the source, as __restrict promises.
  size_t i = 0;
  for (; i + 4 <= indices.size(); i += 4)
    for (size_t j = 0; j < 4; ++j) target[i + j] = first + indices[i + j];
  for (; i < indices.size(); ++i) target[i] = first + indices[i];
}

// The bottom and the top colour of a gradient.
std::pair<Color, Color> GetGradientEnds(const Paint& paint) {
  const Texture* ramp = paint.FindTexture("_MainTex");
  if (!ramp || ramp->GetPixels().empty()) {
    const Color *bottom = paint.FindColor("_BottomColor"), *top = paint.FindColor("_TopColor");
    return {bottom ? *bottom : Color(), top ? *top : Color()};
  }
  const float* progress = paint.FindFloat("_Progress");
  const int last = ramp->GetWidth() - 1;
  // With 5 columns and a progress of 0.6 the column is 2.4: columns 2 and 3 are mixed, with 0.4 of
  // the latter. At a progress of 1 both are the last, so nothing beyond the row is read.
  const float column = Clamp01(progress ? *progress : 0) * static_cast<float>(last);
  const int left = static_cast<int>(column), right = std::min(left + 1, last);
  auto getColor = [&](int row) {
    const Color32* pixels = ramp->GetPixels().data() + row * ramp->GetWidth();
    return Color::Lerp(pixels[left], pixels[right], column - static_cast<float>(left));
  };
  return {getColor(0), getColor(ramp->GetHeight() - 1)};
}

const void* Offset(size_t bytes) { return reinterpret_cast<const void*>(bytes); }

}  // namespace

MeshBatch::MeshBatch() {
  // Enough for a full screen at night: no frame of play is to wait while these grow (page faults).
  constexpr size_t vertexCount = 1 << 16, indexCount = 1 << 18;
  m_Vertices.resize(vertexCount);
  m_Indices.resize(indexCount);
  // Both trade their index list for m_Indices later, so they need the same room.
  m_SoftEdges.Reserve(indexCount);
  m_Masks.Reserve(indexCount);
  glGenVertexArrays(1, &m_VertexArray);
  glBindVertexArray(m_VertexArray);
  glGenBuffers(1, &m_VertexBuffer);
  glBindBuffer(GL_ARRAY_BUFFER, m_VertexBuffer);
  glGenBuffers(1, &m_IndexBuffer);
  // The vertex array object remembers this binding and the attributes below, but not the binding
  // of GL_ARRAY_BUFFER, which Draw therefore repeats.
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, m_IndexBuffer);
  for (GLuint i = 0; i < 4; ++i) glEnableVertexAttribArray(i);
  constexpr GLsizei size = sizeof(Vertex);
  glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, size, Offset(offsetof(Vertex, Position)));
  glVertexAttribPointer(1, 4, GL_UNSIGNED_BYTE, GL_TRUE, size, Offset(offsetof(Vertex, Color)));
  glVertexAttribPointer(2, 2, GL_FLOAT, GL_FALSE, size, Offset(offsetof(Vertex, TextureCoordinate)));
  glVertexAttribPointer(3, 1, GL_FLOAT, GL_FALSE, size, Offset(offsetof(Vertex, Coverage)));
}

MeshBatch::~MeshBatch() {
  glDeleteVertexArrays(1, &m_VertexArray);
  glDeleteBuffers(1, &m_VertexBuffer);
  glDeleteBuffers(1, &m_IndexBuffer);
}

// The arrays keep their size, so later pictures need not allocate again. The remembered mask goes
// too, because its number counts only in the list that is emptied here.
void MeshBatch::Clear() {
  m_VertexCount = m_IndexCount = 0;
  m_DrawCalls.clear();
  m_Values.clear();
  m_Masks.Clear();
  m_Mask = nullptr;
  m_MaskNumber = MaskClipper::NoMask;
}

void MeshBatch::Add(const Mesh& mesh, const Matrix4& placement, const Paint& paint, Color tint) {
  // Use runs before AddPainted, which looks at the last draw call. What cannot be seen opens no
  // draw call.
  if (mesh.IsDrawable() && paint.GetOpacity() > 0) AddPainted(mesh, placement, paint, tint * Use(paint));
}

Color MeshBatch::Use(const Paint& paint) {
  // The mask must be settled first, as ChooseDrawCall compares its number. Neighbours with the
  // same mask share one number instead of gathering its triangles again.
  if (const Renderer* mask = paint.GetMask(); mask != m_Mask) {
    m_Mask = mask;
    m_MaskNumber = AddMask(mask);
  }
  ChooseDrawCall(paint);
  const Color* found = paint.FindColor("Color");
  const Color color = found ? *found : Color();
  return color.WithAlpha(color.A * paint.GetOpacity());
}

void MeshBatch::AddInstances(std::span<const Instance> instances, float z, const Paint& paint) {
  if (instances.empty() || paint.GetOpacity() <= 0) return;
  const Color color = Use(paint);
  const bool isPlain = !m_DrawCalls.back().Shader->ReadsTextureCoordinate &&
                       paint.GetBend() == BendKind::None && !paint.IsGradient();
  const Mesh* shape = nullptr;
  std::span<const Vector3> positions;
  std::span<const Color32> colors;
  std::span<const uint32_t> indices;
  for (const auto [mesh, right, up, origin, tint] : instances) {
    if (!mesh->IsDrawable()) continue;
    if (!isPlain) {
      const Mesh::Piece placed{{}, {right.X, right.Y, up.X, up.Y, origin.X, origin.Y}};
      Matrix4 placement = placed.GetMatrix();
      placement.M[14] = z;
      AddPainted(*mesh, placement, paint, tint * color);
      continue;
    }
    if (std::exchange(shape, mesh) != mesh) {
      positions = mesh->GetPositions();
      colors = mesh->GetColors();
      // Drops the rest of an incomplete triangle: 8 indices become 6.
      indices = std::span(mesh->GetIndices()).first(mesh->GetIndices().size() / 3 * 3);
    }
    MakeRoom(m_Vertices, m_VertexCount + positions.size());
    MakeRoom(m_Indices, m_IndexCount + indices.size());
    const Tint apply(tint * color);
    const Color32 white = apply({});
    Vertex* vertices = m_Vertices.data() + m_VertexCount;
    for (size_t i = 0; i < positions.size(); ++i) {
      const Vector2 point = origin + right * positions[i].X + up * positions[i].Y;
      vertices[i] = {{point.X, point.Y, z}, white, {}};
    }
    // Shapes that are meant to be tinted are mostly white.
    for (size_t i = 0; i < std::min(colors.size(), positions.size()); ++i)
      if (colors[i] != Color32()) vertices[i].Color = apply(colors[i]);
    CopyIndices(indices, static_cast<uint32_t>(m_VertexCount), m_Indices.data() + m_IndexCount);
    m_VertexCount += positions.size();
    m_IndexCount += indices.size();
  }
}

// Takes two steps when a mesh is bent, has a gradient or lacks coordinates that it needs: its
// vertices are added unplaced, then changed in the mesh's own space and placed last. Otherwise
// AddVertices places them at once.
void MeshBatch::AddPainted(const Mesh& mesh, const Matrix4& placement, const Paint& paint, Color tint) {
  const bool isGradient = paint.IsGradient();
  const bool needsCoordinates = (m_DrawCalls.back().Shader->ReadsTextureCoordinate || isGradient) &&
                                mesh.GetTextureCoordinates().empty();
  if (!needsCoordinates && !isGradient && paint.GetBend() == BendKind::None)
    return AddVertices(mesh, placement, tint);
  std::optional<Bending> bending;
  if (paint.GetBend() != BendKind::None) bending.emplace(paint, mesh.GetBounds());
  size_t first = m_VertexCount;
  AddVertices(bending ? m_Sliced.Find(mesh, *bending) : mesh, {}, tint);
  Vector2 low = mesh.GetBounds().Min().XY(), size = mesh.GetBounds().Size().XY();
  // Coordinates go from 0 to 1 across the box: if it reaches from -1 to 3, a point at 0 gets 0.25.
  // A side without length gives 0 instead of a division by 0.
  Vector2 perUnit(size.X > 0 ? 1 / size.X : 0, size.Y > 0 ? 1 / size.Y : 0);
  const auto [bottom, top] = isGradient ? GetGradientEnds(paint) : std::pair<Color, Color>();
  for (Vertex& vertex : std::span(m_Vertices).subspan(first, m_VertexCount - first)) {
    // The order matters: coordinates come from the straight, unplaced position, the gradient reads
    // the coordinate just made, and the position is overwritten last.
    if (needsCoordinates) vertex.TextureCoordinate = (vertex.Position.XY() - low) * perUnit;
    if (isGradient) vertex.Color = Tint(Color::Lerp(bottom, top, vertex.TextureCoordinate.Y))(vertex.Color);
    vertex.Position = placement.Point(bending ? bending->Apply(vertex.Position) : vertex.Position);
  }
}

void MeshBatch::ReleaseUnused() {
  m_Textures.ReleaseUnused();
  m_Sliced.ReleaseUnused();
}

int MeshBatch::AddMask(const Renderer* mask, int inside) {
  // Masks that cut each other in a circle must end somewhere.
  if (!mask || inside == 32) return MaskClipper::NoMask;
  // The outer mask goes first, so that its number is known.
  const int outer = AddMask(mask->GetMask(), inside + 1);
  // Its triangles are not drawn themselves.
  const size_t vertexCount = m_VertexCount, indexCount = m_IndexCount;
  if (const Mesh* mesh = mask->GetDrawnMesh(); mesh && mesh->IsDrawable())
    AddVertices(*mesh, mask->GetTransform().GetMatrix(), Color());
  const std::span triangles = std::span(m_Indices).subspan(indexCount, m_IndexCount - indexCount);
  // Gives the borrowed room back. m_Masks copies the positions below, so the next mesh may
  // overwrite them. A mask without a drawable mesh has no triangles and hides everything that is
  // cut to it.
  m_VertexCount = vertexCount;
  m_IndexCount = indexCount;
  return m_Masks.AddMask(m_Vertices, triangles, outer);
}

void MeshBatch::CutToMasks(const Matrix4& sceneToScreen) {
  if (m_Masks.IsEmpty()) return;
  m_Masks.Begin(sceneToScreen, m_Vertices, m_VertexCount);
  std::vector<uint32_t>& cut = m_Masks.GetIndices();
  for (size_t i = 0; i < m_DrawCalls.size(); ++i) {
    // Must be read before this call's FirstIndex is changed to count in the new list. The next
    // call still has its old one, which is the end of this range.
    const std::span indices = GetIndices(m_DrawCalls, i);
    m_DrawCalls[i].FirstIndex = cut.size();
    m_Masks.Add(indices, m_DrawCalls[i].Mask);
  }
  std::swap(m_Indices, cut);
  m_IndexCount = m_Indices.size();
  // A second Draw of the same batch finds no masks and does not cut again.
  m_Masks.Clear();
}

std::span<const uint32_t> MeshBatch::GetIndices(const std::vector<DrawCall>& calls, size_t i) const {
  // A call ends where the next begins, the last one at m_IndexCount. Starts of 0 and 6 with 15
  // indices give 6 and 9.
  const size_t first = calls[i].FirstIndex,
               end = i + 1 < calls.size() ? calls[i + 1].FirstIndex : m_IndexCount;
  return std::span(m_Indices).subspan(first, end - first);
}

void MeshBatch::ChooseDrawCall(const Paint& paint) {
  std::string_view name = paint.GetShader();
  const Shader& shader = !m_DrawCalls.empty() && m_DrawCalls.back().Shader->Name == name
                             ? *m_DrawCalls.back().Shader
                             : m_Shaders.Find(name);
  // The values are appended on trial and taken back if the last call has the same. Only the last
  // call is compared: joining an earlier one would change which shape covers which.
  size_t firstValue = m_Values.size();
  for (const Shader::Property& property : shader.Properties) m_Values.push_back(FindValue(paint, property));
  if (!m_DrawCalls.empty() && m_DrawCalls.back().Shader == &shader &&
      m_DrawCalls.back().Mask == m_MaskNumber &&
      std::equal(m_Values.begin() + static_cast<ptrdiff_t>(firstValue), m_Values.end(),
                 m_Values.begin() + static_cast<ptrdiff_t>(m_DrawCalls.back().FirstValue)))
    m_Values.resize(firstValue);
  else
    m_DrawCalls.push_back({&shader, firstValue, m_IndexCount, m_MaskNumber});
}

MeshBatch::Value MeshBatch::FindValue(const Paint& paint, const Shader::Property& property) {
  Value value;
  if (property.Type == Shader::Property::Texture) {
    value.Texture = m_Textures.Find(paint.FindTexture(property.Name));
  } else if (property.Type == Shader::Property::Float) {
    const float* number = paint.FindFloat(property.Name);
    value.Numbers.R = number ? *number : 0;
  } else if (const Color* color = paint.FindColor(property.Name)) {
    value.Numbers = *color;
  }
  return value;
}

void MeshBatch::AddVertices(const Mesh& mesh, const Matrix4& placement, Color tint) {
  // A mesh made of pieces is added piece by piece, even nested, with placements and opacities
  // multiplied; its own arrays are then left unread. An opacity of 0.5 inside of 0.5 gives 0.25.
  for (const Mesh::Piece& piece : mesh.GetPieces())
    AddVertices(*piece.Shape, placement * piece.GetMatrix(), tint.WithAlpha(tint.A * piece.Opacity));
  if (!mesh.GetPieces().empty()) return;
  const auto& positions = mesh.GetPositions();
  const auto& colors = mesh.GetColors();
  const auto& coordinates = mesh.GetTextureCoordinates();
  const auto& indices = mesh.GetIndices();
  size_t count = positions.size();
  MakeRoom(m_Vertices, m_VertexCount + count);
  Vertex* vertices = m_Vertices.data() + m_VertexCount;
  // The matrix is taken apart into three axes and an origin, so a placed point is a sum of scaled
  // axes. This leaves no place for perspective.
  const Vector3 x = placement.Vector({1, 0, 0}), y = placement.Vector({0, 1, 0}),
                z = placement.Vector({0, 0, 1});
  const Vector3 origin = placement.Translation();
  for (size_t i = 0; i < count; ++i) {
    vertices[i].Position = x * positions[i].X + y * positions[i].Y + z * positions[i].Z + origin;
    vertices[i].Coverage = 1;
  }

  size_t colored = std::min(colors.size(), count);
  if (tint == Color()) {
    for (size_t i = 0; i < colored; ++i) vertices[i].Color = colors[i];
    for (size_t i = colored; i < count; ++i) vertices[i].Color = {};
  } else {
    Tint apply(tint);
    // Flat shapes have one colour for many vertices.
    Color32 plain, tinted = apply(plain);
    for (size_t i = 0; i < count; ++i) {
      const Color32 color = i < colored ? colors[i] : Color32();
      // The last colour and its result are remembered, so a run of 40 equal colours is tinted
      // once.
      if (color != plain) tinted = apply(plain = color);
      vertices[i].Color = tinted;
    }
  }
  size_t placed = std::min(coordinates.size(), count);
  for (size_t i = 0; i < placed; ++i) vertices[i].TextureCoordinate = coordinates[i];
  // The room may still hold vertices of an earlier picture, so what the mesh lacks must be written
  // too.
  for (size_t i = placed; i < count; ++i) vertices[i].TextureCoordinate = {};

  size_t indexCount = indices.size() / 3 * 3;
  MakeRoom(m_Indices, m_IndexCount + indexCount);
  CopyIndices(std::span(indices).first(indexCount), static_cast<uint32_t>(m_VertexCount),
              m_Indices.data() + m_IndexCount);
  // The counts move last, as the indices above are shifted by the old vertex count.
  m_VertexCount += count;
  m_IndexCount += indexCount;
}

void MeshBatch::SoftenEdges(const Matrix4& sceneToScreen, float width) {
  m_SoftEdges.Begin(sceneToScreen, width, m_Vertices, m_VertexCount);
  std::vector<uint32_t>& soft = m_SoftEdges.GetIndices();
  // The old calls move aside as a whole. GetIndices needs them, with m_Indices and m_IndexCount
  // unchanged, until the last one is read.
  std::swap(m_DrawCalls, m_HardDrawCalls);
  m_DrawCalls.clear();
  for (size_t i = 0; i < m_HardDrawCalls.size(); ++i) {
    DrawCall call = m_HardDrawCalls[i];
    const std::span indices = GetIndices(m_HardDrawCalls, i);
    const Shader& shader = *call.Shader;
    auto beginCall = [&](size_t firstIndex, bool isBlended, const Shader& used) {
      call.FirstIndex = firstIndex;
      call.IsBlended = isBlended;
      call.Shader = &used;
      m_DrawCalls.push_back(call);
    };
    beginCall(soft.size(), true, shader);
    if (shader.HasSoftEdges) {
      m_SoftEdges.AddAsTheyAre(indices);
      continue;
    }
    // Opaque ranges become calls without blending. One from 300 to 900 splits the call in three:
    // blended up to 300, opaque to 900, blended from there. Without ForOneColor the shader may
    // show more than the mesh's colours, so everything stays blended.
    for (const SoftEdges::IndexRange& opaque : m_SoftEdges.Add(indices)) {
      if (!shader.ForOneColor) break;
      beginCall(opaque.First, false, opaque.HasOneColor ? *shader.ForOneColor : shader);
      beginCall(opaque.End, true, shader);
    }
  }
  std::swap(m_Indices, soft);
  m_IndexCount = m_Indices.size();
}

void MeshBatch::PrepareNextShader() {
  struct Use {
    const char* Shader;
    bool IsBlended;
  };
  // Nothing at first, for the first picture should be there soon. It takes the shaders that are missing here.
  static constexpr Use s_Uses[] = {
      {nullptr, true}, {"Textured", true}, {"Beacon", true}, {"VertexColor", false}};
  if (m_PreparedCount == std::size(s_Uses)) return;
  const auto [name, isBlended] = s_Uses[m_PreparedCount++];
  if (!name) return;
  // This throws away what was gathered, so it must not happen between adding meshes and drawing
  // them.
  Clear();
  MakeRoom(m_Vertices, m_VertexCount = 1);
  // Find makes the shader, and the draw at the end has the driver do what it may have put off
  // until the first use.
  const Shader* shader = &m_Shaders.Find(name);
  for (const Shader* used :
       {shader, !isBlended && shader->ForOneColor ? shader->ForOneColor.get() : shader}) {
    m_DrawCalls.push_back({used, m_Values.size(), m_IndexCount, MaskClipper::NoMask, isBlended});
    // Draw reads one value for each property, so as many are needed here, with the texture that
    // m_Textures gives for none.
    m_Values.resize(m_Values.size() + used->Properties.size(), {{}, m_Textures.Find(nullptr)});
    // A triangle without an area.
    MakeRoom(m_Indices, m_IndexCount + 3);
    for (int i = 0; i < 3; ++i) m_Indices[m_IndexCount++] = 0;
  }
  Draw({});
}

void MeshBatch::Draw(const Matrix4& sceneToScreen) {
  CutToMasks(sceneToScreen);
  // Colours come multiplied by alpha, so this adds up the alpha channel rightly too.
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  glBindVertexArray(m_VertexArray);
  glBindBuffer(GL_ARRAY_BUFFER, m_VertexBuffer);
  // Only the counted part is uploaded. New storage each time can spare waiting for a draw that
  // still reads the old one.
  glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(m_VertexCount * sizeof(Vertex)), m_Vertices.data(),
               GL_STREAM_DRAW);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(m_IndexCount * sizeof(uint32_t)),
               m_Indices.data(), GL_STREAM_DRAW);
  for (size_t i = 0; i < m_DrawCalls.size(); ++i) {
    const DrawCall& call = m_DrawCalls[i];
    call.IsBlended ? glEnable(GL_BLEND) : glDisable(GL_BLEND);
    glUseProgram(call.Shader->Program);
    glUniformMatrix4fv(call.Shader->SceneToScreen, 1, GL_FALSE, sceneToScreen.M);
    int unit = 0;
    // Values lie in the order of the properties, as ChooseDrawCall appended them; textures take
    // units 0, 1 and so on.
    for (size_t j = 0; j < call.Shader->Properties.size(); ++j) {
      const Shader::Property& property = call.Shader->Properties[j];
      const Value& value = m_Values[call.FirstValue + j];
      if (property.Type == Shader::Property::Texture) {
        glActiveTexture(GL_TEXTURE0 + static_cast<GLenum>(unit));
        glBindTexture(GL_TEXTURE_2D, value.Texture);
        glUniform1i(property.Location, unit++);
      } else if (property.Type == Shader::Property::Float) {
        glUniform1f(property.Location, value.Numbers.R);
      } else {
        glUniform4fv(property.Location, 1, &value.Numbers.R);
      }
    }
    // Leaves unit 0 active, since later glBindTexture calls act on the active one.
    glActiveTexture(GL_TEXTURE0);
    // The offset is in bytes: index 300 begins at 1200.
    glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(GetIndices(m_DrawCalls, i).size()), GL_UNSIGNED_INT,
                   Offset(call.FirstIndex * sizeof(uint32_t)));
  }
}

}  // namespace Engine
