#pragma once

#include <cstdint>
#include <vector>

#include "engine/core/Math.h"
#include "engine/drawing/ShaderSet.h"
#include "engine/drawing/TextureMemory.h"

namespace Engine {

class Mesh;
class Paint;
class Renderer;

// Dynamic batching: many meshes are moved to their places here, not on the graphics card, so that all
// neighbours with the same shader and the same values for it make one call. On Mesa's software renderer this
// is quicker for small meshes than a call for each, and about the same for large ones; and there are no
// buffers to look after.
class MeshBatch {
 public:
  MeshBatch();
  ~MeshBatch();
  MeshBatch(const MeshBatch&) = delete;
  MeshBatch& operator=(const MeshBatch&) = delete;

  void Clear();
  // Later ones lie on top.
  void Add(const Mesh& mesh, const Matrix4& placement, const Paint& paint);
  // Draws what was added into the bound framebuffer.
  void Draw(const Matrix4& sceneToScreen);
  TextureMemory& GetTextures() { return m_Textures; }

 private:
  struct Corner {
    Vector3 Position;
    Color32 Color;
    Vector2 Place;
  };
  // A value for a shader's property.
  struct Value {
    Engine::Color Numbers;
    uint32_t Texture = 0;
    bool operator==(const Value&) const = default;
  };
  // Masks go into the stencil buffer, which counts for each pixel how many of them it lies in.
  struct Masking {
    // Only pixels that lie in so many are touched; all of them for 0.
    int Depth = 0;
    // The run is the next mask itself, and not to be seen.
    bool IsMask = false;
    bool operator==(const Masking&) const = default;
  };
  // Neighbours that are drawn in one call.
  struct Run {
    const Shader* Program;
    size_t FirstValue;
    size_t FirstIndex;
    Masking Masked;
  };
  // Adds the mask after those around it, and answers how many they are.
  int AddMask(const Renderer* mask);
  static void Apply(Masking masking);
  void ChooseRun(const Paint& paint);
  Value FindValue(const Paint& paint, const Shader::Property& property);
  void AddCorners(const Mesh& mesh, const Matrix4& placement, Color tint);

  ShaderSet m_Shaders;
  TextureMemory m_Textures;
  uint32_t m_Layout = 0, m_CornerBuffer = 0, m_IndexBuffer = 0;
  // Both only grow; the counts say what is in use.
  std::vector<Corner> m_Corners;
  std::vector<uint32_t> m_Indices;
  size_t m_CornerCount = 0, m_IndexCount = 0;
  std::vector<Run> m_Runs;
  std::vector<Value> m_Values;
  // Of the last mesh that was added.
  const Renderer* m_Mask = nullptr;
  Masking m_Masking;
};

}  // namespace Engine
