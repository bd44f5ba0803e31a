#pragma once

// Hides the system's bars on devices that have some. This one has none: a window that was asked to fill the
// screen does so from its start, and each call here is only logged.
namespace KippoBiz::ImmersiveModeUtil {

// From now on every navigation does it again, just before it shows its scene.
void RegisterWithSceneNavigator();
void ActivateImmersiveMode();

}  // namespace KippoBiz::ImmersiveModeUtil
