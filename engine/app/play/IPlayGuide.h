#pragma once

#include <string_view>
#include <vector>

#include "engine/core/Math.h"

namespace Engine {

class SceneObject;

// What plays and the monkey must know of the app, whose touch areas and ways between scenes the engine has
// never heard of. The guide only looks: fingers stay real touches. Places are pixels from the bottom left.
class IPlayGuide {
 public:
  struct Target {
    SceneObject* Object;
    Rect OnScreen;
    bool IsEnabled;
  };

  virtual ~IPlayGuide() = default;

  // Before the first scene: has the app go on from there to a scene that is not built in. False when it has
  // none of that name.
  virtual bool OpenLater(std::string_view scene) = 0;
  // No change of scenes is going on, and touches are taken.
  virtual bool IsReady() = 0;

  // The touch areas of active objects, on the screen or not; without those that take touches anywhere.
  virtual std::vector<Target> GetTargets() = 0;
  // The objects of those that a finger would reach at a point. Several where the order is open, or touches
  // pass through.
  virtual std::vector<SceneObject*> FindTouched(Vector2 point) = 0;
  // The active objects that things can be put onto.
  virtual std::vector<SceneObject*> GetDestinations() = 0;
};

}  // namespace Engine
