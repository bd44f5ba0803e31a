#pragma once

#include <list>
#include <vector>

#include "playsets/quendle/building/GridFiller.h"
#include "playsets/quendle/grid/GridController.h"
#include "playsets/quendle/views/ScaleGroupController.h"

namespace Quendle {

namespace Grids {
class GriddableStack;
}

// Steps one kind of piece on the building spot. It lies on the spot's object or below.
class IBuildingSpotElementHandler {
 public:
  virtual ~IBuildingSpotElementHandler() = default;
  virtual void UpdateElements() = 0;
};

// The one grid on which the town stands. It takes the piles that land, lets piles bounce, and sorts its
// pieces in depth: a lower row in front of a higher one, and those that are "in front" before all others.
class BuildingSpot final : public Engine::Component {
 public:
  using IGriddable = Grids::IGriddable;

  static void Declare(Engine::ClassBuilder& c);

  // For each piece, when it lies in its row's layer.
  Engine::Event<IGriddable&> OnAddedToSpot;
  // A pile lands. Its pieces are on the grid by now.
  Engine::Event<Grids::GriddableStack&> OnStackWillBeAdded;
  // Last of all, for the root of that pile.
  Engine::Event<IGriddable&> OnRootAddedToSpot;
  // Only by PullOutOfSpot. It is up to the listener to take the piece off the grid.
  Engine::Event<IGriddable&> OnRemovedFromSpot;

  // Lazy: a copy of the template, whose supporting cells are the ground.
  Grids::GridController& GetGridController();
  Grids::GridFiller* GetGridFiller() const { return m_GridFiller.Get(); }
  // Puts up the starting town, if there is one.
  void InitializeLayout();

  bool SupportsGriddable(const IGriddable& piece, Engine::Vector2 offset = {}) {
    return GetGridController().Supports(piece, offset);
  }
  bool FitsGriddable(const IGriddable& piece, Engine::Vector2 offset = {}) {
    return GetGridController().Fits(piece, offset);
  }
  // Every piece of the other grid fits.
  bool FitsGrid(Grids::GridController& pile, Engine::Vector2 offset = {});
  // As if the other grid's cell (0, 0) lay on that cell.
  bool FitsGrid(Grids::Coordinate cell, Grids::GridController& pile);
  // Every piece of the other grid fits, and rests on what stands here already.
  bool IsValid(Grids::GridController& pile, Engine::Vector2 offset = {});
  // Something could stand at that place of the scene.
  bool Supports(Engine::Vector2 position) {
    return GetGridController().IsCoordinateSupported(GetGridController().GridCoordinate(position));
  }

  // Puts the piece on the cell under its drag model.
  void AddToGrid(IGriddable& piece);
  void AddSetToGrid(const Grids::GridController::Pieces& pieces);
  // Takes over the pieces of the pile, with a squash.
  void ApplyStack(Grids::GriddableStack& stack);
  // The piece and all that rests on it stretch, and spring back.
  void GrabbedGriddable(IGriddable& root);
  void PullOutOfSpot(IGriddable& piece) { OnRemovedFromSpot.Raise(piece); }

  // Once a frame: both of the following.
  void UpdateBuildingSpot();
  void UpdateScaleGroups();
  void UpdateElementHandlers();

  void OnCreate() override;
  void OnEnable() override;
  void OnDestroy() override { m_ScaleGroups.clear(); }

 private:
  using RowLayers = std::vector<Engine::Ref<Layer>>;

  Layer& GetGridLayer() { return GetGridController().GetSceneObject().GetOrAddComponent<Layer>(); }
  RowLayers CreateRowLayers(const std::string& name);
  void GriddableAdded(IGriddable& piece);
  void GriddableRemoved(IGriddable& piece);
  void AddSetToScaleGroup(IGriddable& root, const Grids::GridController::Pieces& pieces,
                          Engine::Vector2 impulse);
  bool IsBouncing(const ScaleGroup& group, const IGriddable& rider);

  Engine::OnSelf<ScaleGroupController> m_ScaleGroupController{this};
  float m_BlockBounceVelocity = 0.05f;
  float m_VelocityToScaleRatio = 0.5f;
  // An inactive object of the scene.
  Engine::Ref<Grids::GridController> m_GridControllerTemplate;
  RowLayers m_BackRowLayers, m_FrontRowLayers;
  std::list<ScaleGroup> m_ScaleGroups;
  Engine::AllInChildren<IBuildingSpotElementHandler> m_ElementHandlers{this};
  Engine::Ref<Grids::GridController> m_GridController;
  Engine::OnSelf<Layer> m_Layer{this};
  Engine::InChildren<Grids::GridFiller> m_GridFiller{this};
};

}  // namespace Quendle
