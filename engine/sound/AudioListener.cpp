/*
 * Passes the shared volume and the scene volume through to the SoundSystem; the component keeps no
 * value itself.
 */
#include "engine/sound/AudioListener.h"

#include "engine/sound/SoundSystem.h"

namespace Engine {

float AudioListener::GetVolume() { return SoundSystem::Get().GetVolume(); }
void AudioListener::SetVolume(float volume) { SoundSystem::Get().SetVolume(volume); }
void AudioListener::SetSceneVolume(float volume) { SoundSystem::Get().SetSceneVolume(volume); }

}  // namespace Engine

ENGINE_CLASS(Engine::AudioListener)
