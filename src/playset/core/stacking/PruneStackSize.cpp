/*
 * Finds the fallback destination of StackSizeLimit by searching the whole tree under its root
 * object.
 */
#include "playset/core/stacking/PruneStackSize.h"

#include <strings.h>

#include "playset/core/spots/Spot.h"

namespace KippoPlayset::Sockets {

Socket* PruneStackSize::FindDestination() {
  Spots::Air::AirSpot* air = nullptr;
  // The first one found holds the place until one of the right name replaces it.
  for (auto* spot : GetSceneObject().GetRoot().GetComponentsInChildren<Spots::Air::AirSpot>())
    if (!air || strcasecmp(spot->GetName().c_str(), "air") == 0) air = spot;
  return air ? air->GetComponent<Socket>() : nullptr;
}

}  // namespace KippoPlayset::Sockets

ENGINE_CLASS(KippoPlayset::Sockets::PruneStackSize)
