#pragma once

#include "playset/core/inventory/PieceAudit.h"
#include "playset/core/inventory/PieceManager.h"
#include "tests/playset/FingerFixture.h"

namespace KippoPlayset::Testing {

// A scene from templates/playset/scene.yaml that cannot be panned far. The screen shows x from -9.6 to 9.6
// and y from -6 to 6, and the floor is at y = -4. Its one kind of piece, "Block", stands on its origin and
// has its top 1 above that. A test fails when it ends with a piece astray.
struct PieceFixture : FingerFixture {
  ~PieceFixture() override { EXPECT_EQ(Pieces::PieceAudit::FindFault(), ""); }

  // Both are the elements of a list in a scene file, with commas between them.
  void BuildScene(const std::string& places = "", const std::string& moreKinds = "") {
    Build("{Template: templates/playset/scene.yaml, With: {Floor: -4, Places: [" + places + "], Kinds: [" +
          Kind("Block", 20) + ", " + moreKinds + "]}}");
    RunFrames();
  }
  static std::string Kind(const std::string& sku, int supply) {
    return "{Template: templates/playset/kind.yaml, With: {SKU: " + sku +
           ", Supply: " + std::to_string(supply) + ", Drawing: pictures/demo/pieces/block.svg, Top: [0, 1]}}";
  }
  // The text of a socket; `more` are further members of its object.
  static std::string Shelf(const std::string& name, Engine::Vector2 position, const std::string& more = "") {
    return Engine::Format("{{Name: {0}, Position: [{1}, {2}], Template: templates/playset/socket.yaml, {3}}}",
                          name, position.X, position.Y, more);
  }

  // "Floor", "Air", "Hand", or a path below the places.
  Sockets::Socket& SocketAt(const std::string& name) const {
    return Get<Sockets::Socket>((At("Pan/World").FindChild(name) ? "Pan/World/" : "Pan/World/Places/") +
                                name);
  }
  Pieces::PieceManager& Manager() const { return Get<Pieces::PieceManager>(); }
  // A piece from the inventory, attached to the socket at that place.
  Pieces::IPiece& Put(Sockets::Socket& socket, Engine::Vector2 position = {},
                      std::string_view sku = "Block") {
    Pieces::IPiece* piece = Manager().GetPiece(sku);
    if (!piece) throw std::invalid_argument("there is no such piece left");
    piece->GetMoveable()->SetPosition(position);
    socket.Attach(piece);
    return *piece;
  }

  static Sockets::Socket* HolderOf(Pieces::IPiece& piece) {
    return Sockets::SocketableUtil::GetHolder(piece);
  }
  static Engine::Vector2 PositionOf(Pieces::IPiece& piece) { return piece.GetMoveable()->GetPosition(); }
};

}  // namespace KippoPlayset::Testing
