/*
 * Does the sums for placing a mesh on a photo, and draws it there with one unit to the pixel.
 */
#include "photo/Stamp.h"

#include "engine/drawing/Mesh.h"
#include "engine/drawing/textures/ActiveTarget.h"

using namespace Engine;

namespace KippoPhoto::Stamp {

Vector2 GetSize(const Mesh* mesh) { return mesh ? mesh->GetBounds().Size().XY() : Vector2(); }

float GetRatio(const Mesh* mesh, int photoWidth) {
  float width = GetSize(mesh).X;
  // A width of zero, as with no mesh, gives 0 instead of a division by it.
  return width > 0 ? static_cast<float>(photoWidth) / width : 0;
}

// An anchor outside the nine gives the zero position. For a photo 1024 wide, a size of 512 and a
// padding of 51.2, the columns are 307.2, 512 and 716.8.
Vector3 GetPosition(PhotoAnchor anchor, Vector2 size, Vector2 padding, Vector2 photo) {
  if (anchor < PhotoAnchor::UpperLeft || anchor > PhotoAnchor::LowerRight) return {};
  Vector2 low = size / 2 + padding, middle = photo / 2, high = photo - low;
  const float columns[] = {low.X, middle.X, high.X}, rows[] = {high.Y, middle.Y, low.Y};
  // Anchors count row by row from the top: UpperRight is 2, so column 2 and row 0, which is the
  // high Y.
  auto number = static_cast<int>(anchor);
  return {columns[number % 3], rows[number / 3]};
}

void Draw(RenderTexture& photo, const Mesh& mesh, const Material& material, Vector3 position, float scale) {
  Vector2 origin = position.XY() - mesh.GetBounds().Center.XY() * scale;
  ActiveTarget target(&photo);
  // Flat, so that nothing of a mesh with depth is cut off.
  ActiveTarget::DrawMesh(mesh, &material, Matrix4::Placement(origin, {}, {scale, scale, 0}),
                         Matrix4::Orthographic(0, static_cast<float>(photo.GetWidth()), 0,
                                               static_cast<float>(photo.GetHeight()), -1, 1));
}

}  // namespace KippoPhoto::Stamp
