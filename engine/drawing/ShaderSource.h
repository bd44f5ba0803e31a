#pragma once

#include <string_view>

namespace Engine {

// The text of a shader, which materials choose by its name. Define it at the top level of a source file:
//
//   const ShaderSource s_Dark("Dark", "vec4 GetColor() { return vec4(MeshColor.rgb * 0.5, MeshColor.a); }");
//
// GetColor gives the colour of a pixel, not multiplied by alpha. It knows
//   MeshColor                          the mesh's colour times the material's property "Color"
//   TextureCoordinate                  the mesh's; for a picture, from 0 to 1 across its bounds
//   ReadTexture(texture, coordinate)   the colour of a texture there
// Each uniform (vec4, float or sampler2D) is a property of the material by the same name. Without a text the
// pixels simply take the mesh's colours, which costs the least.
class ShaderSource {
 public:
  // What gives a shape its edges: its triangles, or a texture that fades out towards them.
  enum class Edges { Triangles, Texture };

  explicit ShaderSource(const char* name, const char* text = "", Edges edges = Edges::Triangles)
      : m_Name(name), m_Text(text), m_Edges(edges), m_Next(s_First) {
    s_First = this;
  }
  ShaderSource(const ShaderSource&) = delete;
  ShaderSource& operator=(const ShaderSource&) = delete;

  // Null when there is none of that name.
  static const ShaderSource* Find(std::string_view name) {
    const ShaderSource* source = s_First;
    while (source && source->m_Name != name) source = source->m_Next;
    return source;
  }

  const char* GetName() const { return m_Name; }
  const char* GetText() const { return m_Text; }
  Edges GetEdges() const { return m_Edges; }

 private:
  inline static const ShaderSource* s_First = nullptr;

  const char* m_Name;
  const char* m_Text;
  Edges m_Edges;
  const ShaderSource* m_Next;
};

}  // namespace Engine
