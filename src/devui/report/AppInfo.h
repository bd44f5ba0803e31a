#pragma once

#include <string>

#include "engine/core/Json.h"

namespace KippoDebug {

class ConsoleLog;

// The console's section of a bug report: the product, the time, the build, the device and the console's
// lines. The support service relies on the names and their order.
Engine::Json CreateAppInfo(const ConsoleLog& log);

// What it says of the device, for people to read.
std::string GetSystemInfoDump();

}  // namespace KippoDebug
