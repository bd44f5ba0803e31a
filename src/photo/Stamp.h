#pragma once

#include "engine/core/Math.h"

namespace Engine {
class Material;
class Mesh;
class RenderTexture;
}  // namespace Engine

namespace KippoPhoto {

enum class PhotoAnchor {
  UpperLeft = 0,
  UpperCenter = 1,
  UpperRight = 2,
  MiddleLeft = 3,
  MiddleCenter = 4,
  MiddleRight = 5,
  LowerLeft = 6,
  LowerCenter = 7,
  LowerRight = 8
};

// How the presets put a mesh on a photo. All is in pixels from the photo's bottom left.
namespace Stamp {

// Zero for no mesh.
Engine::Vector2 GetSize(const Engine::Mesh* mesh);
// The scale at which the mesh is as wide as the photo; 0 when there is none.
float GetRatio(const Engine::Mesh* mesh, int photoWidth);
// The middle of a thing of that size which keeps the padding from the edges of its anchor.
Engine::Vector3 GetPosition(PhotoAnchor anchor, Engine::Vector2 size, Engine::Vector2 padding,
                            Engine::Vector2 photo);
// With the middle of its bounds at the position, wherever its own origin is.
void Draw(Engine::RenderTexture& photo, const Engine::Mesh& mesh, const Engine::Material& material,
          Engine::Vector3 position, float scale);

}  // namespace Stamp
}  // namespace KippoPhoto
