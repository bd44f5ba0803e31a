/*
 * Finds the settings template of an environment and a variant in two steps: the environment's
 * number picks a dictionary, and the variant picks the template in it. The multiplexer holding
 * those dictionaries is loaded once per world and then reused.
 */
#include "platform/PlatformSettingsMultiplexer.h"

#include "engine/core/PerWorld.h"
#include "engine/frame/World.h"
#include "platform/BuiltInComponent.h"

using namespace Engine;

namespace KippoPlatform {

void PlatformSettingsMultiplexer::Declare(ClassBuilder& c) {
  c.Field("Environments", &PlatformSettingsMultiplexer::m_Environments);
}

bool PlatformSettingsMultiplexer::IsQuitting() {
  const World* world = World::CurrentOrNull();
  // Having no world counts as quitting, so nothing is loaded then.
  return !world || world->HasQuit();
}

PlatformSettingsMultiplexer* PlatformSettingsMultiplexer::GetInstance() {
  static PerWorld<AssetHandle<PlatformSettingsMultiplexer>> s_Instance;
  // Quitting only prevents a first load; an instance loaded earlier is still returned.
  if (!*s_Instance && !IsQuitting())
    s_Instance = LoadBuiltInComponent<PlatformSettingsMultiplexer>("PlatformSettingsMultiplexer");
  return s_Instance->Get();
}

PlatformSettingsTemplate* PlatformSettingsMultiplexer::GetTemplate(Environment environment,
                                                                   const PlatformVariant* variant) const {
  // A negative number turns into a huge index here and fails the range check below.
  auto index = static_cast<size_t>(environment);
  return index < m_Environments.size() ? m_Environments[index].GetValue(variant) : nullptr;
}

void PlatformSettingsMultiplexer::SetTemplate(Environment environment, PlatformVariant* variant,
                                              PlatformSettingsTemplate* settings) {
  auto index = static_cast<size_t>(environment);
  // The list is not grown: with one entry, setting Staging (1) is ignored.
  if (index < m_Environments.size()) m_Environments[index].SetValue(variant, settings);
}

}  // namespace KippoPlatform

ENGINE_CLASS(KippoPlatform::PlatformSettingsMultiplexer)
