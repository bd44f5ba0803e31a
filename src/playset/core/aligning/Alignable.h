#pragma once

#include "engine/scene/Lookup.h"
#include "playset/core/aligning/AlignableAnchor.h"
#include "playset/core/motion/Moveable.h"

namespace KippoPlayset::Core {

// Moves its moveable so that one of its anchors lands on a point. Its anchors are those on its object and
// below at first use, but for those of other alignables, such as a piece that rides on it.
class Alignable final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Engine::Event<Alignable&, AlignableAnchor&, Engine::Vector2> OnWillAlign, OnDidAlign;

  Moveable* GetMoveable() const { return m_Moveable.Get(); }
  // The first anchor of exactly that class, or null.
  AlignableAnchor* GetAnchor(const Engine::ClassInfo* kind) const;
  template <class T>
  T* GetAnchor() const {
    return static_cast<T*>(GetAnchor(&Engine::ClassInfo::Of<T>()));
  }
  bool HasAnchor(const Engine::ClassInfo* kind) const { return GetAnchor(kind) != nullptr; }
  template <class T>
  bool HasAnchor() const {
    return GetAnchor<T>() != nullptr;
  }
  // Nothing happens without an anchor or a moveable.
  void AlignAnchorWithPoint(AlignableAnchor* anchor, Engine::Vector2 point);

 private:
  Engine::InParents<Moveable> m_Moveable{this};
  Engine::AllInChildren<AlignableAnchor> m_Anchors{this};
};

}  // namespace KippoPlayset::Core
