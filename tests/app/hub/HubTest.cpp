/*
 * Opens the hub with a chosen number of doors and checks how they are laid out and how they take
 * touches. The doors that are lacking are cloned from the first one in the row, and a few frames
 * run before they are looked at. Their places are read from the bounds of their touch areas, in
 * units of the scene, while fingers need these turned into points on the screen.
 */
#include "app/hub/Door.h"
#include "app/hub/HubSceneController.h"
#include "engine/device/Device.h"
#include "tests/app/ShellFixture.h"
#include "touch/TouchArea.h"

using namespace Engine;
using KippoApp::Door;

namespace {

struct HubTest : ShellFixture {
  // With copies of the first, up to so many.
  std::vector<Door*> OpenWithDoors(size_t count) {
    Start("scenes/hub");
    SceneObject& row = *FindSceneObject("Doors");
    while (row.GetChildCount() < count) Clone(row.GetChild(0), &row);
    Run(10);
    return FindComponents<Door>();
  }
  static Bounds GetBounds(const Door* door) {
    return door->GetComponent<KippoTouch::TouchArea>()->GetBounds();
  }
};

TEST_F(HubTest, FourDoorsStandSideBySideOnEveryScreen) {
  const std::vector<Door*> doors = OpenWithDoors(4);
  // The doors stay the same and only the screen changes, so the row has to be laid out anew for
  // each width.
  for (int width : {1600, 2600, 1920}) {
    DeviceProfile device;
    device.Width = width;
    Device::SetProfile(device);
    Run(2);
    const Rect view = Camera::GetMain()->GetSceneRect();
    // Moves along the row: it starts at the left edge of the view and then takes the right edge of
    // each door. A door that overlaps the one before it, or comes out of order, fails.
    float left = view.X;
    for (const Door* door : doors) {
      EXPECT_GT(GetBounds(door).Min().X, left) << width;
      EXPECT_GT(GetBounds(door).Size().X, 3.5f) << width;
      left = GetBounds(door).Max().X;
    }
    EXPECT_LT(left, view.Right()) << width;
  }
}

TEST_F(HubTest, TwoFingersOnTwoDoorsOpenOne) {
  const std::vector<Door*> doors = OpenWithDoors(2);
  // Both fingers go down before a frame runs, so neither door has reacted when the other is
  // touched.
  for (int finger : {0, 1})
    InputSystem::Get().FingerDown(finger,
                                  Camera::GetMain()->SceneToScreen(GetBounds(doors[finger]).Center).XY());
  Run(2);
  int open = 0;
  for (const Door* door : doors)
    open += door->GetSceneObject().FindChild("Cheer")->GetComponent<KippoMesh::MeshAnimator>()->IsPlaying();
  EXPECT_EQ(open, 1);
  RunUntilShown(Title().GetContentInfo()->GetMainScene().GetScenePath());
  EXPECT_THAT(problems, testing::IsEmpty());
}

}  // namespace
