#include "playset/core/detaching/DetachOnRelease.h"

#include "playset/core/detaching/DetacherUtil.h"

namespace KippoPlayset::Sockets {

void DetachOnRelease::OnPieceReleased(ISocketable& piece, Core::Grabbable&, KippoTouch::Touch&) {
  // A scene that is switched off releases its pieces too. Detached, they would stay behind on the screen.
  if (GetSceneObject().IsActive()) DetacherUtil::Detach(GetSocket(), &piece);
}

}  // namespace KippoPlayset::Sockets

ENGINE_CLASS(KippoPlayset::Sockets::DetachOnRelease)
