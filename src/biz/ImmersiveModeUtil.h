#pragma once

// Hides the system's bars: the window fills the display, if that was asked for (--full-screen, F11).
namespace KippoBiz::ImmersiveModeUtil {

// From now on every navigation does it again, just before it shows its scene.
void RegisterWithSceneNavigator();
void ActivateImmersiveMode();

}  // namespace KippoBiz::ImmersiveModeUtil
