#pragma once

#include <string>

#include "engine/core/Math.h"

namespace Engine {

class SceneObject;

// Where objects are on the screen, in pixels from the bottom left.
namespace Whereabouts {

Vector2 GetScreenSize();
bool IsOnScreen(Vector2 point);
// Of the object's origin, or a point so many metres from it, as the camera of its layer shows it.
Vector2 GetScreenPoint(const SceneObject& object, Vector2 offset = {});
// "Park/Lawn/Frog (at -1.90 -5.50, on the screen at 0.40 0.04)"; it also says when the object is switched
// off.
std::string Describe(const SceneObject& object);

}  // namespace Whereabouts
}  // namespace Engine
