/*
 * Lines a curve with entry sockets and carries what is put into them down it. OnStart places the
 * entries, and each reports an attached piece to Slide, which starts a Ride for it. The ride makes
 * a carrier at the entry's point on the curve, takes the piece over a frame later and moves along
 * until the end or until its seat is empty; Throw then hands the piece on with the carrier's
 * velocity. Slide and Ride share m_Waiting, which keeps a piece from getting a second carrier
 * before the first has come.
 */
#include "playset/scene/sliding/SocketSlide.h"

#include "engine/core/Fields.h"
#include "engine/core/Random.h"
#include "engine/frame/Clock.h"
#include "playset/characters/bezier/BezierAnchor.h"
#include "playset/core/audio/AudioUtil.h"
#include "playset/core/detaching/DetacherUtil.h"
#include "playset/core/proximity/SocketProximityPoint.h"

using namespace Engine;

namespace KippoPlayset::Sockets {

void SocketSlide::Declare(ClassBuilder& c) {
  c.Field("Acceleration", &SocketSlide::m_Acceleration);
  c.Field("LeftSlideSocket", &SocketSlide::m_LeftSlideSocket);
  c.Field("FinishXVelocity", &SocketSlide::m_FinishXVelocity);
  c.Field("FinishYVelocity", &SocketSlide::m_FinishYVelocity);
  c.Field("RandomVelocityMultiplier", &SocketSlide::m_RandomVelocityMultiplier);
  c.Field("SlidePath", &SocketSlide::m_SlidePath);
  c.Field("SocketPathLength", &SocketSlide::m_SocketPathLength);
  c.Field("Density", &SocketSlide::m_Density);
  c.Field("SlideEnterSound", &SocketSlide::m_SlideEnterSound);
  c.Field("SlideExitSound", &SocketSlide::m_SlideExitSound);
  c.Field("SlideSocketTemplate", &SocketSlide::m_SlideSocketTemplate);
  c.Field("MovingSocketTemplate", &SocketSlide::m_MovingSocketTemplate);
}

void SocketSlide::OnStart() {
  float end = std::min(1.0f, m_SocketPathLength);
  if (end > 0) AddBezierSocket(0);
  // With a length of 0.5 and a density of 10, k stops below 5 and the entries lie at 0, 0.1, 0.2,
  // 0.3 and 0.4. A density of 0 leaves just the one at 0.
  for (float k = 1; k < end * m_Density; ++k) AddBezierSocket(k / m_Density);
}

SceneObject& SocketSlide::AddCopy(const SceneObject& original, std::string name, float progress) {
  SceneObject& copy = Clone(original, &GetSceneObject());
  copy.SetName(std::move(name));
  Require<Core::Moveable, SearchIn::Children>(copy).SetLocalPosition(m_SlidePath->PointAt(progress).XY());
  copy.SetActive(true);
  m_Layer->Add(Require<KippoUtils::Depth::Layer, SearchIn::Children>(copy));
  return copy;
}

void SocketSlide::AddBezierSocket(float progress) {
  SceneObject& entry = AddCopy(*m_SlideSocketTemplate, "SlideSocket", progress);
  auto& anchor = Require<Rigs::BezierAnchor, SearchIn::Children>(entry);
  // It listens to the dock that it has when it is enabled.
  anchor.SetEnabled(false);
  anchor.SetCurveProgress(progress);
  anchor.SetDock(m_Dock.Get());
  anchor.SetEnabled(true);
  anchor.ApplyAnchor();
  Require<Socket, SearchIn::Children>(entry).OnDidAttach.Add<&SocketSlide::Slide>(*this);
}

void SocketSlide::Slide(Socket& entry, ISocketable& piece) {
  Socketable* socketable = piece.GetSocketable();
  // A ride that stopped before it removed its own entry would otherwise bar its piece for good.
  std::erase_if(m_Waiting, [](const auto& ride) { return !ride.second.IsRunning(); });
  if (std::ranges::count(m_Waiting, socketable, [](const auto& ride) { return ride.first.Get(); }))
    return Log::Warning(this, "Socketable {0} is already sliding!", socketable->GetName());
  // Ride waits twice for the next frame before it removes this entry, so the entry is in the list
  // by then even if the task starts at once.
  m_Waiting.emplace_back(socketable, StartTask(Ride(&entry, &piece)));
}

FrameTask SocketSlide::Ride(Ref<Socket> entry, Ref<ISocketable> piece) {
  Audio::AudioUtil::PlayAudio(m_SlideEnterSound.Get());
  co_await NextFrame();
  float progress = Require<Rigs::BezierAnchor, SearchIn::Parents>(*entry).GetCurveProgress();
  Ref<SceneObject> carrier = &AddCopy(*m_MovingSocketTemplate, "Moving Socket", progress);
  Ref<Socket> seat = &Require<Socket, SearchIn::Children>(*carrier);
  Ref<Core::Moveable> moveable = &Require<Core::Moveable, SearchIn::Children>(*carrier);
  if (auto* point = carrier->GetComponentInChildren<SocketProximityPoint>()) point->SetEnabled(false);
  co_await NextFrame();

  // Unless somebody has taken it away meanwhile. Another entry is as good.
  if (Socket* holder = SocketableUtil::GetHolder(piece.Get());
      holder && holder->GetSceneObject().IsBelow(GetSceneObject()))
    seat->Attach(piece.Get());
  // From here on the piece may start another ride. If the carrier did not get it, the seat is
  // empty, the loop is skipped and the carrier just goes away.
  std::erase_if(m_Waiting,
                [&](const auto& ride) { return ride.first == Ask<&ISocketable::GetSocketable>(piece); });
  for (float speed = 0; progress < 1 && !seat->IsEmpty();) {
    float seconds = Engine::Time::GetFrameStep(), steepness = GetSteepness(progress);
    // The place moves by the speed of the frame before, so the first pass stands still. With an
    // acceleration of 1.5, a steepness of 1 and frames of 0.02 s, the first pass ends with a speed
    // of 0.03, and the second adds 0.0006.
    progress += seconds * speed;
    speed += steepness * m_Acceleration * seconds;
    // The step is measured from where the carrier really is, so errors do not add up. Going by
    // velocity instead of setting the position also leaves Throw something to pass on.
    moveable->SetLocalVelocity(m_SlidePath->PointAt(progress).XY() - moveable->GetLocalPosition());
    moveable->ApplyVelocity();
    co_await NextFrame();
  }
  if (ISocketable* rider = seat->GetFirstContent()) Throw(*rider, moveable->GetVelocity());
  Destroy(carrier.Get());
}

float SocketSlide::GetSteepness(float progress) const {
  constexpr float MinSteepness = 0.1f, MaxSteepness = 1.5f;
  Vector2 tangent = m_SlidePath->TangentAt(progress).XY();
  // A tangent of (2, 1) gives 0.5. The sign is dropped, so a rise speeds the ride up just as a
  // fall does, and the lower bound keeps it moving on the flat. A vertical tangent gives infinity,
  // which is cut to 1.5; a zero one is sorted out first, as 0 / 0 is no number that clamp could
  // mend.
  return tangent.IsNearZero() ? MinSteepness
                              : std::clamp(std::abs(tangent.Y / tangent.X), MinSteepness, MaxSteepness);
}

void SocketSlide::Throw(ISocketable& piece, Vector2 velocity) {
  Audio::AudioUtil::PlayAudio(m_SlideExitSound.Get());
  if (m_LeftSlideSocket)
    m_LeftSlideSocket->Attach(&piece);
  else
    DetacherUtil::Detach(SocketableUtil::GetHolder(piece), &piece);
  // One factor for both axes: with a multiplier of 0.2 it lies between 1 and 1.2, and chance
  // changes the speed but not the direction.
  float luck = 1 + Random::Range(0.0f, m_RandomVelocityMultiplier);
  piece.GetMoveable()->SetVelocity(velocity * Vector2(m_FinishXVelocity, m_FinishYVelocity) * luck);
}

}  // namespace KippoPlayset::Sockets

ENGINE_CLASS(KippoPlayset::Sockets::SocketSlide)
