#pragma once

#include "engine/assets/Asset.h"
#include "engine/core/Fields.h"

namespace Engine {

// The class of the asset that a handle of a T holds: T itself, or Template for objects and components.
template <class T>
const ClassInfo& AssetClassOf() {
  if constexpr (std::is_base_of_v<Asset, T>)
    return ClassInfo::Of<T>();
  else
    return GetTemplateClass();
}

// Counts one use of an asset for as long as it lives.
class AssetUse {
 public:
  AssetUse() = default;
  explicit AssetUse(Asset* asset) : m_Asset(asset) { Count(1); }
  AssetUse(const AssetUse& other) : m_Asset(other.m_Asset) { Count(1); }
  AssetUse& operator=(const AssetUse& other) {
    AssetUse copy(other);
    std::swap(m_Asset, copy.m_Asset);
    return *this;
  }
  ~AssetUse() { Count(-1); }

 private:
  void Count(int change) {
    if (Asset* asset = m_Asset.Get()) asset->m_UseCount += change;
  }
  Ref<Asset> m_Asset;
};

// Holds an asset, or an object or component of a template, whose template it then keeps. It may also name an
// object of a scene, which it does not keep. Main thread only.
template <class T>
class AssetHandle {
 public:
  AssetHandle() = default;
  AssetHandle(std::nullptr_t) {}
  AssetHandle(T* target) : m_Target(target) {
    if (target) m_Use = AssetUse(static_cast<Object*>(target)->GetOwningAsset());
  }

  T* Get() const { return m_Target.Get(); }
  explicit operator bool() const { return Get() != nullptr; }
  T* operator->() const { return m_Target.operator->(); }
  T& operator*() const { return *m_Target; }
  operator Ref<T>() const { return m_Target; }
  friend bool operator==(const AssetHandle& a, const AssetHandle& b) { return a.Get() == b.Get(); }
  friend bool operator==(const AssetHandle& a, std::nullptr_t) { return !a; }

 private:
  Ref<T> m_Target;
  AssetUse m_Use;
};

// In files: the identifier of an asset, or the path of an object of the same file, which starts with "/" or
// ".".
template <class T>
struct FieldKind<AssetHandle<T>> {
  static void Read(const Json& json, AssetHandle<T>& value, FieldReader& reader) {
    value = nullptr;
    if (json.IsNull()) return;
    if (!json.IsText()) return reader.Fail("asset expected");
    const std::string& name = json.AsText();
    bool isPath = name.starts_with('/') || name.starts_with('.');
    Object* object = isPath ? reader.FindObject(name) : reader.FindAsset(name, AssetClassOf<T>());
    if (!object) return;
    T* part = FindPart<T>(object);
    if (!part) return reader.Fail("\"" + name + "\" is not of the expected type");
    value = part;
  }
  static void Copy(const AssetHandle<T>& from, AssetHandle<T>& to, const CopyContext& context) {
    Object* target = from.Get();
    Object* copy = target ? context.Counterpart(target) : nullptr;
    to = copy == target ? from : AssetHandle<T>(Cast<T>(copy));
  }
};

}  // namespace Engine
