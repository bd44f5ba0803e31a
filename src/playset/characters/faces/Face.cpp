/*
 * Changes the expression of a face: plays a voice unless told not to, has each part show its
 * share, and remembers the expression for the next comparison.
 */
#include "playset/characters/faces/Face.h"

#include "audio/AudioManager.h"
#include "engine/core/Fields.h"
#include "engine/core/Log.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace KippoPlayset::Rigs {

void Face::Declare(ClassBuilder& c) {
  c.Field("Expression", &Face::m_Expression);
  c.Field("Transition", &Face::m_Transition);
  c.Field("TransitionDuration", &Face::m_TransitionDuration);
  c.Field("Eyes", &Face::m_Eyes);
  c.Field("Parts", &Face::m_Parts);
}

Vector2 Face::GetPosition() const { return GetTransform().GetPosition().XY(); }

void Face::ApplyExpression(FaceExpression* expression, bool skipAudio) {
  // FaceBehaviour calls this on every update, so without this return the voice would start over
  // each time. It comes before the null test, so null on a face without an expression gives no
  // warning.
  if (expression == GetExpression()) return;
  if (!expression)
    return Log::Warning(this, "Attempt to apply a null FaceExpression was made on Face {0}", GetName());
  if (auto* manager = skipAudio ? nullptr : KippoAudio::AudioManager::GetInstance()) {
    AudioClipWithVolume voice = expression->GetRandomVoiceover();
    if (KippoAudio::AudioPlayerRef player = manager->Play(voice.Audio.Get()))
      player->SetVolume(Clamp01(voice.Volume));
  }
  for (FacePart& part : m_Parts) part.Show(*expression);
  m_Expression = expression;
}

}  // namespace KippoPlayset::Rigs

ENGINE_CLASS(KippoPlayset::Rigs::Face)
