/*
 * Builds a square of two triangles when s_Quad is empty, keeps it there, and hands out that same
 * mesh on later calls.
 */
#include "engine/drawing/Quad.h"

#include "engine/assets/AssetStore.h"
#include "engine/core/PerWorld.h"

namespace Engine {
namespace {

PerWorld<Ref<Mesh>> s_Quad;

}  // namespace

Mesh& GetQuad() {
  if (!*s_Quad) {
    Mesh& quad = AssetStore::Get().Create<Mesh>("Quad");
    quad.SetPositions({{-0.5f, -0.5f}, {-0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, -0.5f}});
    quad.SetTextureCoordinates({{0, 0}, {0, 1}, {1, 1}, {1, 0}});
    quad.SetIndices({0, 1, 2, 0, 2, 3});
    s_Quad = &quad;
  }
  return **s_Quad;
}

}  // namespace Engine
