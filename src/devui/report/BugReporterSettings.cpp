/*
 * Declares the host as a field under the name "Host".
 */
#include "devui/report/BugReporterSettings.h"

#include "engine/core/Fields.h"

void KippoDebug::BugReporterSettings::Declare(Engine::ClassBuilder& c) {
  c.Field("Host", &BugReporterSettings::Host);
}

ENGINE_CLASS(KippoDebug::BugReporterSettings)
