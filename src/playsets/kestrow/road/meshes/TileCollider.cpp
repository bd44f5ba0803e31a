/*
 * Copies sampled points of the curve into an edge collider, once. Loading does it first; the start
 * repeats the check and does the work only if the points are still lacking.
 */
#include "playsets/kestrow/road/meshes/TileCollider.h"

#include "engine/core/Log.h"
#include "engine/physics/Collider.h"
#include "playsets/kestrow/road/tiles/TileCurve.h"

using namespace Engine;

namespace Kestrow::Terrain {

void TileCollider::Declare(ClassBuilder& c) {
  c.Field("Resolution", &TileCollider::m_Resolution);
  c.Field("Range", &TileCollider::m_Range);
}

void TileCollider::OnLoaded() {
  if (!HasPoints()) Regenerate();
}

void TileCollider::OnStart() {
  if (HasPoints()) return;
  Log::Warning(this, "Run-time creation of colliders in {0}", GetName());
  Regenerate();
}

bool TileCollider::HasPoints() const {
  const EdgeCollider* edge = GetComponent<EdgeCollider>();
  // An edge with fewer than three points counts as not laid, so a range that yields just two is
  // laid again at the start, with the warning.
  return edge && edge->GetPoints().size() >= 3;
}

void TileCollider::Regenerate() {
  const TileCurve* curve = GetComponentInParents<TileCurve>();
  if (!curve) return;
  std::vector<Vector2> all;
  for (auto points = curve->GetPointsEnumerator(m_Resolution, m_Range); points.MoveNext();)
    all.push_back(points.GetCurrent());
  GetSceneObject().GetOrAddComponent<EdgeCollider>().SetPoints(std::move(all));
}

}  // namespace Kestrow::Terrain

ENGINE_CLASS(Kestrow::Terrain::TileCollider)
