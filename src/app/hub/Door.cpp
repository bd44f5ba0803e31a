/*
 * Asks the hub to enter the playset as a touch comes down; only if that succeeds do the sound and
 * the cheer play.
 */
#include "app/hub/Door.h"

#include "app/toys/Sounds.h"
#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoApp {

void Door::Declare(ClassBuilder& c) {
  c.Field("Playset", &Door::m_Playset);
  c.Field("Sound", &Door::m_Sound);
  c.Field("Cheer", &Door::m_Cheer);
}

void Door::OnTouchDown(KippoTouch::TouchArea& touchArea, KippoTouch::Touch& touch) {
  // While the hub is still being uncovered, it only wobbles.
  if (!m_Hub->Enter(m_Playset.Get(), touchArea, touch)) return m_Hub->Bounce(GetSceneObject());
  // The sound must play on while the hub gives way to the playset.
  if (const auto player = Toys::PlaySound(m_Sound.Get(), GetTransform()))
    player->GetSource().SetOutlivesScene(true);
  m_Cheer->Play(0);
}

}  // namespace KippoApp

ENGINE_CLASS(KippoApp::Door)
