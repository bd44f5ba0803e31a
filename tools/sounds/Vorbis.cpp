/*
 * Turns a clip into an Ogg Vorbis file held in a string. EncodeVorbis feeds the samples to a
 * VorbisEncoder in steps; blocks of sound become packets, packets become pages, and pages are
 * appended to the bytes. The three header packets go first, and a last call without frames has to
 * close the stream before the bytes are taken.
 */
#include "tools/sounds/Vorbis.h"

#include <vorbis/vorbisenc.h>

#include <algorithm>
#include <stdexcept>

namespace Sounds {
namespace {

class VorbisEncoder {
 public:
  VorbisEncoder(int rate, int channels) {
    constexpr float quality = 0.3F;
    vorbis_info_init(&m_Format);
    if (vorbis_encode_init_vbr(&m_Format, channels, rate, quality) != 0) {
      // The destructor does not run when the constructor throws, so the format is cleared here.
      vorbis_info_clear(&m_Format);
      throw std::runtime_error("Vorbis has no rate of " + std::to_string(rate));
    }
    vorbis_analysis_init(&m_State, &m_Format);
    vorbis_block_init(&m_State, &m_Block);
    // A fixed serial number, where a random one would make the bytes differ from run to run.
    ogg_stream_init(&m_Stream, 1);

    vorbis_comment comment;
    vorbis_comment_init(&comment);
    ogg_packet headers[3];
    vorbis_analysis_headerout(&m_State, &comment, &headers[0], &headers[1], &headers[2]);
    for (ogg_packet& header : headers) ogg_stream_packetin(&m_Stream, &header);
    vorbis_comment_clear(&comment);
    // The sound begins on a page of its own.
    AddPages(ogg_stream_flush);
  }
  ~VorbisEncoder() {
    ogg_stream_clear(&m_Stream);
    vorbis_block_clear(&m_Block);
    vorbis_dsp_clear(&m_State);
    vorbis_info_clear(&m_Format);
  }

  // No frames at all end the file.
  void Add(const float* samples, int frameCount) {
    float** channels = vorbis_analysis_buffer(&m_State, frameCount);
    // Samples come interleaved, left then right in stereo, while the library wants an array for
    // each channel.
    for (int frame = 0; frame < frameCount; ++frame)
      for (int channel = 0; channel < m_Format.channels; ++channel) channels[channel][frame] = *samples++;
    vorbis_analysis_wrote(&m_State, frameCount);
    // The library holds samples back until a block is full, so one call may yield no block or
    // several.
    while (vorbis_analysis_blockout(&m_State, &m_Block) == 1) {
      vorbis_analysis(&m_Block, nullptr);
      vorbis_bitrate_addblock(&m_Block);
      for (ogg_packet packet; vorbis_bitrate_flushpacket(&m_State, &packet) == 1;)
        ogg_stream_packetin(&m_Stream, &packet);
    }
    AddPages(ogg_stream_pageout);
  }
  const std::string& GetBytes() const { return m_Bytes; }

 private:
  void AddPages(int (*takePage)(ogg_stream_state*, ogg_page*)) {
    // ogg_stream_flush gives out even a part-filled page, ogg_stream_pageout waits for enough data
    // or the end of the stream. The page points into the stream's memory, so its bytes are copied
    // before the next is taken.
    for (ogg_page page; takePage(&m_Stream, &page) != 0;) {
      m_Bytes.append(page.header, page.header + page.header_len);
      m_Bytes.append(page.body, page.body + page.body_len);
    }
  }

  vorbis_info m_Format;
  vorbis_dsp_state m_State;
  vorbis_block m_Block;
  ogg_stream_state m_Stream;
  std::string m_Bytes;
};

}  // namespace

std::string EncodeVorbis(const Clip& clip) {
  constexpr std::size_t step = 4096;
  VorbisEncoder encoder(clip.GetRate(), clip.GetChannels());
  // 10000 frames go in as 4096, 4096 and 1808. In stereo the second step starts at sample 8192.
  for (std::size_t frame = 0; frame < clip.GetFrameCount(); frame += step)
    encoder.Add(&clip.GetSamples()[frame * clip.GetChannels()],
                static_cast<int>(std::min(step, clip.GetFrameCount() - frame)));
  encoder.Add(nullptr, 0);
  return encoder.GetBytes();
}

}  // namespace Sounds
