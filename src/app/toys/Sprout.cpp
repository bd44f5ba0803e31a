/*
 * Drives size, angle and position from one age. OnEnable sets the age to 0, which the next
 * OnLateFrame takes as the sign of a new life: it plays the sound and draws a new size and pace
 * before the age moves on.
 */
#include "app/toys/Sprout.h"

#include "app/toys/Sounds.h"
#include "engine/core/Random.h"
#include "engine/frame/Clock.h"

using namespace Engine;

namespace KippoApp::Toys {

void Sprout::Declare(ClassBuilder& c) {
  c.Field("Sound", &Sprout::m_Sound);
  c.Field("Size", &Sprout::m_Size);
  c.Field("Rise", &Sprout::m_Rise);
  c.Field("Sway", &Sprout::m_Sway);
}

void Sprout::OnEnable() {
  m_Age = 0;
  // Keeps it unseen until the first late frame gives it a size.
  GetTransform().SetLocalScale({0, 0, 1});
}

void Sprout::OnLateFrame() {
  Transform& transform = GetTransform();
  if (m_Age == 0) {
    PlaySound(m_Sound.Get(), transform, GetPitchAt(transform.GetPosition()));
    m_OwnSize = Random::Range(0.9f, 1.1f);
    m_OwnPace = Random::Range(1.6f, 2.6f) * (Random::Value() < 0.5f ? -1 : 1);
  }
  m_Age += Time::GetFrameStep();
  const float size = m_Size.Evaluate(m_Age) * m_OwnSize, angle = m_Sway * std::sin(m_Age * m_OwnPace);
  // Up along the tilted stem: 10 degrees give about (-0.17, 0.98).
  const Vector2 up{-std::sin(angle * DegreesToRadians), std::cos(angle * DegreesToRadians)};
  const Vector2 step = up * (m_Rise.Evaluate(m_Age) * Time::GetFrameStep());
  transform.SetLocalScale({size, size, 1});
  transform.SetLocalAngle(angle);
  transform.SetLocalPosition(transform.GetLocalPosition() + Vector3(step));
}

}  // namespace KippoApp::Toys

ENGINE_CLASS(KippoApp::Toys::Sprout)
