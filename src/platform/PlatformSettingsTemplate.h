#pragma once

#include <vector>

#include "engine/assets/AssetHandle.h"
#include "engine/scene/Component.h"
#include "platform/PlatformVariant.h"

namespace KippoPlatform {

// Marks the top object of a template of settings. The settings are the components beside it.
class PlatformSettingsTemplate final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Platform GetPlatform() const { return m_Platform; }
  void SetPlatform(Platform platform) { m_Platform = platform; }

 private:
  Platform m_Platform = Platform::Unknown;
};

// The template of each variant, in two lists side by side.
class PlatformSettingsTemplateDictionary {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Null for a variant that is null or not listed.
  PlatformSettingsTemplate* GetValue(const PlatformVariant* variant) const;
  // Replaces or adds. Does nothing without a variant.
  void SetValue(PlatformVariant* variant, PlatformSettingsTemplate* settings);

 private:
  // The number of keys when it is not listed.
  size_t IndexOf(const PlatformVariant* variant) const;

  std::vector<Engine::AssetHandle<PlatformVariant>> m_Keys;
  std::vector<Engine::AssetHandle<PlatformSettingsTemplate>> m_Values;
};

}  // namespace KippoPlatform
