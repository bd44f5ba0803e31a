/*
 * Tells StackCutter to cut at a socket that lies above the top edge of the camera's view.
 */
#include "playset/core/stacking/PruneOffscreenStack.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Sockets {

void PruneOffscreenStack::Declare(ClassBuilder& c) {
  StackCutter::Declare(c);
  c.Field("Camera", &PruneOffscreenStack::m_Camera);
}

bool PruneOffscreenStack::IsCutAt(Socket& socket) {
  // Tried again while it is null. Without a main camera nothing is cut.
  if (!m_Camera) m_Camera = Camera::GetMain();
  return m_Camera && socket.GetPosition().Y > m_Camera->GetSceneRect().Top();
}

}  // namespace KippoPlayset::Sockets

ENGINE_CLASS(KippoPlayset::Sockets::PruneOffscreenStack)
