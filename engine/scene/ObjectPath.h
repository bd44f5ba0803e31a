#pragma once

#include <string>
#include <string_view>

namespace Engine {

class Component;
class Object;
class SceneObject;

// Follows a path as content files write it: "Arm/Hand", "../Leg", "." or nothing for the object itself, and
// any of these with ":Class" for one of its components. Null when it leads nowhere; the problem stays empty
// when there is simply no such object, and otherwise says what is wrong.
Object* FollowPath(SceneObject& start, std::string_view path, std::string& problem);

// The first component of a class, named in full or by its end: "KippoTouch.TouchArea", "TouchArea". Failing
// that, the first of a class derived from one of that name. Null when there is none.
Component* FindComponentByName(const SceneObject& object, std::string_view className);

}  // namespace Engine
