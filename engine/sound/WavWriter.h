#pragma once

#include <cstdint>
#include <cstdio>
#include <memory>
#include <span>
#include <string>

namespace Engine {

// Writes 16-bit samples to a WAV file. The file is complete when the writer is gone.
class WavWriter {
 public:
  // Null when the file cannot be written.
  static std::unique_ptr<WavWriter> Open(const std::string& path, int rate, int channels);
  ~WavWriter();
  WavWriter(const WavWriter&) = delete;
  WavWriter& operator=(const WavWriter&) = delete;

  void Write(std::span<const int16_t> samples);
  // Makes the file complete as far as it goes. False when anything was lost, as on a full disk.
  bool Flush();

 private:
  WavWriter(std::FILE* file, int rate, int channels);
  void WriteHeader();

  std::FILE* m_File;
  uint32_t m_Rate, m_Channels, m_Size = 0;
};

}  // namespace Engine
