#pragma once

#include "engine/core/Fields.h"
#include "playset/core/detaching/Detacher.h"

namespace KippoPlayset::Sockets {

enum class DetachMode {
  // Within the grab event: for pieces that must be caught.
  Immediate = 0,
  // Once the grab cannot be a tap any more, so that a tap leaves the piece where it is.
  TapDeferred = 1
};

// Lets a finger take pieces out of its socket.
class DetachOnGrab final : public Detacher {
 public:
  static void Declare(Engine::ClassBuilder& c);

 private:
  void OnPieceGrabbed(ISocketable& piece, Core::Grabbable& grabbable, KippoTouch::Touch& touch) override;
  Engine::FrameTask DetachUnlessTapped(Engine::Ref<ISocketable> piece, Engine::Ref<Core::Grabbable> grabbable,
                                       KippoTouch::TouchRef touch);

  DetachMode m_Mode = DetachMode::TapDeferred;
};

}  // namespace KippoPlayset::Sockets

template <>
struct Engine::EnumNames<KippoPlayset::Sockets::DetachMode> {
  using Mode = KippoPlayset::Sockets::DetachMode;
  static constexpr std::pair<std::string_view, Mode> Values[] = {{"Immediate", Mode::Immediate},
                                                                 {"TapDeferred", Mode::TapDeferred}};
};
