// What the plays of the terminal check.
#include "engine/app/play/PlayFunction.h"
#include "engine/scene/Lookup.h"
#include "engine/scene/Transform.h"
#include "playset/core/sockets/Socket.h"

using namespace Engine;

namespace Vimmel {
namespace {

// "check depth-order": each piece lies in front of its socket, and of the pieces that came there before it.
const PlayFunction s_DepthOrder("depth-order", [](PlayFunction::Arguments) -> std::string {
  for (const auto* socket : FindComponents<KippoPlayset::Sockets::Socket>()) {
    float depth = socket->GetTransform().GetPosition().Z;
    for (const auto* piece : socket->GetContents()) {
      const Transform& transform = piece->GetMoveable()->GetTransform();
      if (transform.GetPosition().Z >= depth)
        return transform.GetSceneObject().GetPath() + " lies too far back";
      depth = transform.GetPosition().Z;
    }
  }
  return {};
});

}  // namespace
}  // namespace Vimmel
