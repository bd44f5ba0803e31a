/*
 * Turns a layer's index into the name of its object and back.
 */
#include "mesh/AbstractMeshAnimatorLayer.h"

#include "engine/core/Format.h"

namespace KippoMesh {

std::string AbstractMeshAnimatorLayer::IndexToName(int index) {
  return index < 0 ? "" : Engine::Format("L{0:0000}", index);
}

int AbstractMeshAnimatorLayer::NameToIndex(std::string_view name) {
  if (name.size() != 5 || name[0] != 'L') return -1;
  int index = 0;
  for (char digit : name.substr(1)) {
    if (digit < '0' || digit > '9') return -1;
    // Reads the digits from the left: "L0012" gives 0, 0, 1 and then 12.
    index = index * 10 + (digit - '0');
  }
  return index;
}

}  // namespace KippoMesh
