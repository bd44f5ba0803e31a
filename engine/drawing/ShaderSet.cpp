#include "engine/drawing/ShaderSet.h"

#include <GLES3/gl3.h>

#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/drawing/ShaderSource.h"

namespace Engine {
namespace {

const ShaderSource s_VertexColor("VertexColor");
// Letters have their edges in their texture.
const ShaderSource s_Textured(
    "Textured",
    "uniform sampler2D Texture;"
    "vec4 GetColor() { return MeshColor * ReadTexture(Texture, TextureCoordinate); }",
    ShaderSource::Edges::Texture);

constexpr const char* VertexSource = R"(#version 300 es
uniform mat4 SceneToScreen;
layout(location = 0) in vec3 Position;
layout(location = 1) in vec4 Color;
layout(location = 2) in vec2 VertexTextureCoordinate;
layout(location = 3) in float VertexCoverage;
out float Coverage;
out vec4 MeshColor;
out vec2 TextureCoordinate;
void main() {
  MeshColor = Color;
  TextureCoordinate = VertexTextureCoordinate;
  Coverage = VertexCoverage;
  gl_Position = SceneToScreen * vec4(Position, 1.0);
}
)";

// Textures are kept multiplied by alpha, so that their edges stay clean when they are scaled.
constexpr const char* FragmentSource = R"(#version 300 es
precision highp float;
in vec4 MeshColor;
in vec2 TextureCoordinate;
in float Coverage;
out vec4 Pixel;
vec4 ReadTexture(sampler2D source, vec2 coordinate) {
  vec4 color = texture(source, coordinate);
  return color.a > 0.0 ? vec4(color.rgb / color.a, color.a) : vec4(0.0);
}
vec4 GetColor();
void main() {
  vec4 color = GetColor();
  Pixel = vec4(color.rgb, 1.0) * (color.a * Coverage);
}
)";

// Nearly all pixels are of plain colours, and a software renderer pays in each of them for every product and
// for every value that it interpolates. So these multiply at the vertices, and for a single colour the
// qualifier before them is "flat", which does not interpolate.
constexpr const char* PlainVersion = "#version 300 es\nprecision highp float;\n";
constexpr const char* PlainVertexSource = R"(out vec4 VertexColor;
uniform mat4 SceneToScreen;
layout(location = 0) in vec3 Position;
layout(location = 1) in vec4 Color;
layout(location = 3) in float VertexCoverage;
void main() {
  VertexColor = vec4(Color.rgb, 1.0) * (Color.a * VertexCoverage);
  gl_Position = SceneToScreen * vec4(Position, 1.0);
}
)";
constexpr const char* PlainFragmentSource = R"(in vec4 VertexColor;
out vec4 Pixel;
void main() { Pixel = VertexColor; }
)";

using Sources = std::initializer_list<const char*>;

uint32_t Compile(GLenum type, Sources sources) {
  uint32_t shader = glCreateShader(type);
  glShaderSource(shader, static_cast<GLsizei>(sources.size()), sources.begin(), nullptr);
  glCompileShader(shader);
  return shader;
}

// Null, with an error in the log, when the driver does not take it.
std::unique_ptr<Shader> Build(std::string_view name, Sources vertexSources, Sources fragmentSources) {
  const uint32_t parts[] = {Compile(GL_VERTEX_SHADER, vertexSources),
                            Compile(GL_FRAGMENT_SHADER, fragmentSources)};
  auto shader = std::make_unique<Shader>();
  shader->Name = name;
  shader->Program = glCreateProgram();
  for (uint32_t part : parts) glAttachShader(shader->Program, part);
  glLinkProgram(shader->Program);
  GLint isLinked = 0;
  glGetProgramiv(shader->Program, GL_LINK_STATUS, &isLinked);
  char log[1000] = "";
  if (!isLinked) glGetShaderInfoLog(parts[1], sizeof log, nullptr, log);
  for (uint32_t part : parts) glDeleteShader(part);
  if (!isLinked) {
    Log::Error(nullptr, "The shader \"{0}\" cannot be built: {1}", name, log);
    return nullptr;
  }

  // What the text does not use is left out by the linker.
  shader->ReadsTextureCoordinate = glGetAttribLocation(shader->Program, "VertexTextureCoordinate") >= 0;
  GLint count = 0;
  glGetProgramiv(shader->Program, GL_ACTIVE_UNIFORMS, &count);
  for (GLint i = 0; i < count; ++i) {
    char property[100];
    GLint size;
    GLenum type;
    glGetActiveUniform(shader->Program, static_cast<GLuint>(i), sizeof property, nullptr, &size, &type,
                       property);
    int location = glGetUniformLocation(shader->Program, property);
    if (type == GL_FLOAT_MAT4)
      shader->SceneToScreen = location;
    else
      shader->Properties.push_back({property,
                                    type == GL_SAMPLER_2D ? Shader::Property::Texture
                                    : type == GL_FLOAT    ? Shader::Property::Float
                                                          : Shader::Property::Color,
                                    location});
  }
  return shader;
}

std::unique_ptr<Shader> BuildPlain(std::string_view name, const char* qualifier) {
  return Build(name, {PlainVersion, qualifier, PlainVertexSource},
               {PlainVersion, qualifier, PlainFragmentSource});
}

std::unique_ptr<Shader> Build(const ShaderSource& source) {
  const bool isPlain = std::string_view(source.GetText()).empty();
  std::unique_ptr<Shader> shader =
      isPlain ? BuildPlain(source.GetName(), "smooth ")
              : Build(source.GetName(), {VertexSource}, {FragmentSource, source.GetText()});
  if (!shader) return nullptr;
  if (isPlain) shader->ForOneColor = BuildPlain(source.GetName(), "flat ");
  shader->HasSoftEdges = source.GetEdges() == ShaderSource::Edges::Texture;
  return shader;
}

}  // namespace

Shader::~Shader() { glDeleteProgram(Program); }

const Shader& ShaderSet::Find(std::string_view name) {
  for (const auto& shader : m_Shaders)
    if (shader->Name == name) return *shader;
  const ShaderSource* source = ShaderSource::Find(name);
  if (!source) Log::Error(nullptr, "There is no shader \"{0}\".", name);
  std::unique_ptr<Shader> shader = source ? Build(*source) : nullptr;
  if (!shader) shader = Build(s_VertexColor);
  if (!shader) throw std::runtime_error("No shader can be built.");
  // Also one that stands in goes by the name that was asked for.
  shader->Name = name;
  m_Shaders.push_back(std::move(shader));
  return *m_Shaders.back();
}

}  // namespace Engine
