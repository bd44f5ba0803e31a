/*
 * Gathers what a bug report tells of the app and its device. CreateAppInfo joins the product, the
 * time, the build, the device and the log's lines into one JSON record, while GetSystemInfoDump
 * turns the device part alone into text. Both use CreateSystemInfo, so a field added there shows
 * up in the report and in the dump. Sources that may be absent, such as the product settings or
 * the build manifest, leave empty texts behind, so the names in the record stay the same.
 */
#include "devui/report/AppInfo.h"

#include "devui/BuildManifest.h"
#include "devui/log/ConsoleLog.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/drawing/GraphicsInfo.h"
#include "platform/PlatformUtil.h"
#include "platform/ProductInfo.h"
#include "utils/dates/DateTimeUtil.h"
#include "utils/storage/MD5Hash.h"

using namespace Engine;
using KippoUtils::DateTimeUtil;

namespace KippoDebug {
namespace {

// The product settings may be null. Their three fields then hold empty text, while the platform
// still comes from the device's profile.
Json CreateProductInfo() {
  const auto* product = KippoPlatform::PlatformUtil::GetSettings<KippoPlatform::ProductInfo>();
  return Json::Members{{"productName", product ? product->GetDisplayName() : ""},
                       {"platform", Device::GetProfile().SystemName},
                       {"bundleIdentifier", product ? product->GetIdentifier() : ""},
                       {"applicationVersion", product ? product->GetVersion() : ""}};
}

// Sets every known key to empty text first and then fills in what the manifest has. This fixes
// both the set of keys and their order: a manifest with "buildNumber" and an unlisted "note"
// changes the first and drops the second.
Json CreateCloudBuildManifest() {
  Json record;
  for (const char* key : {"projectId", "bundleId", "cloudBuildTargetName", "buildNumber", "buildStartTime",
                          "scmBranch", "scmCommitId", "engineVersion", "xcodeVersion"})
    record.Set(key, "");
  // Without a manifest the loop runs over an empty set of entries. The result of value_or is an
  // object of its own, which lives until the loop ends.
  for (const auto& [key, value] : BuildManifest::Load().value_or(BuildManifest::Entries()))
    if (record.Find(key)) record.Set(key, value);
  return record;
}

// Salted and hashed, since the machine's own identifier is not to leave it.
std::string GetDeviceIdentifier() {
  // Without this file the identifier is empty. The salt and the hash are both part of the
  // identifier: changing either gives each machine a new one, which no longer matches its earlier
  // reports.
  const std::optional<std::string> machine = Files::Read("/etc/machine-id");
  return machine ? KippoUtils::MD5Hash::Hash("BugReport" + *machine) : "";
}

// Only the names, the model, the identifier, the versions, the vendor and the target count are
// asked for at run time. The rest are constants, so a 0 for the memory size means that it was not
// measured, not that there is none.
Json CreateSystemInfo() {
  const DeviceProfile& device = Device::GetProfile();
  const GraphicsInfo graphics = GraphicsInfo::Get();
  // What the engine draws with is OpenGL ES 3.0 everywhere, and that tells nothing of a card's numbers.
  return Json::Members{{"deviceType", "Handheld"},
                       {"deviceName", Device::GetName()},
                       {"deviceModel", Device::GetModel()},
                       {"deviceUniqueIdentifier", GetDeviceIdentifier()},
                       {"operatingSystem", Format("{0} {1}", device.SystemName, device.SystemVersion)},
                       {"deviceSystemVersion", ""},
                       {"deviceGeneration", ""},
                       {"graphicsDeviceName", graphics.Name},
                       {"graphicsDeviceID", 0},
                       {"graphicsDeviceType", "OpenGL ES 3"},
                       {"graphicsDeviceVendor", graphics.Vendor},
                       {"graphicsDeviceVendorID", 0},
                       {"graphicsDeviceVersion", graphics.Version},
                       {"graphicsMemorySize", 0},
                       {"graphicsMultiThreaded", false},
                       {"graphicsShaderLevel", 30},
                       {"supportedRenderTargetCount", graphics.TargetCount},
                       {"supports2DArrayTextures", true},
                       {"supports3DTextures", true},
                       {"supportsAccelerometer", false},
                       {"supportsAudio", true},
                       {"supportsComputeShaders", false},
                       {"supportsGyroscope", false},
                       {"supportsImageEffects", true},
                       {"supportsInstancing", true},
                       {"supportsLocationService", false},
                       {"supportsMotionVectors", false},
                       {"supportsRawShadowDepthSampling", false},
                       {"supportsRenderToCubemap", true},
                       {"supportsSparseTextures", false},
                       {"supportsVibration", false}};
}

}  // namespace

Json CreateAppInfo(const ConsoleLog& log) {
  // Made as an array from the start, so that a log without lines still gives a list. The lines
  // keep the order of the log.
  Json lines = Json::MakeArray();
  for (const ConsoleMessage& line : log.GetConsoleMessages())
    lines.Append(
        Json::Members{{"message", line.Message}, {"logType", FieldKind<LogType>::Write(line.LogType)}});
  // The time is in UTC, so reports from different time zones can be compared.
  const auto now = DateTimeUtil::ToUtcDateTime(DateTimeUtil::UtcNowMillisecondsSinceEpoch());
  return Json::Members{{"productInfo", CreateProductInfo()},
                       {"dateTime", DateTimeUtil::ToString(now)},
                       {"cloudBuildManifest", CreateCloudBuildManifest()},
                       {"systemInfo", CreateSystemInfo()},
                       {"consoleMessages", std::move(lines)}};
}

// Writes each field as its name and a colon, with the value indented by a tab on the next line:
// the shader level gives "graphicsShaderLevel:" and below it 30. Texts are taken as they are,
// since their JSON form would add quotes and escapes.
std::string GetSystemInfoDump() {
  const Json info = CreateSystemInfo();
  std::string dump = "System Info:\n";
  for (const auto& [name, value] : info.GetMembers())
    dump += Format("\n{0}:\n\t{1}", name,
                   value.IsText()   ? value.AsText()
                   : value.IsBool() ? Format("{0}", value.AsBool())
                                    : value.ToText());
  return dump;
}

}  // namespace KippoDebug
