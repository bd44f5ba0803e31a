/*
 * Lets one finger at a time drag an object. The touch that comes down first is kept in m_Touch,
 * OnFrame follows it, and its release or cancellation frees the piece for the next one. Other
 * touches are ignored on the way.
 */
#include "demo/playground/Piece.h"

#include "audio/AudioManager.h"
#include "engine/core/Log.h"
#include "engine/scene/Transform.h"
#include "touch/CameraUtils.h"
#include "touch/TouchArea.h"

using namespace Engine;
using namespace KippoTouch;

namespace Demo {

void Piece::Declare(ClassBuilder& c) {
  c.Field("Sound", &Piece::m_Sound);
  c.Field("Tapped", &Piece::m_Tapped);
}

Vector3 Piece::GetScenePosition(const Touch& touch) const {
  return CameraUtils::TouchToWorldPoint(touch, GetTransform());
}

void Piece::OnFrame() {
  if (m_Touch.IsDown()) {
    Vector3 position = GetScenePosition(*m_Touch) + m_Offset;
    // Only X and Y follow the finger. Z belongs to the layers, which order the pieces by it.
    GetTransform().SetPosition({position.X, position.Y, GetTransform().GetPosition().Z});
  }
}

void Piece::OnTouchDown(TouchArea&, Touch& touch) {
  if (m_Touch.IsDown()) return;
  Log::Message(this, "{0} is held", GetName());
  m_Touch = &touch;
  if (auto* manager = KippoAudio::AudioManager::GetInstance()) manager->Play(m_Sound.Get());
  // Without the offset, the middle of the piece would jump to the finger.
  m_Offset = GetTransform().GetPosition() - GetScenePosition(touch);
  // Adding it to its own parent again brings it to the front.
  if (KippoUtils::Depth::Layer* parent = m_Layer->GetParent()) parent->Add(*m_Layer);
}

void Piece::OnTouchUp(TouchArea&, Touch& touch) {
  // A second finger may be lifted while the first still holds the piece.
  if (m_Touch != &touch) return;
  m_Touch = nullptr;
  if (touch.IsTap()) {
    Log::Message(this, "{0} is tapped", GetName());
    m_Bounce->Trigger();
    m_Tapped.Invoke();
  } else {
    Vector3 position = GetTransform().GetPosition();
    Log::Message(this, "{0} is let go at {1:F1} {2:F1}", GetName(), position.X, position.Y);
  }
}

void Piece::OnTouchCancelled(TouchArea&, Touch& touch) {
  if (m_Touch == &touch) m_Touch = nullptr;
}

}  // namespace Demo

ENGINE_CLASS(Demo::Piece)
