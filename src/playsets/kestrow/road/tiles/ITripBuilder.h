#pragma once

namespace Kestrow::Terrain {

class TripBuilder;

// A component that fills its tile, the same way for the same seed. TileContentBuilder is the usual base.
class ITripBuilder {
 public:
  virtual ~ITripBuilder() = default;
  // In place of what it made before. A seed of 0 stands for a fresh one. The trip builder may be null.
  virtual void GenerateTile(int seed, TripBuilder* tripBuilder) = 0;
  // The same again, also where somebody has moved or taken things.
  void RegenerateTile(TripBuilder* tripBuilder) { GenerateTile(GetTileRandomSeed(), tripBuilder); }
  virtual void DeleteGeneratedTile() = 0;
  virtual bool HasGeneratedTile() const = 0;
  // The one that it used last.
  virtual int GetTileRandomSeed() const = 0;
};

}  // namespace Kestrow::Terrain
