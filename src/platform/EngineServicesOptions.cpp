/*
 * Finds the options of the current product and checks that project id and name are filled in.
 * Validate fetches them through GetCurrent, logs the first thing amiss and returns false, or logs
 * the project and returns true. IsValid makes the same two checks on one object, and reports
 * through its error text without logging.
 */
#include "platform/EngineServicesOptions.h"

#include "engine/core/Log.h"
#include "platform/PlatformUtil.h"
#include "platform/ProductInfo.h"

using namespace Engine;

namespace KippoPlatform {
namespace {

// Overwrites the error each time, so text from an earlier check does not linger. The words have no
// subject, since Validate puts them after "The project id" or "The project name".
bool IsFilledIn(std::string_view text, std::string& error) {
  error = text.empty() ? "cannot be null or empty" : "";
  return !text.empty();
}

}  // namespace

void EngineServicesOptions::Declare(ClassBuilder& c) {
  c.Field("ProjectId", &EngineServicesOptions::m_ProjectId);
  c.Field("ProjectName", &EngineServicesOptions::m_ProjectName);
}

// Null may mean that there is no product, or that the product has no options.
EngineServicesOptions* EngineServicesOptions::GetCurrent() {
  const auto* product = PlatformUtil::GetSettings<ProductInfo>();
  return product ? product->GetEngineServicesOptions() : nullptr;
}

bool EngineServicesOptions::IsValidProjectId(std::string_view id, std::string& error) {
  return IsFilledIn(id, error);
}

bool EngineServicesOptions::IsValidProjectName(std::string_view name, std::string& error) {
  return IsFilledIn(name, error);
}

// Stops at the id if that fails, so the error tells of the first failure only.
bool EngineServicesOptions::IsValid(std::string& error) const {
  return IsValidProjectId(m_ProjectId, error) && IsValidProjectName(m_ProjectName, error);
}

bool EngineServicesOptions::Validate() {
  const EngineServicesOptions* options = GetCurrent();
  std::string error;
  if (!options) {
    Log::Warning(nullptr, "[EngineServicesOptions] The product has no options.");
  } else if (!IsValidProjectId(options->m_ProjectId, error)) {
    Log::Warning(options, "[EngineServicesOptions] The project id {0}.", error);
  } else if (!IsValidProjectName(options->m_ProjectName, error)) {
    Log::Warning(options, "[EngineServicesOptions] The project name {0}.", error);
  } else {
    Log::Message(options, "[EngineServicesOptions] Project {0} ({1})", options->m_ProjectName,
                 options->m_ProjectId);
    return true;
  }
  return false;
}

}  // namespace KippoPlatform

ENGINE_CLASS(KippoPlatform::EngineServicesOptions)
