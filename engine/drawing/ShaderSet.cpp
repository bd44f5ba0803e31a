#include "engine/drawing/ShaderSet.h"

#include <GLES3/gl3.h>

#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/drawing/ShaderSource.h"

namespace Engine {
namespace {

const ShaderSource s_VertexColor("VertexColor", "vec4 GetColor() { return MeshColor; }");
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

uint32_t Compile(GLenum type, std::initializer_list<const char*> parts) {
  uint32_t shader = glCreateShader(type);
  glShaderSource(shader, static_cast<GLsizei>(parts.size()), parts.begin(), nullptr);
  glCompileShader(shader);
  return shader;
}

std::unique_ptr<Shader> MakeShader(const ShaderSource& source) {
  auto shader = std::make_unique<Shader>();
  shader->Name = source.GetName();
  shader->ReadsPlace = std::string_view(source.GetText()).find("Place") != std::string_view::npos;
  shader->Program = glCreateProgram();
  uint32_t parts[] = {Compile(GL_VERTEX_SHADER, {VertexSource}),
                      Compile(GL_FRAGMENT_SHADER, {FragmentSource, source.GetText()})};
  for (uint32_t part : parts) glAttachShader(shader->Program, part);
  glLinkProgram(shader->Program);
  GLint isLinked = 0;
  glGetProgramiv(shader->Program, GL_LINK_STATUS, &isLinked);
  if (!isLinked) {
    char log[1000] = "";
    glGetShaderInfoLog(parts[1], sizeof log, nullptr, log);
    throw std::runtime_error("The shader \"" + shader->Name + "\" cannot be built: " + log);
  }
  for (uint32_t part : parts) glDeleteShader(part);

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
  const ShaderSource* found = ShaderSource::Find(name);
  if (!found) Log::Error(nullptr, "There is no shader \"{0}\".", name);
  m_Shaders.push_back(MakeShader(found ? *found : s_VertexColor));
  // It also goes by the wrong name from now on.
  m_Shaders.back()->Name = name;
  return *m_Shaders.back();
}

}  // namespace Engine
