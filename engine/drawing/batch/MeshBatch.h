#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/core/Math.h"
#include "engine/drawing/ShaderSet.h"
#include "engine/drawing/batch/MaskClipper.h"
#include "engine/drawing/batch/SlicedMeshes.h"
#include "engine/drawing/batch/SoftEdges.h"
#include "engine/drawing/textures/TextureMemory.h"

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

  // A flat mesh in its place in the scene: where its x and y axes and its origin come to lie.
  struct Instance {
    const Mesh* Shape;
    Vector2 Right, Up, Origin;
    Color Tint;
  };
  // As Add for each, at that depth, but much quicker for many small ones: the paint is read once.
  void AddInstances(std::span<const Instance> instances, float z, const Paint& paint);

  void Clear();
  // Later ones lie on top. The tint costs nothing: it goes into the vertices' colours.
  void Add(const Mesh& mesh, const Matrix4& placement, const Paint& paint, Color tint = {});
  // For a framebuffer with one sample a pixel, after the last Add: see SoftEdges. The width is the view's, in
  // pixels.
  void SoftenEdges(const Matrix4& sceneToScreen, float width);
  // Draws what was added into the bound framebuffer.
  void Draw(const Matrix4& sceneToScreen);
  // A driver compiles a shader when it is first used, anew for blending, and a software renderer takes up to
  // a tenth of a second for it. Called after each picture of the window, this has it done in small portions
  // while the app starts.
  void PrepareNextShader();
  TextureMemory& GetTextures() { return m_Textures; }
  // Frees what it keeps for textures and meshes that have gone.
  void ReleaseUnused();

 private:
  using Vertex = BatchVertex;
  // A value for a shader's property.
  struct Value {
    Engine::Color Numbers;
    uint32_t Texture = 0;
    bool operator==(const Value&) const = default;
  };
  // Neighbours that are drawn in one call.
  struct DrawCall {
    const Engine::Shader* Shader;
    size_t FirstValue;
    size_t FirstIndex;
    // Its number in m_Masks.
    int Mask = MaskClipper::NoMask;
    bool IsBlended = true;
  };
  // Adds the mask after those around it, and answers its number.
  int AddMask(const Renderer* mask, int inside = 0);
  void CutToMasks(const Matrix4& sceneToScreen);
  std::span<const uint32_t> GetIndices(const std::vector<DrawCall>& calls, size_t i) const;
  // Bends and shades the mesh, and gives it texture coordinates, where the paint asks for that.
  void AddPainted(const Mesh& mesh, const Matrix4& placement, const Paint& paint, Color tint);
  // For what is added next. Answers what the paint multiplies its colours by.
  Color Use(const Paint& paint);
  void ChooseDrawCall(const Paint& paint);
  Value FindValue(const Paint& paint, const Shader::Property& property);
  void AddVertices(const Mesh& mesh, const Matrix4& placement, Color tint);

  ShaderSet m_Shaders;
  TextureMemory m_Textures;
  SlicedMeshes m_Sliced;
  uint32_t m_VertexArray = 0, m_VertexBuffer = 0, m_IndexBuffer = 0;
  // Both only grow; the counts say what is in use.
  std::vector<Vertex> m_Vertices;
  std::vector<uint32_t> m_Indices;
  size_t m_VertexCount = 0, m_IndexCount = 0;
  std::vector<DrawCall> m_DrawCalls, m_HardDrawCalls;
  SoftEdges m_SoftEdges;
  MaskClipper m_Masks;
  std::vector<Value> m_Values;
  size_t m_PreparedCount = 0;
  // Of the last mesh that was added.
  const Renderer* m_Mask = nullptr;
  int m_MaskNumber = MaskClipper::NoMask;
};

}  // namespace Engine
