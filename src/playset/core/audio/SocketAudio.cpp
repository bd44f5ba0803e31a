/*
 * Listens to its socket from OnEnable on; both handlers end in PlayAudio, which differs only in
 * the sound it is given.
 */
#include "playset/core/audio/SocketAudio.h"

#include "engine/core/Fields.h"
#include "playset/core/audio/AudioGate.h"
#include "playset/core/audio/AudioUtil.h"
#include "playset/core/sockets/Socket.h"

using namespace Engine;

namespace KippoPlayset::Audio {

void SocketAudio::Declare(ClassBuilder& c) {
  SocketPart::Declare(c);
  c.Field("AttachAudio", &SocketAudio::m_AttachAudio);
  c.Field("DetachAudio", &SocketAudio::m_DetachAudio);
  c.Field("RolloffDistance", &SocketAudio::m_RolloffDistance);
  c.Field("RolloffOrigin", &SocketAudio::m_RolloffOrigin);
}

void SocketAudio::OnEnable() {
  Subscribe<&Sockets::Socket::OnDidAttach, &SocketAudio::OnDidAttach>(GetSocket());
  Subscribe<&Sockets::Socket::OnDidDetach, &SocketAudio::OnDidDetach>(GetSocket());
}

void SocketAudio::PlayAudio(SceneObject* audio) const {
  // A sound that falls into a shut gate is dropped, not played later.
  if (!AudioGate::IsOpen()) return;
  // Only the x of the socket and of the origin count, as they are when the sound starts.
  AudioUtil::PlayAudio(
      audio, AudioUtil::GetRolloff(GetSocket()->GetPosition().X, m_RolloffOrigin.X, m_RolloffDistance));
}

}  // namespace KippoPlayset::Audio

ENGINE_CLASS(KippoPlayset::Audio::SocketAudio)
