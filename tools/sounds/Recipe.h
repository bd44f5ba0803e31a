#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace Sounds {

// What a person wrote about a sound: how it is finished and, in a .sound file, the voices it is mixed from.
// In a tune the same settings stand behind "%%sound". content/sounds/README.md explains each.
struct Recipe {
  struct Voice {
    int Line;
    double Start;
    std::vector<std::string> Effects;
  };

  double Level = -18;
  int Rate = 44100;
  int Channels = 1;
  bool IsLoop = false;
  double LoopSeconds = 0;  // a tune finds it from its bars
  int MixLine = 0;
  std::vector<std::string> Mix;
  std::vector<Voice> Voices;

  static Recipe ReadSound(const std::filesystem::path& file);
  // Refuses what would make abc2midi open other files.
  static Recipe ReadTune(const std::filesystem::path& file);
};

}  // namespace Sounds
