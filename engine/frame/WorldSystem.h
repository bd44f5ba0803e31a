#pragma once

namespace Engine {

// A part of the engine that takes its turn in every frame: input, physics, drawing, sound. It lives as long
// as its world; see World::GetSystem. Systems take their turns in the order in which they were made.
class WorldSystem {
 public:
  virtual ~WorldSystem() = default;

  virtual void OnPhysicsStep() {}
  // Takes the snapshot of the input that the frame will see.
  virtual void OnInput() {}
  virtual void OnDraw() {}
  virtual void OnDeveloperGui() {}
  virtual void OnFrameEnd() {}
  virtual void OnPause(bool) {}
};

}  // namespace Engine
