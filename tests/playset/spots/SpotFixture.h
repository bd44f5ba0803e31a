#pragma once

#include "audio/AudioSetElement.h"
#include "tests/playset/PieceFixture.h"

namespace KippoPlayset::Testing {

// A PieceFixture with one thing among its places, called "It", and a second kind of piece, "Litter".
struct SpotFixture : PieceFixture {
  // A kind of piece, "Bare", that has no top.
  static constexpr const char* BareKind =
      R"({Name: Bares, Components: [KippoPlayset.Pieces.PieceInventoryEntry],
    Children: [{Name: Bare, Components: {KippoPlayset.Pieces.Piece: {SKU: Bare}, KippoPlayset.Sockets.Socketable: {}}}]})";

  // The members of its object.
  void BuildSpot(const std::string& members, const std::string& moreKinds = "") {
    BuildScene("{Name: It, " + members + "}",
               "{Template: templates/playset/kind.yaml, With: {SKU: Litter, Supply: 5, IsTrashable: true, "
               "Drawing: pictures/demo/pieces/block.svg, Top: [0, 1]}}, " +
                   moreKinds);
  }
  Engine::SceneObject& Part(const std::string& path = "") const {
    return At("Pan/World/Places/It" + (path.empty() ? "" : "/" + path));
  }
  template <class T>
  T& Part(const std::string& path = "") const {
    return *Engine::Ref<T>(Part(path).GetComponent<T>());
  }
  static bool IsInPlay(Pieces::IPiece& piece) { return piece.GetMoveable()->GetSceneObject().IsActive(); }
  // Of the last play of a sound in a set; -1 before the first.
  float VolumeOf(const std::string& sound) const {
    const auto& players = Part<KippoAudio::AudioSetElement>(sound).GetAudioPlayers();
    return players.empty() ? -1 : players.back()->GetVolume();
  }
};

}  // namespace KippoPlayset::Testing
