#pragma once

#include <map>
#include <string>

#include "engine/core/Event.h"
#include "engine/core/Fields.h"
#include "engine/core/Math.h"

namespace Engine {

enum class ScreenOrientation { LandscapeLeft, LandscapeRight, Portrait, PortraitUpsideDown, Automatic };
template <>
struct EnumNames<ScreenOrientation> {
  static constexpr std::pair<std::string_view, ScreenOrientation> Values[] = {
      {"LandscapeLeft", ScreenOrientation::LandscapeLeft},
      {"LandscapeRight", ScreenOrientation::LandscapeRight},
      {"Portrait", ScreenOrientation::Portrait},
      {"PortraitUpsideDown", ScreenOrientation::PortraitUpsideDown},
      {"Automatic", ScreenOrientation::Automatic}};
};

// Which ways round the picture may turn by itself.
struct AllowedRotations {
  bool LandscapeLeft = true, LandscapeRight = true, Portrait = false, PortraitUpsideDown = false;
  bool operator==(const AllowedRotations&) const = default;
};

// What the user has said when the app asked for a permission.
enum class PermissionAnswer { Granted, Denied, NotAsked };
template <>
struct EnumNames<PermissionAnswer> {
  static constexpr std::pair<std::string_view, PermissionAnswer> Values[] = {
      {"Granted", PermissionAnswer::Granted},
      {"Denied", PermissionAnswer::Denied},
      {"NotAsked", PermissionAnswer::NotAsked}};
};

// The device that the app believes it runs on. A desktop's real values would give wrong button sizes, so they
// come from a settings file; the defaults are a tablet.
struct DeviceProfile {
  static void Declare(ClassBuilder& c);
  // Reads a JSON file, which may leave out what stays as it is. On failure the profile stays as it was and
  // the answer says what is wrong.
  std::string Load(const std::string& path);

  // The size in LandscapeLeft, in pixels; portrait swaps the two.
  int Width = 1920, Height = 1200;
  float DotsPerInch = 280;
  // What notches and round corners leave free in LandscapeLeft, in pixels from the bottom left; empty for the
  // whole screen.
  Rect SafeArea;
  std::string SystemName = "Android";
  int SystemVersion = 33;
  // How the child holds it at the start.
  ScreenOrientation Orientation = ScreenOrientation::LandscapeLeft;
  // By the permission's name. Those that are not listed are granted.
  std::map<std::string, PermissionAnswer> Permissions;
  // The app that installed this one, such as "com.android.vending". A desktop has none.
  std::string Installer;
};

namespace Device {

// The one of the running world.
const DeviceProfile& GetProfile();
void SetProfile(const DeviceProfile& profile);
// Of the machine itself: its system with the processor's type, and its name in the network.
std::string GetModel();
std::string GetName();
// A short buzz. A desktop has no motor for it, so it is logged.
void Vibrate();
// Makes the screen wider or narrower than the profile's, to that width over height in landscape, as far as
// devices go; 0 gives the profile's own again.
void Reshape(float aspect);
// That has changed the screen.
inline Event<> OnReshape;

}  // namespace Device

// The device's screen. The window may be smaller; picture and touches are scaled.
namespace Screen {

int GetWidth();
int GetHeight();
float GetDotsPerInch();
Rect GetSafeArea();
// Which way round the picture is; never Automatic.
ScreenOrientation GetOrientation();
// Automatic lets the picture turn as the allowed rotations say; any other way round holds whatever they say.
void SetOrientation(ScreenOrientation orientation);
AllowedRotations GetAllowedRotations();
void SetAllowedRotations(AllowedRotations rotations);

}  // namespace Screen
}  // namespace Engine
