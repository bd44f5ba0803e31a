/*
 * Plays the part of a device for the running world: one state per world holds the profile, the
 * allowed rotations and the way round the picture is. A profile is read from a settings file and
 * checked before it replaces the old one. Its sizes and safe area are kept as in LandscapeLeft
 * throughout, and the Screen functions convert them for the present orientation at each call, so
 * turning the picture changes no stored size.
 */
#include "engine/device/Device.h"

#include <sys/utsname.h>

#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "engine/core/PerWorld.h"
#include "engine/device/Files.h"

namespace Engine {
namespace {

struct State {
  DeviceProfile Profile;
  // Before it was reshaped; 0 if it never was.
  int OwnWidth = 0;
  AllowedRotations Rotations;
  // Holds a real way round even in automatic mode, which has its own flag, so the size and safe
  // area can be worked out at any time.
  ScreenOrientation Orientation = ScreenOrientation::LandscapeLeft;
  bool IsAutomatic = false;

  bool IsAllowed(ScreenOrientation orientation) const {
    switch (orientation) {
      case ScreenOrientation::LandscapeLeft:
        return Rotations.LandscapeLeft;
      case ScreenOrientation::LandscapeRight:
        return Rotations.LandscapeRight;
      case ScreenOrientation::Portrait:
        return Rotations.Portrait;
      case ScreenOrientation::PortraitUpsideDown:
        return Rotations.PortraitUpsideDown;
      // This keeps the search in TurnToAllowed from choosing Automatic, which is in the same table
      // of names.
      case ScreenOrientation::Automatic:
        return false;
    }
    return false;
  }
  // Nobody turns a desktop: the picture stays as it is while that is allowed.
  void TurnToAllowed() {
    // Otherwise the first allowed one in the order of EnumNames wins: with both portraits allowed
    // and neither landscape, that is Portrait. When none is allowed, the picture stays as it is.
    if (!IsAutomatic || IsAllowed(Orientation)) return;
    for (const auto& [name, orientation] : EnumNames<ScreenOrientation>::Values)
      if (IsAllowed(orientation)) {
        Orientation = orientation;
        return;
      }
  }
  void SetOrientation(ScreenOrientation orientation) {
    IsAutomatic = orientation == ScreenOrientation::Automatic;
    if (!IsAutomatic) Orientation = orientation;
    TurnToAllowed();
  }
  bool IsPortrait() const {
    return Orientation == ScreenOrientation::Portrait || Orientation == ScreenOrientation::PortraitUpsideDown;
  }
};
PerWorld<State> s_State;

// Notes the first problem of a settings file. Such a file names no objects.
class SettingsReader final : public FieldReader {
 public:
  std::string Problem;

