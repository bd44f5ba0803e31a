#pragma once

#include "playset/core/sockets/SocketPart.h"

namespace KippoPlayset::Audio {

// Plays a sound when its socket takes a piece, and one when it loses one; more softly far from the middle.
class SocketAudio final : public Sockets::SocketPart {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnEnable() override;

 private:
  void OnDidAttach() { PlayAudio(m_AttachAudio.Get()); }
  void OnDidDetach() { PlayAudio(m_DetachAudio.Get()); }
  void PlayAudio(Engine::SceneObject* audio) const;

  Engine::Ref<Engine::SceneObject> m_AttachAudio, m_DetachAudio;
  // See AudioUtil::GetRolloff.
  float m_RolloffDistance = 5;
  Engine::Vector2 m_RolloffOrigin;
};

}  // namespace KippoPlayset::Audio
