/*
 * Tests a finished clip against limits of level, offset, clicks and length, and reports the first
 * one broken. The order counts: the test for silence also catches an empty clip, on which the
 * later ones would divide by zero or read outside the samples.
 */
#include "tools/sounds/Flaws.h"

#include <algorithm>
#include <cmath>
#include <numeric>

namespace Sounds {
namespace {

// A seam clicks when the step over it is steeper than any inside the loop.
bool ClicksAtSeam(const Clip& clip) {
  const std::vector<float>& samples = clip.GetSamples();
  const std::size_t channels = clip.GetChannels();
  float steepest = 0;
  // Compares samples one frame apart, so that each channel is measured against itself.
  for (std::size_t i = channels; i < samples.size(); i++)
    steepest = std::max(steepest, std::abs(samples[i] - samples[i - channels]));
  for (std::size_t i = 0; i < channels; i++)
    if (std::abs(samples[i] - samples[samples.size() - channels + i]) > steepest) return true;
  return false;
}

// Hard means that the first 1.5 ms already reach 40 % of the clip's peak. At 44100 Hz in stereo
// that is 132 samples.
bool StartsHard(const Clip& clip) {
  const std::vector<float>& samples = clip.GetSamples();
  const std::size_t start =
      std::min<std::size_t>(samples.size(), clip.GetRate() * clip.GetChannels() * 3 / 2000);
  // Only the peak matters here, so the samples pass as one channel, which spares the constructor
  // from cutting a split frame.
  return Clip(clip.GetRate(), 1, {samples.begin(), samples.begin() + start}).GetPeak() >=
         0.4 * clip.GetPeak();
}

}  // namespace

std::string FindFlaw(const Clip& clip, std::string_view name) {
  const std::vector<float>& samples = clip.GetSamples();
  const bool isMusic = name.ends_with("music");
  if (clip.GetPeak() == 0) return "it is silent";
  if (20 * std::log10(clip.GetPeak()) >= -3) return "its peak is above -3 dB";
  // The limit lies half a unit above the level that the text names.
  if (clip.GetLoudness() > (isMusic ? -21.5 : -17.5))
    return std::string("it is too loud: the level is at most ") + (isMusic ? "-22" : "-18");
  if (std::abs(std::accumulate(samples.begin(), samples.end(), 0.0) / samples.size()) >= 0.001)
    return "it has an offset: try a highpass";
  // Loops leave here, since they may run long and start or stop in mid-wave as long as the seam
  // fits.
  if (isMusic || name.ends_with("loop")) return ClicksAtSeam(clip) ? "it clicks at the loop's seam" : "";
  if (StartsHard(clip)) return "it starts with a click: let it swell for some milliseconds";
  if (std::abs(samples.back()) >= 0.001) return "it ends with a click (loops are called ...loop or ...music)";
  if (clip.GetSeconds() >= 3.5) return "it takes 3.5 seconds or more, which only loops may";
  return {};
}

}  // namespace Sounds
