#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Lookup.h"
#include "layout/Align.h"
#include "touch/ISingleTouchObserver.h"

namespace KippoBiz {

class Content;

// What a Content slides in. It swallows the touches that begin on it, and answers only a tap: a child who
// wipes over it, or rests a hand there, opens nothing.
class Button final : public Engine::Component, public virtual KippoTouch::ISingleTouchObserver {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Engine::Event<> OnTap;

  // In the scene, with the padding of its Align.
  Engine::Bounds GetBounds() const { return m_Align->GetBounds(); }
  bool HitTest(const KippoTouch::Touch& touch) const;

  void OnEnable() override;
  bool OnTouchBegan(KippoTouch::Touch& touch) override { return HitTest(touch); }
  void OnTouchMoved(KippoTouch::Touch&) override {}
  void OnTouchEnded(KippoTouch::Touch& touch) override;
  void OnTouchCancelled(KippoTouch::Touch&) override {}

 private:
  int m_Priority = 100;
  Engine::OnSelf<KippoLayout::Align> m_Align{this};
  Engine::InParents<Content> m_Content{this};
};

}  // namespace KippoBiz
