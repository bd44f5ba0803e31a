/*
 * Stores the templates of one environment as two parallel lists, where a key and its value share
 * an index. Reading and writing both go through IndexOf, and both allow for lists of unequal
 * length.
 */
#include "platform/PlatformSettingsTemplate.h"

#include <algorithm>

using namespace Engine;

namespace KippoPlatform {

void PlatformSettingsTemplate::Declare(ClassBuilder& c) {
  c.Field("Platform", &PlatformSettingsTemplate::m_Platform);
}

void PlatformSettingsTemplateDictionary::Declare(ClassBuilder& c) {
  c.Field("Keys", &PlatformSettingsTemplateDictionary::m_Keys);
  c.Field("Values", &PlatformSettingsTemplateDictionary::m_Values);
}

size_t PlatformSettingsTemplateDictionary::IndexOf(const PlatformVariant* variant) const {
  // Variants are compared by address, not by name. Both callers rule out a null variant
  // themselves, since an empty key could match it.
  return static_cast<size_t>(std::ranges::find(m_Keys, variant, &AssetHandle<PlatformVariant>::Get) -
                             m_Keys.begin());
}

PlatformSettingsTemplate* PlatformSettingsTemplateDictionary::GetValue(const PlatformVariant* variant) const {
  size_t index = IndexOf(variant);
  // The shorter list sets the limit: with 3 keys and 2 values, the third variant gives null.
  return variant && index < std::min(m_Keys.size(), m_Values.size()) ? m_Values[index].Get() : nullptr;
}

void PlatformSettingsTemplateDictionary::SetValue(PlatformVariant* variant,
                                                  PlatformSettingsTemplate* settings) {
  if (!variant) return;
  size_t index = IndexOf(variant);
  // The index of an unlisted variant is the old number of keys, which is where push_back puts it.
  if (index == m_Keys.size()) m_Keys.push_back(variant);
  // A file may list more of one than of the other.
  m_Values.resize(m_Keys.size());
  m_Values[index] = settings;
}

}  // namespace KippoPlatform

ENGINE_CLASS(KippoPlatform::PlatformSettingsTemplate)
