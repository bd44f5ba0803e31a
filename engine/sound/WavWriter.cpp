/*
 * Keeps a WAV file whose header is written more than once: first with a size of 0 to hold the
 * place, then by Flush over the same 44 bytes with the size that Write has counted.
 */
#include "engine/sound/WavWriter.h"

#include <cstring>

namespace Engine {

std::unique_ptr<WavWriter> WavWriter::Open(const std::string& path, int rate, int channels) {
  std::FILE* file = std::fopen(path.c_str(), "wb");
  return std::unique_ptr<WavWriter>(file ? new WavWriter(file, rate, channels) : nullptr);
}

WavWriter::WavWriter(std::FILE* file, int rate, int channels)
    : m_File(file), m_Rate(static_cast<uint32_t>(rate)), m_Channels(static_cast<uint32_t>(channels)) {
  WriteHeader();
}

WavWriter::~WavWriter() {
  Flush();
  std::fclose(m_File);
}

bool WavWriter::Flush() {
  // Only now the size is known.
  if (std::fseek(m_File, 0, SEEK_SET) == 0) {
    WriteHeader();
    // Back to the end, so that a later Write appends and does not overwrite the samples.
    std::fseek(m_File, 0, SEEK_END);
  }
  return std::fflush(m_File) == 0 && !std::ferror(m_File);
}

void WavWriter::Write(std::span<const int16_t> samples) {
  // Counts only what fwrite took, so that the header fits the file.
  m_Size += static_cast<uint32_t>(std::fwrite(samples.data(), 2, samples.size(), m_File) * 2);
}

void WavWriter::WriteHeader() {
  uint8_t header[44];
  uint8_t* end = header;
  auto tag = [&](const char* text) {
    std::memcpy(end, text, 4);
    end += 4;
  };
  auto number = [&](uint32_t value, int size) {
    for (; size > 0; --size, value >>= 8) *end++ = static_cast<uint8_t>(value);
  };
  tag("RIFF");
  // What follows this field: the 44 header bytes less the first 8, and the samples.
  number(36 + m_Size, 4);
  tag("WAVE");
  tag("fmt ");
  number(16, 4);
  number(1, 2);
  number(m_Channels, 2);
  number(m_Rate, 4);
  number(m_Rate * m_Channels * 2, 4);
  number(m_Channels * 2, 2);
  number(16, 2);
  tag("data");
  number(m_Size, 4);
  std::fwrite(header, 1, sizeof header, m_File);
}

}  // namespace Engine
