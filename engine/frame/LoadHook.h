#pragma once

namespace Engine {

// A function that runs by itself when the app starts. Declare it as a static object beside the function:
//
//   static const LoadHook s_CreateManager(LoadHook::AfterFirstScene, &AudioManager::InitializeOnLoad);
//
// Unit tests run no hooks by themselves: a test that needs what they make calls Run.
class LoadHook {
 public:
  enum Stage {
    BeforeFirstScene,
    // After the first scene's creation callbacks, before its first frame.
    AfterFirstScene,
  };
  LoadHook(Stage stage, void (*function)());

  // Runs all hooks of a stage; what escapes from one is logged.
  static void Run(Stage stage);
};

}  // namespace Engine
