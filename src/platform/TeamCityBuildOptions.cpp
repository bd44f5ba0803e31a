/*
 * Binds the two texts to their field names. The class has no setters, so these fields are how the
 * values get in.
 */
#include "platform/TeamCityBuildOptions.h"

#include "engine/core/Fields.h"

namespace StandaloneProject {

void TeamCityBuildOptions::Declare(Engine::ClassBuilder& c) {
  c.Field("AppCenterName", &TeamCityBuildOptions::m_AppCenterName);
  c.Field("ProvisioningProfileName", &TeamCityBuildOptions::m_ProvisioningProfileName);
}

}  // namespace StandaloneProject

ENGINE_CLASS(StandaloneProject::TeamCityBuildOptions)
