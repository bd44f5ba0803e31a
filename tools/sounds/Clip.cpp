/*
 * Holds sound as floats, moves it to and from disk as raw floats or 16-bit WAV, and measures or
 * reshapes it in place. Samples lie frame by frame, one for each channel, and the index arithmetic
 * throughout relies on whole frames. The file methods share two helpers that throw
 * std::runtime_error. Values beyond full scale survive editing and are clipped only when a WAV is
 * written.
 */
#include "tools/sounds/Clip.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
#include <cstring>
#include <fstream>
#include <numbers>
#include <numeric>
#include <stdexcept>
#include <string>

namespace Sounds {

namespace {

constexpr double SoftStart = 0.006;
constexpr double SoftEnd = 0.012;
// A share of the clip's own peak, about -66 dB, not an absolute level.
constexpr float Inaudible = 0.0005F;
constexpr std::size_t WavHeader = 44;

// A second-order filter that keeps its past in Z1 and Z2. It must see the samples of one channel
// in order, so each channel needs its own copy.
struct Biquad {
  double B0, B1, B2, A1, A2;
  double Z1 = 0, Z2 = 0;

  double Next(double in) {
    const double out = B0 * in + Z1;
    Z1 = B1 * in - A1 * out + Z2;
    Z2 = B2 * in - A2 * out;
    return out;
  }
};

// The two filters of ITU-R BS.1770, which weigh a sound as an ear does: a high shelf and a high pass.
std::array<Biquad, 2> MakeEar(int rate) {
  // The coefficients are worked out from the rate, because the standard tabulates them for 48 kHz
  // only. Dividing by s and p makes the leading feedback coefficient 1, which Biquad leaves out.
  const double shelf = std::tan(std::numbers::pi * 1681.974450955533 / rate);
  const double shelfQ = 0.7071752369554196;
  const double high = std::pow(10.0, 3.999843853973347 / 20);
  const double middle = std::pow(high, 0.4996667741545416);
  const double s = 1 + shelf / shelfQ + shelf * shelf;
  const double pass = std::tan(std::numbers::pi * 38.13547087602444 / rate);
  const double passQ = 0.5003270373238773;
  const double p = 1 + pass / passQ + pass * pass;
  return {Biquad{(high + middle * shelf / shelfQ + shelf * shelf) / s, 2 * (shelf * shelf - high) / s,
                 (high - middle * shelf / shelfQ + shelf * shelf) / s, 2 * (shelf * shelf - 1) / s,
                 (1 - shelf / shelfQ + shelf * shelf) / s},
          Biquad{1, -2, 1, 2 * (pass * pass - 1) / p, (1 - pass / passQ + pass * pass) / p}};
}

std::string ReadFile(const std::filesystem::path& file) {
  std::ifstream in(file, std::ios::binary);
  if (!in) throw std::runtime_error("cannot read " + file.string());
  return {std::istreambuf_iterator<char>(in), {}};
}

void WriteFile(const std::filesystem::path& file, const std::string& bytes) {
  std::ofstream out(file, std::ios::binary);
  out.write(bytes.data(), static_cast<std::streamsize>(bytes.size()));
  // Closing flushes what is still buffered, so that the check below also notices a disk that fills
  // up at the last moment.
  out.close();
  if (!out) throw std::runtime_error("cannot write " + file.string());
}

// Lowest byte first, as WAV wants it. Higher bytes that do not fit into the size are dropped.
void Put(std::string& bytes, std::uint32_t value, int size) {
  for (int i = 0; i < size; i++) bytes += static_cast<char>(value >> (8 * i) & 0xff);
}

std::uint32_t Take(const std::string& bytes, std::size_t at, int size) {
  std::uint32_t value = 0;
  // The step through uint8_t matters where char is signed: a byte such as 0xff would otherwise
  // fill the upper bits with ones.
  for (int i = 0; i < size; i++)
    value |= static_cast<std::uint32_t>(static_cast<std::uint8_t>(bytes[at + i])) << (8 * i);
  return value;
}

}  // namespace

Clip::Clip(int rate, int channels, std::vector<float> samples)
    : m_Rate(rate), m_Channels(channels), m_Samples(std::move(samples)) {
  // Drops an incomplete last frame: five samples in stereo become four. The number of channels
  // must not be 0.
  m_Samples.resize(m_Samples.size() / m_Channels * m_Channels);
}

Clip Clip::ReadRaw(const std::filesystem::path& file, int rate, int channels) {
  const std::string bytes = ReadFile(file);
  // Up to three bytes left over at the end are ignored. The floats are copied in the byte order of
  // the machine.
  std::vector<float> samples(bytes.size() / sizeof(float));
  std::memcpy(samples.data(), bytes.data(), samples.size() * sizeof(float));
  return {rate, channels, std::move(samples)};
}

void Clip::WriteRaw(const std::filesystem::path& file) const {
  WriteFile(file, {reinterpret_cast<const char*>(m_Samples.data()), m_Samples.size() * sizeof(float)});
}

Clip Clip::ReadWav(const std::filesystem::path& file) {
  const std::string bytes = ReadFile(file);
  // Samples are expected right at byte 44, so a file with another chunk before "data" is refused.
  // Format 1 is PCM, and zero channels would later divide by zero.
  if (bytes.size() < WavHeader || bytes.compare(0, 4, "RIFF") != 0 || bytes.compare(36, 4, "data") != 0 ||
      Take(bytes, 20, 2) != 1 || Take(bytes, 34, 2) != 16 || Take(bytes, 22, 2) == 0) {
    throw std::runtime_error(file.string() + " is no plain 16-bit WAV file");
  }
  // The count comes from the size of the file, not from the length that its header states.
  std::vector<float> samples((bytes.size() - WavHeader) / 2);
  for (std::size_t i = 0; i < samples.size(); i++) {
    samples[i] = static_cast<std::int16_t>(Take(bytes, WavHeader + 2 * i, 2)) / 32768.0F;
  }
  return {static_cast<int>(Take(bytes, 24, 4)), static_cast<int>(Take(bytes, 22, 2)), std::move(samples)};
}

void Clip::WriteWav(const std::filesystem::path& file) const {
  const auto size = static_cast<std::uint32_t>(m_Samples.size() * 2);
  std::string bytes = "RIFF";
  bytes.reserve(WavHeader + size);
  // The RIFF length leaves out the first 8 bytes of the file, hence 36 plus the samples.
  Put(bytes, WavHeader - 8 + size, 4);
  bytes += "WAVEfmt ";
  Put(bytes, 16, 4);
  Put(bytes, 1, 2);
  Put(bytes, m_Channels, 2);
  Put(bytes, m_Rate, 4);
  Put(bytes, m_Rate * m_Channels * 2, 4);
  Put(bytes, m_Channels * 2, 2);
  Put(bytes, 16, 2);
  bytes += "data";
  Put(bytes, size, 4);
  for (const float sample : m_Samples) {
    // Full scale, 1.0, would be 32768, one more than 16 bits hold, so it becomes 32767. A negative
    // value wraps to its two's complement, of which Put keeps the low two bytes: -0.5 gives
    // -16384, stored as 00 c0.
    Put(bytes, static_cast<std::uint32_t>(std::lround(std::clamp(sample * 32768.0F, -32768.0F, 32767.0F))),
        2);
  }
  WriteFile(file, bytes);
}

float Clip::GetPeak() const {
  float peak = 0;
  for (const float sample : m_Samples) peak = std::max(peak, std::abs(sample));
  return peak;
}

// Sums the weighted energy in blocks of 0.1 s and takes the loudest four neighbours, so the window
// of 0.4 s moves on by 0.1 s. There is no gating as for a whole programme.
double Clip::GetLoudness() const {
  const std::size_t step = m_Rate / 10;
  // The spare blocks stay zero and give even a clip shorter than 0.4 s one full window, in which
  // the rest counts as silence.
  std::vector<double> energy(GetFrameCount() / step + 4, 0.0);
  for (int channel = 0; channel < m_Channels; channel++) {
    auto ear = MakeEar(m_Rate);
    for (std::size_t frame = 0; frame < GetFrameCount(); frame++) {
      const double heard = ear[1].Next(ear[0].Next(m_Samples[frame * m_Channels + channel]));
      // Mono counts twice, once for each speaker; in stereo the factor is 1 and the channels add
      // up.
      energy[frame / step] += heard * heard * 2 / m_Channels;
    }
  }
  double loudest = 0;
  for (std::size_t i = 0; i + 4 <= energy.size(); i++) {
    loudest = std::max(loudest, energy[i] + energy[i + 1] + energy[i + 2] + energy[i + 3]);
  }
  // The floor keeps the logarithm finite: silence gives about -120.7.
  return -0.691 + 10 * std::log10(std::max(loudest / (4.0 * static_cast<double>(step)), 1e-12));
}

void Clip::Add(const Clip& other, double atSeconds) {
  // Rounds to a frame before multiplying by the channels, so that left stays on left: 0.25 s at
  // 22050 Hz in stereo is frame 5513, sample 11026. Rate and channels of the other clip are not
  // compared here.
  const std::size_t start = static_cast<std::size_t>(std::lround(atSeconds * m_Rate)) * m_Channels;
  m_Samples.resize(std::max(m_Samples.size(), start + other.m_Samples.size()));
  for (std::size_t i = 0; i < other.m_Samples.size(); i++) m_Samples[start + i] += other.m_Samples[i];
}

void Clip::AddSilence(double seconds) {
  m_Samples.resize(m_Samples.size() + static_cast<std::size_t>(std::lround(seconds * m_Rate)) * m_Channels);
}

void Clip::Scale(float factor) {
  for (float& sample : m_Samples) sample *= factor;
}

void Clip::MakeMono() {
  std::vector<float> mono(GetFrameCount());
  // Averages the channels, so the peak cannot grow. m_Channels may change only after this, since
  // the loop and GetFrameCount still divide by the old number.
  for (std::size_t i = 0; i < m_Samples.size(); i++) mono[i / m_Channels] += m_Samples[i] / m_Channels;
  m_Samples = std::move(mono);
  m_Channels = 1;
}

void Clip::RemoveOffset() {
  // A high pass of first order at 15 Hz. At 44100 Hz it keeps about 0.9979 of its output from one
  // sample to the next, so a constant offset dies away within some hundredths of a second.
  const double keep = std::exp(-2 * std::numbers::pi * 15 / m_Rate);
  for (int channel = 0; channel < m_Channels; channel++) {
    double before = 0;
    double out = 0;
    for (std::size_t i = channel; i < m_Samples.size(); i += m_Channels) {
      out = keep * (out + m_Samples[i] - before);
      // The unfiltered sample has to be saved before the result overwrites it.
      before = m_Samples[i];
      m_Samples[i] = static_cast<float>(out);
    }
  }
}

void Clip::SoftenEnds() {
  const std::size_t frames = GetFrameCount();
  const auto ease = [&](double seconds, bool atEnd) {
    // At most half the clip, so that the two eases never overlap. With fewer than two frames the
    // length is 0 and nothing happens.
    const std::size_t length = std::min(static_cast<std::size_t>(seconds * m_Rate), frames / 2);
    for (std::size_t i = 0; i < length; i++) {
      const double way = static_cast<double>(i) / static_cast<double>(length);
      // Half a cosine wave, rising from 0 towards 1. Its first step is exactly 0, so the outermost
      // frame becomes silent.
      const auto factor = static_cast<float>(0.5 - 0.5 * std::cos(std::numbers::pi * way));
      const std::size_t frame = atEnd ? frames - 1 - i : i;
      for (int channel = 0; channel < m_Channels; channel++)
        m_Samples[frame * m_Channels + channel] *= factor;
    }
  };
  ease(SoftStart, false);
  ease(SoftEnd, true);
}

void Clip::TrimSilence() {
  const float limit = GetPeak() * Inaudible;
  const auto heard = [&](float sample) { return std::abs(sample) > limit; };
  const auto first = std::find_if(m_Samples.begin(), m_Samples.end(), heard);
  const auto last = std::find_if(m_Samples.rbegin(), m_Samples.rend(), heard).base();
  // In a silent clip no sample exceeds the limit of 0, and it stays as it is.
  if (first >= last) return;
  // The start is rounded down and the end up to whole frames, so that channels do not swap: in
  // stereo, a first heard sample 5 starts the cut at 4.
  const std::size_t start = (first - m_Samples.begin()) / m_Channels * m_Channels;
  const std::size_t end = ((last - m_Samples.begin()) + m_Channels - 1) / m_Channels * m_Channels;
  m_Samples = std::vector<float>(m_Samples.begin() + start, m_Samples.begin() + end);
}

void Clip::Wrap(double seconds) {
  const std::size_t length = static_cast<std::size_t>(std::lround(seconds * m_Rate)) * m_Channels;
  std::vector<float> loop(length, 0.0F);
  // A clip of 2.5 s wrapped to 2 s has its last half second added to its first; a shorter one is
  // filled up with silence. The length must come to at least one frame, being the divisor.
  for (std::size_t i = 0; i < m_Samples.size(); i++) loop[i % length] += m_Samples[i];
  m_Samples = std::move(loop);
}

void Clip::BeginAtZero() {
  const auto getHeight = [&](std::size_t frame) {
    const auto first = m_Samples.begin() + static_cast<std::ptrdiff_t>(frame * m_Channels);
    return std::accumulate(first, first + m_Channels, 0.0F);
  };
  for (std::size_t frame = 1; frame < GetFrameCount(); frame++) {
    // Looks for the first change of sign in the sum of the channels. Without one the loop stays as
    // it is.
    if ((getHeight(frame - 1) < 0) == (getHeight(frame) < 0)) continue;
    // Rotating moves the skipped frames to the end, so a repeating loop sounds the same and only
    // its seam moves. In a sound played once this would tear the beginning off.
    std::ranges::rotate(m_Samples, m_Samples.begin() + static_cast<std::ptrdiff_t>(frame * m_Channels));
    return;
  }
}

}  // namespace Sounds
