// What plays can ask of the town, and do to it.
#include "engine/app/play/PlayFunction.h"
#include "engine/core/Random.h"
#include "playsets/quendle/building/BuildingSpot.h"
#include "playsets/quendle/citizens/CitizenManager.h"
#include "playsets/quendle/citizens/StackedCitizenController.h"
#include "playsets/quendle/menu/MenuBarItemDispenser.h"

using namespace Engine;

namespace Quendle {
namespace {

// An empty result means no fault. A block without a grid is right only below a dispenser, as an
// item of the bar or one of its templates.
std::string FindFault(Block& block, const Grids::GridController& town) {
  const Grids::GridController* grid = block.GetGriddable().GetGridController();
  if (!grid) return block.GetComponentInParents<MenuBar::MenuBarItemDispenser>() ? "" : "is on no grid";
  // Only the town's own grid is tested for support.
  if (grid == &town && !grid->Supports(block)) return "floats";
  // The cells are relative to the block's origin. A cell for which the grid names another block,
  // or none, is a fault.
  for (Grids::Coordinate cell : block.GetGriddable().GetGridModel().GetBuildingData().OccupiedCells.GetKeys())
    if (grid->GriddableAt(grid->GetOrigin(block) + cell) != &block) return "shares a cell";
  return {};
}

// "check blocks": each is in the bar or has its cells to itself, and none floats.
const PlayFunction s_Blocks("blocks", [](PlayFunction::Arguments) -> std::string {
  // Without a building spot there is nothing to check and the answer is empty. Otherwise the first
  // fault ends the search.
  if (auto* spot = FindComponent<BuildingSpot>())
    for (Block* block : FindComponents<Block>())
      if (const std::string fault = FindFault(*block, spot->GetGridController()); !fault.empty())
        return block->GetSceneObject().GetPath() + " " + fault;
  return {};
});

template <class Controller>
auto CountControllers(const Citizens::Citizen& citizen) {
  // Gives a number and not a yes or no, so that a citizen held by two controllers of one kind
  // shows up.
  return std::ranges::count_if(FindComponents<Controller>(),
                               [&](Controller* controller) { return controller->Contains(citizen); });
}

// "check citizens": each is in exactly one place, and on a grid only if that place has one.
const PlayFunction s_Citizens("citizens", [](PlayFunction::Arguments) -> std::string {
  using namespace Citizens;
  for (Citizen* citizen : FindComponents<Citizen>()) {
    // These two kinds of controller keep citizens on a grid. Paths, the air and doors, added
    // below, do not.
    const auto grids = CountControllers<BuildingSpotCitizenController>(*citizen) +
                       CountControllers<StackedCitizenController>(*citizen);
    auto holders = grids + CountControllers<PathCitizenController>(*citizen) +
                   CountControllers<AirCitizenController>(*citizen);
    for (CitizenAcceptor* door : FindComponents<CitizenAcceptor>()) holders += door->GetResident() == citizen;
    // A citizen on a path and also behind a door has 2 holders and fails. One in a building spot
    // that is not gridded has 1 holder, but fails the second test.
    if (holders != 1 || (grids == 1) != citizen->GetGriddable().IsGridded())
      return citizen->GetSceneObject().GetPath() + " is not in exactly one place";
  }
  return {};
});

// "do grow-town 300": piles up copies of the bar's templates, row by row, until the town has so many pieces.
const PlayFunction s_GrowTown("grow-town", [](PlayFunction::Arguments words) -> std::string {
  auto* spot = FindComponent<BuildingSpot>();
  if (!spot || words.size() != 1) return "a town and a number expected";
  std::vector<Block*> templates = FindComponents<Block>(WithInactive);
  // The templates are the blocks that are switched off, as MenuBarItemDispenser::OnStart leaves
  // them.
  std::erase_if(templates, [](Block* block) { return block->GetSceneObject().IsActive(); });
  Grids::GridController& grid = spot->GetGridController();
  const size_t count = std::stoul(words[0]);
  // Rows go from the bottom up, so that pieces already placed can support the next row.
  for (int y = 0; y < 60; ++y)
    for (int x = -90; x < 90; ++x) {
      // Pieces that stood in the town before count as well.
      if (grid.GetGriddables().size() >= count) return {};
      const Block& original =
          *templates.at(static_cast<size_t>(Random::Range(0, static_cast<int>(templates.size()))));
      // The way from the template to the cell lets Supports and Fits test the template as if it
      // stood there, with no copy made. Each cell gets one random try, and stays empty if that
      // fails.
      const Vector2 position = grid.GridPosition(Grids::Coordinate{x, y}),
                    way = position - original.GetMoveable()->GetPosition();
      if (!grid.Supports(original, way) || !grid.Fits(original, way)) continue;
      Block& block = Clone(original, &spot->GetSceneObject());
      block.GetSceneObject().SetActive(true);
      // The copy must be in place before AddToGrid, which is given no position.
      block.GetMoveable()->SetPosition(position);
      spot->AddToGrid(block);
    }
  return "there is no room for so many";
});

}  // namespace
}  // namespace Quendle
