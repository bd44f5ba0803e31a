#pragma once

#include "engine/scene/Component.h"
#include "playsets/kestrow/road/tiles/TileCurve.h"

namespace Kestrow::Terrain {

// A piece of road with its land. Tiles are joined by their primary curves, the end of one to the start of
// the next. Both curves are found lazily, unless the template names them.
class Tile final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // The road's: that of the child "Foreground", or else the first one. Null, with a warning, without any.
  const TileCurve* GetPrimaryCurve() const;
  // The hills': that of the child "Background", or else the primary one.
  const TileCurve* GetSecondaryCurve() const;
  // A point of the road, in the tile's own space.
  Engine::Vector2 PointAt(float t) const;

 private:
  TileCurve* FindCurveOfChild(std::string_view lowerCaseName) const;

  mutable Engine::Ref<TileCurve> m_PrimaryCurve, m_SecondaryCurve;
};

}  // namespace Kestrow::Terrain
