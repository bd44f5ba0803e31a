/*
 * Takes a grabbed piece out at once, or starts a task that follows the touch frame by frame until
 * it is no tap any more or has pulled far enough.
 */
#include "playset/core/detaching/DetachOnGrab.h"

#include "playset/core/detaching/DetacherUtil.h"

using namespace Engine;

namespace KippoPlayset::Sockets {
namespace {

// How far a tap may slide, in scene units.
constexpr float TapReach = 0.1f;

}  // namespace

void DetachOnGrab::Declare(ClassBuilder& c) {
  Detacher::Declare(c);
  c.Field("Mode", &DetachOnGrab::m_Mode);
}

void DetachOnGrab::OnPieceGrabbed(ISocketable& piece, Core::Grabbable& grabbable, KippoTouch::Touch& touch) {
  if (m_Mode == DetachMode::Immediate)
    DetacherUtil::Detach(GetSocket(), &piece);
  else if (GetSceneObject().IsActive())
    StartTask(DetachUnlessTapped(&piece, &grabbable, &touch));
}

FrameTask DetachOnGrab::DetachUnlessTapped(Ref<ISocketable> piece, Ref<Core::Grabbable> grabbable,
                                           KippoTouch::TouchRef touch) {
  // The length counts, not each axis: a pull of (0.09, 0.09) is about 0.127 long and ends the
  // wait.
  while (grabbable && touch == grabbable->GetTouch() && touch->IsTap() &&
         GetPull(*grabbable).Length() < TapReach)
    co_await NextFrame();
  // The wait also ends when the finger lets go or another touch takes over, and the piece may have
  // left the socket meanwhile, so both are asked again before it is taken out.
  if (grabbable && grabbable->IsGrabbed() && GetSocket()->Contains(piece.Get()))
    DetacherUtil::Detach(GetSocket(), piece.Get());
}

}  // namespace KippoPlayset::Sockets

ENGINE_CLASS(KippoPlayset::Sockets::DetachOnGrab)
