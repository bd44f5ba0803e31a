#pragma once

#include <string_view>
#include <vector>

namespace Engine {

class SceneObject;

// Finds objects as plays name them, in all scenes and in the order of their trees:
//
//   Frog            all of that name; a copy's "(Clone)" does not count
//   Carousel/Seat   each Seat anywhere below a Carousel
//   Cup*            * stands for any letters
//   Wheel/:Socket   what has a component of that class, with or without a name before it
//   Seat[2]         only the second of them
namespace ObjectQuery {

// Active ones only, unless all are asked for. With a top, only those below it.
std::vector<SceneObject*> Find(std::string_view query, bool includeInactive = false,
                               SceneObject* top = nullptr);

}  // namespace ObjectQuery
}  // namespace Engine
