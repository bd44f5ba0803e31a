#pragma once

#include "engine/core/Event.h"
#include "engine/core/Math.h"
#include "engine/scene/Lookup.h"

namespace KippoAudio {
class AudioSet;
}

namespace Kestrow::Garage {

enum class DoorState { Unknown = 0, Closed = 1, Closing = 2, Open = 3, Opening = 4 };

// The roll-up door, with the sounds "Open" and "Close". Its pivot is its bottom edge, which goes between the
// bottom and the top of the picture called "GarageMask". It works before it was created.
class DoorController final : public Engine::Component {
 public:
  Engine::Event<DoorController&> OnDoorWillOpen, OnDoorDidOpen, OnDoorWillClose, OnDoorDidClose;

  DoorState GetState() const { return m_State; }
  // From 0 when it is shut to 1 when it is up.
  float GetOpenness() const;

  // They do nothing when the door is there or on its way. Else they take over from where it is.
  void Open(bool animated, float delay = 0);
  void Close(bool animated, float delay = 0);

  void OnStart() override;

 private:
  void SetState(DoorState state);
  void InitOpenAndClosedPositions();
  Engine::FrameTask Roll(bool opens, bool animated, float delay);

  Engine::InChildren<KippoAudio::AudioSet> m_AudioSet{this};
  DoorState m_State = DoorState::Unknown;
  Engine::Vector3 m_ClosedPosition, m_OpenPosition;
};

}  // namespace Kestrow::Garage
