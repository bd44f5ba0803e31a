#include "tools/sounds/Tuning.h"

#include <algorithm>
#include <cmath>
#include <complex>
#include <numbers>

namespace Sounds {
namespace {

constexpr double AttackSeconds = 0.03;

// How much of a tone is in a sound (one term of its Fourier transform, with a Hann window).
double GetStrength(std::span<const float> sound, double wavesPerSample) {
  const std::complex<double> turn = std::polar(1.0, 2 * std::numbers::pi * wavesPerSample),
                             fade = std::polar(1.0, 2 * std::numbers::pi / static_cast<double>(sound.size()));
  std::complex<double> wave = 1, window = 1, sum = 0;
  for (const float sample : sound) {
    sum += sample * (1 - window.real()) * wave;
    wave *= turn;
    window *= fade;
  }
  return std::abs(sum);
}

}  // namespace

double FindDetune(std::span<const float> note, int rate, double hertz) {
  const auto toSamples = [&](double seconds) {
    return std::min(note.size(), static_cast<std::size_t>(seconds * rate));
  };
  note = note.subspan(toSamples(AttackSeconds));
  // Some waves more than it takes to tell two semitones apart.
  note = note.first(toSamples(std::max(0.1, 40 / hertz)));
  double loudest = 0, detune = 0;
  for (const int overtone : {1, 2}) {
    for (int cents = -100; cents <= 100; cents += 5) {
      const double strength = GetStrength(note, overtone * hertz * std::exp2(cents / 1200.0) / rate);
      if (strength <= loudest) continue;
      loudest = strength;
      detune = cents;
    }
  }
  return detune;
}

}  // namespace Sounds
