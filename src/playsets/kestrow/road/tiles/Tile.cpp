/*
 * Finds the curves of a tile on first use and keeps them, so that later calls skip the search. The
 * secondary curve falls back on the primary one, and PointAt reads the primary.
 */
#include "playsets/kestrow/road/tiles/Tile.h"

#include <cctype>

#include "engine/core/Log.h"

using namespace Engine;

namespace Kestrow::Terrain {

void Tile::Declare(ClassBuilder& c) {
  c.Field("PrimaryCurve", &Tile::m_PrimaryCurve);
  c.Field("SecondaryCurve", &Tile::m_SecondaryCurve);
}

// Only the child's name is lowered, so the argument must be lower case already. The first direct
// child of that name ends the search, whether or not it has a curve.
TileCurve* Tile::FindCurveOfChild(std::string_view lowerCaseName) const {
  auto lower = [](unsigned char letter) { return static_cast<char>(std::tolower(letter)); };
  for (size_t i = 0; i < GetSceneObject().GetChildCount(); ++i) {
    const SceneObject& child = GetSceneObject().GetChild(i);
    if (std::ranges::equal(child.GetName(), lowerCaseName, {}, lower)) return child.GetComponent<TileCurve>();
  }
  return nullptr;
}

const TileCurve* Tile::GetPrimaryCurve() const {
  if (!m_PrimaryCurve) m_PrimaryCurve = FindCurveOfChild("foreground");
  if (!m_PrimaryCurve) m_PrimaryCurve = GetComponentInChildren<TileCurve>();
  if (!m_PrimaryCurve) Log::Warning(this, "Failed to find a TileCurve for Tile {0}", GetName());
  return m_PrimaryCurve.Get();
}

const TileCurve* Tile::GetSecondaryCurve() const {
  if (!m_SecondaryCurve) m_SecondaryCurve = FindCurveOfChild("background");
  // The call to GetPrimaryCurve is needed for more than its answer: it fills m_PrimaryCurve, which
  // is then copied.
  if (!m_SecondaryCurve && GetPrimaryCurve()) m_SecondaryCurve = m_PrimaryCurve;
  if (!m_SecondaryCurve) Log::Warning(this, "Failed to find a Secondary TileCurve for Tile {0}", GetName());
  return m_SecondaryCurve.Get();
}

Vector2 Tile::PointAt(float t) const {
  if (const TileCurve* curve = GetPrimaryCurve()) return curve->PointAt(t);
  Log::Warning(this, "Tile {0} can't find Primary Curve", GetName());
  // Without a curve the road counts as flat, with t itself as x, so callers still get a point.
  return {t, 0};
}

}  // namespace Kestrow::Terrain

ENGINE_CLASS(Kestrow::Terrain::Tile)
