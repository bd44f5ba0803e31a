#include "engine/drawing/ShaderSet.h"

#include <GLES3/gl3.h>

#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/drawing/ShaderSource.h"

namespace Engine {
namespace {

// A mesh's own colours, and the same for meshes of a single one. The texts only say how the colour gets from
// the corners to the pixels.
const ShaderSource s_VertexColor("VertexColor", "smooth ");
const ShaderSource s_EvenColor("EvenColor", "flat ");
const ShaderSource s_Textured("Textured",
                              "uniform sampler2D Texture;"
                              "vec4 GetColor() { return MeshColor * ReadTexture(Texture, Place); }");

constexpr const char* VertexSource = R"(#version 300 es
uniform mat4 SceneToScreen;
layout(location = 0) in vec3 Position;
layout(location = 1) in vec4 Color;
layout(location = 2) in vec2 TexturePlace;
layout(location = 3) in float CornerCoverage;
out float Coverage;
out vec4 MeshColor;
out vec2 Place;
void main() {
  MeshColor = Color;
  Place = TexturePlace;
  Coverage = CornerCoverage;
  gl_Position = SceneToScreen * vec4(Position, 1.0);
}
)";

// Textures are kept multiplied by alpha, so that their edges stay clean when they are scaled.
constexpr const char* FragmentSource = R"(#version 300 es
precision highp float;
in vec4 MeshColor;
in vec2 Place;
in float Coverage;
out vec4 Pixel;
vec4 ReadTexture(sampler2D source, vec2 place) {
  vec4 color = texture(source, place);
  return color.a > 0.0 ? vec4(color.rgb / color.a, color.a) : vec4(0.0);
}
vec4 GetColor();
void main() {
  vec4 color = GetColor();
  Pixel = vec4(color.rgb, 1.0) * (color.a * Coverage);
}
)";

// Nearly all pixels are of plain colours, and a software renderer pays in each of them for every product and
// for every value that it interpolates. So these shaders multiply at the corners, and "EvenColor" does not
// interpolate.
constexpr const char* PlainVertexSource = R"(out vec4 CornerColor;
uniform mat4 SceneToScreen;
layout(location = 0) in vec3 Position;
layout(location = 1) in vec4 Color;
layout(location = 3) in float CornerCoverage;
void main() {
  CornerColor = vec4(Color.rgb, 1.0) * (Color.a * CornerCoverage);
  gl_Position = SceneToScreen * vec4(Position, 1.0);
}
)";
constexpr const char* PlainFragmentSource = R"(in vec4 CornerColor;
out vec4 Pixel;
void main() { Pixel = CornerColor; }
)";

uint32_t Compile(GLenum type, std::initializer_list<const char*> parts) {
  uint32_t shader = glCreateShader(type);
  glShaderSource(shader, static_cast<GLsizei>(parts.size()), parts.begin(), nullptr);
  glCompileShader(shader);
  return shader;
}

// Null, with an error in the log, when the driver does not take it.
std::unique_ptr<Shader> MakeShader(const ShaderSource& source) {
  uint32_t parts[2];
  if (&source == &s_VertexColor || &source == &s_EvenColor) {
    const char *version = "#version 300 es\nprecision highp float;\n", *way = source.GetText();
    parts[0] = Compile(GL_VERTEX_SHADER, {version, way, PlainVertexSource});
    parts[1] = Compile(GL_FRAGMENT_SHADER, {version, way, PlainFragmentSource});
  } else {
    parts[0] = Compile(GL_VERTEX_SHADER, {VertexSource});
    parts[1] = Compile(GL_FRAGMENT_SHADER, {FragmentSource, source.GetText()});
  }
  auto shader = std::make_unique<Shader>();
  shader->ReadsPlace = std::string_view(source.GetText()).find("Place") != std::string_view::npos;
  shader->Program = glCreateProgram();
  for (uint32_t part : parts) glAttachShader(shader->Program, part);
  glLinkProgram(shader->Program);
  GLint isLinked = 0;
  glGetProgramiv(shader->Program, GL_LINK_STATUS, &isLinked);
  char log[1000] = "";
  if (!isLinked) glGetShaderInfoLog(parts[1], sizeof log, nullptr, log);
  for (uint32_t part : parts) glDeleteShader(part);
  if (!isLinked) {
    Log::Error(nullptr, "The shader \"{0}\" cannot be built: {1}", source.GetName(), log);
    glDeleteProgram(shader->Program);
    return nullptr;
  }

  GLint count = 0;
  glGetProgramiv(shader->Program, GL_ACTIVE_UNIFORMS, &count);
  for (GLint i = 0; i < count; ++i) {
    char name[100];
    GLint size;
    GLenum type;
    glGetActiveUniform(shader->Program, static_cast<GLuint>(i), sizeof name, nullptr, &size, &type, name);
    int location = glGetUniformLocation(shader->Program, name);
    if (type == GL_FLOAT_MAT4)
      shader->SceneToScreen = location;
    else
      shader->Properties.push_back({name,
                                    type == GL_SAMPLER_2D ? Shader::Property::Texture
                                    : type == GL_FLOAT    ? Shader::Property::Float
                                                          : Shader::Property::Color,
                                    location});
  }
  return shader;
}

}  // namespace

ShaderSet::~ShaderSet() {
  for (const auto& shader : m_Shaders) glDeleteProgram(shader->Program);
}

const Shader& ShaderSet::Find(std::string_view name) {
  for (const auto& shader : m_Shaders)
    if (shader->Name == name) return *shader;
  const ShaderSource* source = ShaderSource::Find(name);
  if (!source) Log::Error(nullptr, "There is no shader \"{0}\".", name);
  std::unique_ptr<Shader> shader = source ? MakeShader(*source) : nullptr;
  if (!shader) shader = MakeShader(s_VertexColor);
  if (!shader) throw std::runtime_error("No shader can be built.");
  // Also one that stands in goes by the name that was asked for.
  shader->Name = name;
  m_Shaders.push_back(std::move(shader));
  return *m_Shaders.back();
}

}  // namespace Engine
