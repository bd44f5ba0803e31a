/*
 * Keeps the sounds of a frame animation and finds those that start on a given frame. ElementsAt
 * copies the elements into one list per frame on first use and answers from these lists
 * afterwards. SetElements and SetFrameCount empty them, so the next call makes them anew; the
 * speed has no part in them.
 */
#include "audio/AudioAnimation.h"

#include <algorithm>

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoAudio {

void AudioAnimationElement::Declare(ClassBuilder& c) {
  c.Field("AudioClip", &AudioAnimationElement::AudioClip);
  c.Field("FrameIndex", &AudioAnimationElement::FrameIndex);
  c.Field("GUID", &AudioAnimationElement::GUID);
  c.Field("IsLoop", &AudioAnimationElement::IsLoop);
  c.Field("Pitch", &AudioAnimationElement::Pitch);
  c.Field("Volume", &AudioAnimationElement::Volume);
}

void AudioAnimation::Declare(ClassBuilder& c) {
  c.Field("Elements", &AudioAnimation::m_Elements);
  c.Field("FrameCount", &AudioAnimation::m_FrameCount);
  c.Field("FramesPerSecond", &AudioAnimation::m_FramesPerSecond);
}

void AudioAnimation::SetElements(Elements elements) {
  m_Elements = std::move(elements);
  m_ElementsAt.clear();
}
void AudioAnimation::SetFrameCount(int count) {
  m_FrameCount = std::max(count, 1);
  m_ElementsAt.clear();
}
void AudioAnimation::SetFramesPerSecond(int framesPerSecond) {
  m_FramesPerSecond = std::clamp(framesPerSecond, 1, 60);
}

const AudioAnimation::Elements& AudioAnimation::ElementsAt(int frameIndex) {
  static const Elements none;
  if (m_ElementsAt.empty()) {
    // At least one list, even for a count below 1, so that an empty m_ElementsAt can only mean
    // that none were made yet.
    m_ElementsAt.resize(static_cast<size_t>(std::max(m_FrameCount, 1)));
    // As size_t a negative index becomes huge, so one comparison drops both ends: of 3 frames, -1
    // and 3 are left out.
    for (const AudioAnimationElement& element : m_Elements)
      if (static_cast<size_t>(element.FrameIndex) < m_ElementsAt.size())
        m_ElementsAt[static_cast<size_t>(element.FrameIndex)].push_back(element);
  }
  return static_cast<size_t>(frameIndex) < m_ElementsAt.size() ? m_ElementsAt[static_cast<size_t>(frameIndex)]
                                                               : none;
}

}  // namespace KippoAudio

ENGINE_CLASS(KippoAudio::AudioAnimation)
