/*
 * Loads the manager once per world and reads the active variant from it. That variant is the
 * default argument of the settings lookups, so it decides which template they search.
 */
#include "platform/PlatformVariantManager.h"

#include "engine/core/PerWorld.h"
#include "platform/BuiltInComponent.h"

using namespace Engine;

namespace KippoPlatform {

void PlatformVariantManager::Declare(ClassBuilder& c) {
  c.Field("ActivePlatformVariant", &PlatformVariantManager::m_ActivePlatformVariant);
  c.Field("AllPlatformVariants", &PlatformVariantManager::m_AllPlatformVariants);
}

PlatformVariantManager* PlatformVariantUtil::GetTemplateInstance() {
  static PerWorld<AssetHandle<PlatformVariantManager>> s_Manager;
  // A load that yields nothing leaves the handle empty, so the next call tries again.
  if (!*s_Manager) s_Manager = LoadBuiltInComponent<PlatformVariantManager>("PlatformVariantManager");
  return s_Manager->Get();
}

PlatformVariant* PlatformVariantUtil::GetActivePlatformVariant() {
  const PlatformVariantManager* manager = GetTemplateInstance();
  return manager ? manager->GetActivePlatformVariant() : nullptr;
}

}  // namespace KippoPlatform

ENGINE_CLASS(KippoPlatform::PlatformVariantManager)
