/*
 * Runs the grid of the town. A landing pile comes in through ApplyStack, which moves its pieces
 * over with AddToGrid; the grid's own events then lead to GriddableAdded, which sorts a piece into
 * the layer of its row. Landing and grabbing both start a bounce through AddSetToScaleGroup.
 * UpdateBuildingSpot has to run each frame, to step the bounces, drop the finished ones and update
 * the element handlers.
 */
#include "playsets/quendle/building/BuildingSpot.h"

#include "playsets/quendle/building/GriddableStack.h"

using namespace Engine;

namespace Quendle {

using Grids::GridController;

namespace {

// Pieces in higher rows lie in front of all these.
constexpr int RowCount = 15;
// Every landing counts as this fast, so that a block that is put down gently squashes too.
constexpr float LandingSpeed = 0.2f;
// What is grabbed on a pile that bounces faster joins that bounce.
constexpr float JoiningVelocity = 0.05f;

}  // namespace

void BuildingSpot::Declare(ClassBuilder& c) {
  c.Field("ScaleGroupController", &BuildingSpot::m_ScaleGroupController);
  c.Field("BlockBounceVelocity", &BuildingSpot::m_BlockBounceVelocity);
  c.Field("VelocityToScaleRatio", &BuildingSpot::m_VelocityToScaleRatio);
  c.Field("GridControllerTemplate", &BuildingSpot::m_GridControllerTemplate);
}

GridController& BuildingSpot::GetGridController() {
  if (!m_GridController) {
    // Must be set before GetGridLayer is called below, since that comes back here and would
    // otherwise clone again without end.
    m_GridController = &Clone(*m_GridControllerTemplate, &GetSceneObject());
    m_GridController->GetTransform().SetLocalPosition({});
    // The copy of an inactive template is inactive too.
    m_GridController->GetSceneObject().SetActive(true);
    m_Layer->Add(GetGridLayer());
  }
  return *m_GridController;
}

void BuildingSpot::OnCreate() {
  // The front rows must be made first: later layers are inserted before them in the list, and so
  // lie behind them.
  m_FrontRowLayers = CreateRowLayers("Front Row Layer ");
  m_BackRowLayers = CreateRowLayers("Back Row Layer ");
}

BuildingSpot::RowLayers BuildingSpot::CreateRowLayers(const std::string& name) {
  SceneObject& grid = GetGridController().GetSceneObject();
  RowLayers layers;
  for (int row = 0; row < RowCount; ++row) {
    const std::string rowName = name + std::to_string(row);
    // Layers that the grid already has are used again and keep their place in the order.
    SceneObject* object = grid.FindChild(rowName);
    if (!object) {
      object = &SceneObject::Create(rowName, &grid);
      // Inserting at 0 pushes the earlier rows towards the front. With two rows, the list ends up
      // as back 1, back 0, front 1, front 0, from the rearmost to the foremost.
      GetGridLayer().Insert(0, object->AddComponent<Layer>());
    }
    layers.push_back(&object->GetOrAddComponent<Layer>());
  }
  return layers;
}

void BuildingSpot::OnEnable() {
  Subscribe<&GridController::OnGriddableAdded, &BuildingSpot::GriddableAdded>(GetGridController());
  Subscribe<&GridController::OnGriddableRemoved, &BuildingSpot::GriddableRemoved>(GetGridController());
}

void BuildingSpot::InitializeLayout() {
  if (m_GridFiller) m_GridFiller->FillGrid();
}

void BuildingSpot::UpdateElementHandlers() {
  for (IBuildingSpotElementHandler& handler : m_ElementHandlers) handler.UpdateElements();
}

// ---- Pieces ----

bool BuildingSpot::FitsGrid(GridController& pile, Vector2 offset) {
  // An empty pile fits anywhere.
  return std::ranges::all_of(pile.GetGriddables(), [&](const Ref<IGriddable>& piece) {
    return GetGridController().Fits(*piece, offset);
  });
}

bool BuildingSpot::FitsGrid(Grids::Coordinate cell, GridController& pile) {
  return std::ranges::all_of(pile.GetGriddables(), [&](const Ref<IGriddable>& piece) {
    // A piece with its origin at (1, 0) in the pile is tested at (4, 2) when the cell is (3, 2).
    return GetGridController().Fits(*piece, cell + pile.GetOrigin(*piece));
  });
}

bool BuildingSpot::IsValid(GridController& pile, Vector2 offset) {
  return FitsGrid(pile, offset) &&
         std::ranges::all_of(pile.GetGriddables(), [&](const Ref<IGriddable>& piece) {
           return GetGridController().Supports(*piece, offset);
         });
}

void BuildingSpot::AddSetToGrid(const GridController::Pieces& pieces) {
  for (const Ref<IGriddable>& piece : pieces)
    if (piece) AddToGrid(*piece);
}

void BuildingSpot::UpdateBuildingSpot() {
  UpdateScaleGroups();
  UpdateElementHandlers();
}

void BuildingSpot::AddToGrid(IGriddable& piece) {
  Grids::Griddable& griddable = piece.GetGriddable();
  // While its grid model still is where that grid knows it.
  if (GridController* holder = griddable.GetGridController()) holder->Remove(piece);
  // Read from the drag model before that is moved to the cell.
  const Vector2 position = GetGridController().GridPosition(piece);
  griddable.GetGridModel().SetPosition(position);
  griddable.PutDragModelOnGridModel();
  piece.GetViewController().GetMoveable()->SetPosition(position);
  // Comes last, because GriddableAdded looks up the row of the piece, which must have its new
  // position by then.
  GetGridController().Add(piece);
}

void BuildingSpot::ApplyStack(Grids::GriddableStack& stack) {
  IGriddable* root = stack.GetRoot();
  // This has to be a copy, since AddToGrid takes the pieces off the pile's grid while the loop
  // runs.
  const GridController::Pieces pieces = stack.GetGridController().GetGriddables();
  for (const Ref<IGriddable>& piece : pieces) {
    // A second finger may have begun to pull at a rider.
    piece->GetGriddable().PutDragModelOnGridModel();
    AddToGrid(*piece);
  }
  OnStackWillBeAdded.Raise(stack);
  if (!root) return;
  // A pile that falls or rests counts as 0.2, which at a ratio of 0.5 gives an impulse of -0.1.
  // One that rises at 0.2 or faster gets no squash.
  const float speed = stack.GetMoveable()->GetVelocity().Y < LandingSpeed ? LandingSpeed : 0;
  AddSetToScaleGroup(*root, pieces, {0, -speed * m_VelocityToScaleRatio});
  OnRootAddedToSpot.Raise(*root);
}

void BuildingSpot::GriddableAdded(IGriddable& piece) {
  const int row = GetGridController().GridCoordinate(piece).Y;
  const RowLayers& layers = piece.GetGriddable().IsInFront() ? m_FrontRowLayers : m_BackRowLayers;
  // Rows 0 to 14 have layers of their own; a piece in row 15 or -1 goes straight into the grid's
  // layer, in front or not.
  piece.GetGriddable().MoveInto(
      row >= 0 && row < RowCount ? *layers[static_cast<size_t>(row)] : GetGridLayer(), true);
  OnAddedToSpot.Raise(piece);
}

void BuildingSpot::GriddableRemoved(IGriddable& piece) {
  // Otherwise a group would go on moving the view of a piece that has left. A group emptied here
  // is dropped by UpdateScaleGroups.
  for (ScaleGroup& group : m_ScaleGroups) group.Remove(piece);
}

// ---- Bouncing ----

void BuildingSpot::GrabbedGriddable(IGriddable& root) {
  // A group of ours would hold the view of a rider in the air while its pile is carried on.
  if (root.GetGriddable().GetGridController() != &GetGridController()) return;
  GridController::Pieces pieces = GetGridController().GetConnected(root);
  // The root stretches along with the pieces that rest on it.
  pieces.insert(pieces.begin(), &root);
  AddSetToScaleGroup(root, pieces, {0, m_BlockBounceVelocity});
}

bool BuildingSpot::IsBouncing(const ScaleGroup& group, const IGriddable& rider) {
  const auto* base = As<IGriddable>(group.GetRoot());
  // A group whose root is gone, or that has slowed to 0.05 or less in either direction, cannot be
  // joined.
  if (!base || std::abs(group.GetVelocity()) <= JoiningVelocity) return false;
  const GridController::Pieces riders = GetGridController().GetConnected(*base);
  return std::find(riders.begin(), riders.end(), &rider) != riders.end();
}

void BuildingSpot::AddSetToScaleGroup(IGriddable& root, const GridController::Pieces& pieces,
                                      Vector2 impulse) {
  GridController& grid = GetGridController();
  // Looks for a bounce that already carries the root, so that its pieces are not given a second
  // one of their own.
  const auto running =
      std::ranges::find_if(m_ScaleGroups, [&](const ScaleGroup& group) { return IsBouncing(group, root); });
  const bool isNew = running == m_ScaleGroups.end();
  ScaleGroup& group =
      isNew ? m_ScaleGroups.emplace_back(grid.GetSceneObject(), root, grid.GridPosition(root)) : *running;
  for (const Ref<IGriddable>& piece : pieces) {
    group.Add(*piece, grid.GridPosition(*piece));
    piece->GetGriddable().AddedToScaleGroup();
  }
  // A group that is joined keeps its own root and motion; a second impulse would jolt the whole
  // pile.
  if (isNew) group.AddImpulse(impulse);
}

void BuildingSpot::UpdateScaleGroups() {
  for (ScaleGroup& group : m_ScaleGroups) m_ScaleGroupController->UpdateScaleGroup(group);
  // Runs after the step, so a group that has just come to rest goes in the same frame.
  m_ScaleGroups.remove_if(
      [](const ScaleGroup& group) { return group.IsEmpty() || group.IsFinishedScaling(); });
}

}  // namespace Quendle

ENGINE_CLASS(Quendle::BuildingSpot)
