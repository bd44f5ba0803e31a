#pragma once

#include "engine/core/Event.h"
#include "engine/core/Fields.h"
#include "engine/scene/Lookup.h"

namespace KippoAudio {
class AudioSet;
}

namespace Kestrow::Driving {

enum class VehicleTrunkState { Unknown = 0, Closed = 1, Closing = 2, Open = 3, Opening = 4 };

// The lid of the trunk, which swings about its origin. An audio set on it or below has the sounds "Trunk
// Open" and "Trunk Close".
class VehicleTrunk final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // It begins to move.
  Engine::Event<VehicleTrunk&> OnOpen, OnClose;

  VehicleTrunkState GetState() const { return m_State; }
  bool IsOpenOrOpening() const {
    return m_State == VehicleTrunkState::Open || m_State == VehicleTrunkState::Opening;
  }
  // From where the lid is, the short way round. Nothing happens while it is there, or on its way there.
  void Open(bool isAnimated);
  void Close(bool isAnimated);
  // Takes over whether the trunk of the vehicle before was open.
  void OnVehicleDidChange(const VehicleTrunk* oldTrunk);

 private:
  Engine::FrameTask OpenAsync(bool isAnimated);
  Engine::FrameTask CloseAsync(bool isAnimated);

  // In degrees.
  float m_ClosedRotation = 0, m_OpenRotation = 0;
  VehicleTrunkState m_State = VehicleTrunkState::Closed;
  Engine::InChildren<KippoAudio::AudioSet> m_AudioSet{this};
};

}  // namespace Kestrow::Driving

template <>
struct Engine::EnumNames<Kestrow::Driving::VehicleTrunkState> {
  using State = Kestrow::Driving::VehicleTrunkState;
  static constexpr std::pair<std::string_view, State> Values[] = {{"Unknown", State::Unknown},
                                                                  {"Closed", State::Closed},
                                                                  {"Closing", State::Closing},
                                                                  {"Open", State::Open},
                                                                  {"Opening", State::Opening}};
};
