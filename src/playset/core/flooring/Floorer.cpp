/*
 * Tries to land an item that is in the air and reads from its current floor whether that worked.
 * The set remembers what was landed here, so that a later call which finds such an item in the air
 * again can tell that it has left.
 */
#include "playset/core/flooring/Floorer.h"

#include "engine/core/Fields.h"
#include "playset/core/audio/AudioUtil.h"
#include "playset/core/grabbing/IGrabbable.h"

using namespace Engine;

namespace KippoPlayset::Flooring {

void Floorer::Declare(ClassBuilder& c) {
  c.Field("AttachAudio", &Floorer::m_AttachAudio);
  c.Field("DetachAudio", &Floorer::m_DetachAudio);
  c.Field("Floor", &Floorer::m_Floor);
}

void Floorer::ApplyFloorer(IFloorable* item) {
  Floorable* floorable = FloorableUtil::GetFloorable(item);
  // An item that stands still keeps its entry in the set, since nothing below is reached until it
  // has left its floor.
  if (!floorable || floorable->GetCurrentFloor()) return;
  floorable->ApplyFloor(GetFloor());
  if (floorable->GetCurrentFloor()) {
    m_FlooredItems.Add(*floorable);
    // Baggage falls off a belt for as long as nobody takes it.
    constexpr float untouchedVolume = 0.3f;
    const Core::Grabbable* grabbable = Core::GrabbableUtil::GetGrabbable(item);
    // Full volume also goes to an item without a grabbable.
    Audio::AudioUtil::PlayAudio(m_AttachAudio.Get(),
                                grabbable && !grabbable->WasGrabbed() ? untouchedVolume : 1);
  } else if (m_FlooredItems.Contains(*floorable)) {
    // Without this the sound would play again at each further step in the air.
    m_FlooredItems.Remove(*floorable);
    Audio::AudioUtil::PlayAudio(m_DetachAudio.Get());
  }
}

}  // namespace KippoPlayset::Flooring

ENGINE_CLASS(KippoPlayset::Flooring::Floorer)
