#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/assets/AssetHandle.h"
#include "engine/core/Math.h"
#include "engine/drawing/textures/Texture.h"

namespace Engine {

// Named values for a shader. Few, so they are looked up one by one. In files a record of them: a colour, a
// number, or the identifier of a texture. A leading underscore is no part of a name: "_Color" is "Color".
class MaterialProperties {
 public:
  void SetColor(std::string_view name, Color value);
  void SetFloat(std::string_view name, float value);
  void SetTexture(std::string_view name, AssetHandle<Texture> value);
  const Color* FindColor(std::string_view name) const;
  const float* FindFloat(std::string_view name) const;
  const AssetHandle<Texture>* FindTexture(std::string_view name) const;
  void Clear();

 private:
  friend struct FieldKind<MaterialProperties>;
  std::vector<std::pair<std::string, Color>> m_Colors;
  std::vector<std::pair<std::string, float>> m_Floats;
  std::vector<std::pair<std::string, AssetHandle<Texture>>> m_Textures;
};

template <>
struct FieldKind<MaterialProperties> : PlainFieldKind<MaterialProperties> {
  static void Read(const Json& json, MaterialProperties& value, FieldReader& reader);
};

// How a material deforms its mesh, and by which of its numbers. Touches and masks take the straight mesh.
enum class BendKind {
  None,
  // Turns each point about the origin by its y times "_Bend" degrees.
  Arc,
  // Lifts each point by a sine of its x: "_Amplitude", "_Wavelength", and "_Phase" in cycles.
  Wave,
  // A wave that grows from nothing at x = 0. The mesh is sized by "_Scale" and moved by "_XOffset".
  Flag
};
template <>
struct EnumNames<BendKind> {
  static constexpr std::pair<std::string_view, BendKind> Values[] = {
      {"None", BendKind::None}, {"Arc", BendKind::Arc}, {"Wave", BendKind::Wave}, {"Flag", BendKind::Flag}};
};

// How a surface is drawn: a shader, found by its name, and values for it. "VertexColor" draws a mesh's own
// colours times the colour property "Color"; "Textured" also takes the texture property "Texture".
// engine/drawing/Shaders.cpp has more.
class Material final : public Asset {
 public:
  static void Declare(ClassBuilder& c);

  const std::string& GetShader() const { return m_Shader; }
  void SetShader(std::string shader) { m_Shader = std::move(shader); }
  BendKind GetBend() const { return m_Bend; }
  // Whether it shades its mesh from "_BottomColor" to "_TopColor", or between the ends of a ramp in
  // "_MainTex". That costs nothing, as it colours the vertices alone. All of them must lie at the mesh's top
  // and bottom.
  bool IsGradient() const { return m_IsGradient; }
  // Whether it has a value of that name. All have "Color".
  bool HasProperty(std::string_view name) const;
  Color GetColor(std::string_view name = "Color") const;
  void SetColor(Color value, std::string_view name = "Color") { m_Properties.SetColor(name, value); }
  MaterialProperties& GetProperties() { return m_Properties; }
  const MaterialProperties& GetProperties() const { return m_Properties; }
  // A new material with the same values.
  Material& MakeCopy() const;

 private:
  std::string m_Shader = "VertexColor";
  BendKind m_Bend = BendKind::None;
  bool m_IsGradient = false;
  MaterialProperties m_Properties;
};

}  // namespace Engine
