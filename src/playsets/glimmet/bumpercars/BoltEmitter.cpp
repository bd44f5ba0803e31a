/*
 * Plays one sound for each burst, at the base class's rolloff volume, and places up to a set
 * number of pooled sparks at one point. The sound plays even when the pool has none left.
 */
#include "playsets/glimmet/bumpercars/BoltEmitter.h"

#include "engine/core/Fields.h"
#include "engine/scene/Transform.h"
#include "playset/core/audio/AudioUtil.h"

using namespace Engine;

namespace Glimmet::Spots::BumperCars {

void BoltEmitter::Declare(ClassBuilder& c) {
  ViewRolloffAudio::Declare(c);
  c.Field("BurstSize", &BoltEmitter::m_BurstSize);
  c.Field("Audio", &BoltEmitter::m_Audio);
  c.Field("Pool", &BoltEmitter::m_Pool);
}

void BoltEmitter::CreateBurstAt(Vector2 point) {
  KippoPlayset::Audio::AudioUtil::PlayAudio(m_Audio.Get(), GetRolloffVolume());
  // A spark takes x and y from the point but keeps its own z.
  for (int i = 0; i < m_BurstSize; ++i)
    if (Bolt* bolt = m_Pool->Depool())
      bolt->GetTransform().SetLocalPosition({point, bolt->GetTransform().GetLocalPosition().Z});
}

}  // namespace Glimmet::Spots::BumperCars

ENGINE_CLASS(Glimmet::Spots::BumperCars::BoltEmitter)
