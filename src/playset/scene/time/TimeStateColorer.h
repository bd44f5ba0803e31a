#pragma once

#include "playset/scene/effects/MaterialColorer.h"
#include "playset/scene/time/TimeStateTransition.h"

namespace KippoPlayset::Time {

// Tints a picture at one time of day, TintTime, through a MaterialColorer: that of its own object, which is
// added if need be, unless the scene names one.
class TimeStateColorer final : public TimeStateBlend {
 public:
  static void Declare(Engine::ClassBuilder& c);

 private:
  void Show(float progress) override {
    m_MaterialColorer->SetColor(Engine::Color::Lerp({}, m_TintColor, progress));
  }

  Engine::OnSelfOrAdded<Effects::Color::MaterialColorer> m_MaterialColorer{this};
  Engine::Color m_TintColor;
};

}  // namespace KippoPlayset::Time
