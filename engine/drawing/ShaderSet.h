#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

// A program of the graphics card.
struct Shader {
  Shader() = default;
  ~Shader();
  Shader(const Shader&) = delete;
  Shader& operator=(const Shader&) = delete;

  // A value that comes from the material: a colour, a number or a texture.
  struct Property {
    std::string Name;
    enum Kind { Color, Float, Texture } Type;
    int Location;
  };

  std::string Name;
  uint32_t Program = 0;
  int SceneToScreen = -1;
  // It needs the mesh's texture coordinates.
  bool ReadsTextureCoordinate = false;
  // Its texture has soft edges, so the shape needs none.
  bool HasSoftEdges = false;
  // The same for triangles of a single colour, if the mesh's colours are all that it shows. Then opaque ones
  // stay opaque.
  std::unique_ptr<Shader> ForOneColor;
  std::vector<Property> Properties;
};

// All shaders, by name. Each is made of a ShaderSource.
class ShaderSet {
 public:
  // Made at first use. For one that is unknown or cannot be built an error is logged, once, and "VertexColor"
  // takes its place.
  const Shader& Find(std::string_view name);

 private:
  std::vector<std::unique_ptr<Shader>> m_Shaders;
};

}  // namespace Engine
