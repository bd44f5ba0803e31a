#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"

namespace Engine {

// Scripted fingers. Each line of a script is one thing that a finger does:
//
//   FRAME FINGER down|move|up X Y
//
// The first frame is 1, fingers are small numbers, X and Y go from 0 to 1 from the bottom left of the screen.
// A finger's lines stand in their order; different fingers may be mixed or follow each other. Empty lines and
// those that start with # are passed over. The line "FRAME back" presses the back key.
class TouchScript {
 public:
  TouchScript() = default;
  // Throws a UsageError that names the line.
  static TouchScript Read(const std::string& file);
  static TouchScript Parse(std::string_view text);

  // Hands everything that is due in this frame to the input. Call it before the frame.
  void Play(uint64_t frame);

 private:
  enum class Action { Down, Move, Up, Back };
  struct Entry {
    uint64_t Frame;
    int Finger;
    Action Does;
    Vector2 Position;
  };
  static Entry ParseLine(std::string_view line);

  std::vector<Entry> m_Entries;
  size_t m_Next = 0;
};

}  // namespace Engine
