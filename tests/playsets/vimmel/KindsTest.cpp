#include <fstream>
#include <set>

#include "playset/core/detaching/Detacher.h"
#include "playset/core/inventory/PieceInventory.h"
#include "playset/core/parallax/ParallaxProjector.h"
#include "tests/playset/PieceFixture.h"

using namespace Engine;
using namespace KippoPlayset;

namespace Vimmel {
namespace {

using TerminalKindsTest = KippoPlayset::Testing::PieceFixture;

// Like a child who takes whatever turns up, and puts it away.
TEST_F(TerminalKindsTest, EveryKindTurnsUpWhereAFingerCanTakeIt) {
  std::ifstream file("content/scenes/vimmel/terminal.yaml");
  Build(std::string(std::istreambuf_iterator<char>(file), {}));
  std::set<std::string> missing;
  for (const auto* piece : At("Inventory").GetComponentsInChildren<Pieces::IPiece>(WithInactive))
    missing.insert(piece->GetSKU());
  ASSERT_FALSE(missing.empty());

  Wait(5);
  // The belt runs only in view.
  Get<Parallax::ParallaxProjector>("Pan/World").SetParallaxPosition({82, 0});
  for (int round = 0; round < 400 && !missing.empty(); ++round) {
    Wait(0.4f);
    for (Pieces::IPiece* piece : At("Pan").GetComponentsInChildren<Pieces::IPiece>()) {
      // What the narrowest screen shows from one end of the pan to the other.
      const Vector2 position = piece->GetGrabbable()->GetPosition() +
                               Get<Parallax::ParallaxProjector>("Pan/World").GetParallaxPosition();
      const bool isInReach = position.X > -10 && position.X < 129 && std::abs(position.Y) < 7.5f;
      if (isInReach && HolderOf(*piece)->GetComponent<Sockets::Detacher>()) missing.erase(piece->GetSKU());
      Manager().StashPiece(piece);
    }
  }
  EXPECT_THAT(missing, testing::IsEmpty()) << "Nothing in the terminal gives these to a child.";
}

}  // namespace
}  // namespace Vimmel
