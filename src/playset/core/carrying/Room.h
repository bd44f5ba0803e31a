#pragma once

#include <span>

namespace KippoPlayset::Sockets {

// The place nearest to x, on a line, that keeps so much distance from all others; where it is crowded, the
// one that keeps the most. Some places may not be allowed. No two of a row then hide each other's faces.
template <class IsAllowed>
float FindRoom(float x, float spacing, std::span<const float> others, const IsAllowed& isAllowed) {
  constexpr float Reach = 6, Step = 0.1f;
  float best = x, most = -1;
  for (float way = 0; way < Reach && most < spacing; way += Step) {
    for (float position : {x - way, x + way}) {
      float room = spacing;
      for (float other : others) room = std::min(room, std::abs(other - position));
      if (room <= most || !isAllowed(position)) continue;
      best = position;
      most = room;
    }
  }
  return best;
}

}  // namespace KippoPlayset::Sockets
