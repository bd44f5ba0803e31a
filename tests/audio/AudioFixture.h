/*
 * Gives audio tests a world, its manager and clips whose length is counted in frames of a sixtieth
 * of a second.
 */
#pragma once

#include <gmock/gmock.h>

#include "audio/AudioManager.h"
#include "engine/assets/AssetStore.h"
#include "engine/frame/World.h"
#include "engine/sound/SoundDevice.h"

namespace KippoAudio::Testing {

struct AudioFixture : testing::Test {
  Engine::World world;
  AudioManager& manager = *AudioManager::GetInstance();

  // A clip that sounds for that many frames.
  static Engine::AudioClip& MakeClip(int frameCount) {
    Engine::AudioClip& clip = Engine::AssetStore::Get().Create<Engine::AudioClip>();
    // Multiplied before it is divided, to lose no fraction early: at a rate of 48000, 2 frames
    // would be 1600 samples.
    int samples = frameCount * Engine::SoundDevice::Rate / 60;
    clip.SetSamples(Engine::SoundDevice::Rate, 1, std::vector<int16_t>(static_cast<size_t>(samples), 1000));
    return clip;
  }
  void RunFrames(int count) {
    for (int i = 0; i < count; ++i) world.RunFrame(1.0 / 60);
  }

  Engine::AudioClip& shortClip = MakeClip(2);
  Engine::AudioClip& longClip = MakeClip(600);
};

}  // namespace KippoAudio::Testing
