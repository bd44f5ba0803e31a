#pragma once

#include "engine/sound/AudioClip.h"
#include "localization/references/LocalizedReferenceTo.h"

namespace KippoLocalization {

// A sound for each language.
class LocalizedAudioClipReference final : public LocalizedReferenceTo<Engine::AudioClip> {};

}  // namespace KippoLocalization