  void Fail(std::string_view problem) override {
    std::string path = GetFieldPath();
    // Later problems are dropped, so the answer stays a single line that starts with the field's
    // path, if it has one.
    if (Problem.empty()) Problem = (path.empty() ? "" : path + ": ") + std::string(problem);
  }
  Object* FindObject(std::string_view) override { return nullptr; }
  Object* FindAsset(std::string_view, const ClassInfo&) override { return nullptr; }
  int FindLayer(std::string_view) override { return -1; }
};

std::string FindProblem(const DeviceProfile& profile) {
  constexpr int most = 16384;
  if (profile.Width < 1 || profile.Height < 1 || profile.Width > most || profile.Height > most)
    return "Width and Height: numbers from 1 to " + std::to_string(most) + " expected";
  if (profile.Width < profile.Height)
    return "Width: it is the longer side, also when Orientation is Portrait";
  // Written as a negation so that NaN, which fails every comparison, is refused too.
  if (!(profile.DotsPerInch > 0)) return "DotsPerInch: a number above 0 expected";
  const Rect& area = profile.SafeArea;
  if (area == Rect()) return {};
  bool isInside = area.X >= 0 && area.Y >= 0 && area.Width > 0 && area.Height > 0 &&
                  area.Right() <= static_cast<float>(profile.Width) &&
                  area.Top() <= static_cast<float>(profile.Height);
  return isInside ? "" : "SafeArea: [x, y, width, height] within the screen expected";
}

}  // namespace

void DeviceProfile::Declare(ClassBuilder& c) {
  c.Field("Width", &DeviceProfile::Width);
  c.Field("Height", &DeviceProfile::Height);
  c.Field("DotsPerInch", &DeviceProfile::DotsPerInch);
  c.Field("SafeArea", &DeviceProfile::SafeArea);
  c.Field("SystemName", &DeviceProfile::SystemName);
  c.Field("SystemVersion", &DeviceProfile::SystemVersion);
  c.Field("Orientation", &DeviceProfile::Orientation);
  c.Field("Permissions", &DeviceProfile::Permissions);
  c.Field("Installer", &DeviceProfile::Installer);
}

std::string DeviceProfile::Load(const std::string& path) {
  std::string error;
  std::optional<std::string> text = Files::Read(path, &error);
  Json settings = text ? Json::Parse(*text, &error) : Json();
  // Reading goes into a copy that starts with the present values. Fields that the file leaves out
  // thus keep them, and a problem found halfway leaves this profile untouched.
  DeviceProfile profile = *this;
  if (error.empty()) {
    SettingsReader reader;
    FieldKind<DeviceProfile>::Read(settings, profile, reader);
    error = reader.Problem.empty() ? FindProblem(profile) : reader.Problem;
  }
  if (!error.empty()) return path + ": " + error;
  *this = std::move(profile);
  return {};
}

const DeviceProfile& Device::GetProfile() { return s_State->Profile; }
void Device::SetProfile(const DeviceProfile& profile) {
  s_State->Profile = profile;
  // The new profile brings its own width. A remembered one would make Reshape(0) go back to that
  // of the old profile.
  s_State->OwnWidth = 0;
  s_State->SetOrientation(profile.Orientation);
}
std::string Device::GetModel() {
  // Zeroed, so the texts are empty should uname fail.
  utsname machine{};
  uname(&machine);
  return Format("{0} {1} {2}", machine.sysname, machine.release, machine.machine);
}

std::string Device::GetName() {
  utsname machine{};
  uname(&machine);
  return machine.nodename;
}

void Device::Vibrate() { Log::Message(nullptr, "The device vibrates."); }

void Device::Reshape(float aspect) {
  DeviceProfile& profile = s_State->Profile;
  // Noted only at the first reshaping, as later on the profile's width is already a changed one.
  if (!s_State->OwnWidth) s_State->OwnWidth = profile.Width;
  // The height stays and the width follows: with a height of 1200, an aspect of 2 gives 2400 and
  // one of 3 is cut to 2.4, which gives 2880. The lower limit keeps the width the longer side.
  const float wanted = std::clamp(aspect, 1.25f, 2.4f) * static_cast<float>(profile.Height);
  const int width = aspect > 0 ? static_cast<int>(std::lround(wanted)) : s_State->OwnWidth;
  if (width == profile.Width) return;
  // The area grows or shrinks with the screen, so the margins at both sides stay as wide as they
  // were. A width of 0 stands for the whole screen and needs no change.
  if (profile.SafeArea.Width > 0) profile.SafeArea.Width += static_cast<float>(width - profile.Width);
  profile.Width = width;
  OnReshape.Raise();
}

namespace Screen {

int GetWidth() { return s_State->IsPortrait() ? s_State->Profile.Height : s_State->Profile.Width; }
int GetHeight() { return s_State->IsPortrait() ? s_State->Profile.Width : s_State->Profile.Height; }
float GetDotsPerInch() { return s_State->Profile.DotsPerInch; }

// Turns the area with the picture. On 1920 x 1200 with the area {100, 0, 1820, 1150}, 100 pixels
// are lost at the left and 50 at the top. LandscapeRight gives {0, 50, 1820, 1150}, Portrait {0,
// 0, 1150, 1820} with the 100 now at the top, and PortraitUpsideDown {50, 100, 1150, 1820}.
Rect GetSafeArea() {
  const DeviceProfile& profile = s_State->Profile;
  auto width = static_cast<float>(profile.Width), height = static_cast<float>(profile.Height);
  Rect area = profile.SafeArea;
  if (area == Rect()) area = {0, 0, width, height};
  // What is free at each side in LandscapeLeft.
  float right = width - area.Right(), top = height - area.Top();
  switch (s_State->Orientation) {
    case ScreenOrientation::LandscapeRight:
      return {right, top, area.Width, area.Height};
    case ScreenOrientation::Portrait:
      return {area.Y, right, area.Height, area.Width};
    case ScreenOrientation::PortraitUpsideDown:
      return {top, area.X, area.Height, area.Width};
    default:
      return area;
  }
}

ScreenOrientation GetOrientation() { return s_State->Orientation; }
void SetOrientation(ScreenOrientation orientation) { s_State->SetOrientation(orientation); }
AllowedRotations GetAllowedRotations() { return s_State->Rotations; }
void SetAllowedRotations(AllowedRotations rotations) {
  s_State->Rotations = rotations;
  // In automatic mode the present way round may just have been forbidden.
  s_State->TurnToAllowed();
}

}  // namespace Screen
}  // namespace Engine
