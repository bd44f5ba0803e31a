#pragma once

#include <cstddef>
#include <filesystem>
#include <vector>

namespace Sounds {

// A piece of sound in memory: interleaved samples, full scale at 1.
class Clip {
 public:
  Clip(int rate, int channels, std::vector<float> samples = {});

  // Reads raw 32-bit floats, as sox and fluidsynth write them.
  static Clip ReadRaw(const std::filesystem::path& file, int rate, int channels);
  void WriteRaw(const std::filesystem::path& file) const;
  // 16-bit PCM, nothing in the file but format and samples.
  static Clip ReadWav(const std::filesystem::path& file);
  void WriteWav(const std::filesystem::path& file) const;

  int GetRate() const { return m_Rate; }
  int GetChannels() const { return m_Channels; }
  const std::vector<float>& GetSamples() const { return m_Samples; }
  std::size_t GetFrameCount() const { return m_Samples.size() / m_Channels; }
  double GetSeconds() const { return static_cast<double>(GetFrameCount()) / m_Rate; }

  // The highest sample, 1 is full scale.
  float GetPeak() const;
  // How loud the loudest 0.4 s sound to an ear, in LUFS. One channel counts as played by both speakers.
  double GetLoudness() const;

  // Adds another clip of the same format from a moment on; this one grows as needed.
  void Add(const Clip& other, double atSeconds);
  void AddSilence(double seconds);
  void Scale(float factor);
  void MakeMono();
  // Takes away what is too low to hear but moves the speaker: an offset, a rumble.
  void RemoveOffset();
  // Eases the first and last moment, so that nothing starts or ends with a click.
  void SoftenEnds();
  // Drops silence before and after the sound.
  void TrimSilence();
  // Makes a loop of this length: what rings on after the end sounds over the start.
  void Wrap(double seconds);
  // Lets a loop begin where its wave crosses zero, since a step there would tick.
  void BeginAtZero();

 private:
  int m_Rate;
  int m_Channels;
  std::vector<float> m_Samples;
};

}  // namespace Sounds
