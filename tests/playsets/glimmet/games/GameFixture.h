/*
 * Builds a scene around one attraction and lets a test play it with finger 1. BuildGame has to
 * come first, because the other helpers look up parts and sockets in the scene it makes. Part
 * takes a path as it is, while the socket helpers put the name "It" in front of theirs.
 */
#pragma once

#include "tests/playset/spots/SpotFixture.h"

namespace KippoPlayset::Testing {

// One of the park's attractions as "It", standing at (0, -5), with all the park's kinds of piece.
struct GameFixture : SpotFixture {
  // The text in more is pasted in as further fields of the place, so it has no braces of its own.
  void BuildGame(const std::string& name, const std::string& more = "") {
    Build(
        "{Template: templates/playset/scene.yaml, With: {Left: -60, Floor: -5.5, Size: 8, Front: [{Template: "
        "templates/playset/spots/rain.yaml}], Kinds: [{Template: templates/glimmet/kinds/all.yaml}, " +
        Kind("Block", 20) +
        "], Places: [{Name: It, Position: [0, -5], Template: templates/glimmet/attractions/" + name +
        ".yaml, " + more + "}]}}");
    RunFrames();
  }
  Engine::Vector2 PositionOfPart(const std::string& path) const {
    return Part(path).GetTransform().GetPosition().XY();
  }
  Pieces::IPiece& PutIn(const std::string& path, std::string_view sku = "Block") {
    return Put(SocketAt("It/" + path), PositionOfPart(path), sku);
  }
  // Empty for none.
  std::string KindIn(const std::string& path) const {
    auto* piece = Engine::As<Pieces::IPiece>(SocketAt("It/" + path).GetFirstContent());
    return piece ? piece->GetSKU() : "";
  }
  void Tap(Engine::Vector2 position) {
    Down(1, position);
    Up(1, position);
  }
  // In that many frames.
  void Drag(Engine::Vector2 from, Engine::Vector2 to, int frames) {
    Down(1, from);
    // The count starts at 1 and ends at frames, so the last move lands exactly on the end point
    // before the finger lifts.
    for (int i = 1; i <= frames; ++i)
      Move(1, Engine::Vector2::Lerp(from, to, static_cast<float>(i) / frames));
    Up(1, to);
  }
  // Gives 0 if the condition holds already. It gives up after 3600 frames, so that number can also
  // mean that the condition never came true.
  int CountFramesUntil(const std::function<bool()>& condition) {
    int frames = 0;
    for (; frames < 3600 && !condition(); ++frames) RunFrames();
    return frames;
  }
};

}  // namespace KippoPlayset::Testing
