/*
 * Simulates flat particles and hands them to a mesh batch. OnLateFrame drives it: Advance moves,
 * feeds, removes and emits, then MeetColliders reports those inside colliders. Positions and
 * velocities are kept in the space that GetSpaceMatrix leads out of, so births pass through a
 * Nozzle on the way in, and collisions, bounds and drawing through the matrix on the way out.
 * Playing emits, Ending lets the last particles live out, and Idle follows with the Stopped event.
 * An emitter whose source is not itself emits nothing by time; the emitter on its parent object
 * feeds it.
 */
#include "engine/particles/ParticleEmitter.h"

#include <array>

#include "engine/core/Random.h"
#include "engine/drawing/Disc.h"
#include "engine/drawing/Paint.h"
#include "engine/drawing/batch/MeshBatch.h"
#include "engine/frame/Clock.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Transform.h"

namespace Engine {
namespace {

// So that a loop of next to no time cannot freeze the app.
constexpr float MinLoopDuration = 0.01f;
// Level of detail: up to this diameter in the scene, a round particle needs only few corners.
constexpr float MaxDotSize = 0.25f;

float Draw(Vector2 range) { return range.X == range.Y ? range.X : Random::Range(range.X, range.Y); }
// Gives 0 for an empty list too, so a caller must check before it uses the index on one.
size_t DrawIndex(size_t count) {
  return count > 1 ? static_cast<size_t>(Random::Range(0, static_cast<int>(count))) : 0;
}
Vector2 GetHeading(float degrees) {
  return {std::cos(degrees * DegreesToRadians), std::sin(degrees * DegreesToRadians)};
}
// Written as a negation so that an age or lifetime that is not a number counts as ended. A
// lifetime of 0 has ended at birth.
bool HasEnded(const Particle& particle) { return !(particle.Age < particle.Lifetime); }

// What the matrix does to x and y. It can be inverted also where an object is scaled flat in z.
Matrix4 Flatten(const Matrix4& matrix) {
  Matrix4 flat;
  for (int i : {0, 1, 4, 5, 12, 13}) flat.M[i] = matrix.M[i];
  return flat;
}

// The most that a curve comes to, from 0 to 1.
float FindPeak(const Curve& curve) {
  float peak = curve.GetKeys().empty() ? 1 : 0;
  for (const CurveKey& key : curve.GetKeys()) peak = std::max(peak, std::abs(key.Value));
  // Smooth ones may overshoot their keys.
  for (float time = 0; time < 1; time += 0.125f) peak = std::max(peak, std::abs(curve.Evaluate(time)));
  return peak;
}

}  // namespace

class ParticleEmitter::Nozzle {
 public:
  explicit Nozzle(const ParticleEmitter& emitter) : m_FromScene(emitter.GetSpaceMatrix().Inverse()) {
    // In its own space the axes stay as they are, since the object's turn and scale come in with
    // the matrix when it is drawn.
    if (emitter.m_Space == ParticleSpace::Own) return;
    // Without the object's scale: things that grow in from nothing play their particles at the start.
    auto findAxis = [&](Vector2 axis) {
      // An object turned by 90 degrees and scaled by 3 takes right to (0, 3) in the scene, which
      // becomes (0, 1) in unscaled scene space. One scaled to nothing gives no direction, and the
      // axis is kept.
      Vector3 inScene = emitter.GetTransform().VectorToScene(axis).XY();
      return inScene == Vector3() ? axis : m_FromScene.Vector(inScene).XY().Normalized();
    };
    m_Right = findAxis(m_Right);
    m_Up = findAxis(m_Up);
  }

  Vector2 FromScene(Vector2 point) const { return m_FromScene.Point(point).XY(); }
  Vector2 Turn(Vector2 vector) const { return m_Right * vector.X + m_Up * vector.Y; }

 private:
  Matrix4 m_FromScene;
  Vector2 m_Right{1, 0}, m_Up{0, 1};
};

void ParticleEmitter::Declare(ClassBuilder& c) {
  Renderer::Declare(c);
  c.Field("PlayOnEnable", &ParticleEmitter::m_PlayOnEnable);
  c.Field("Emission", &ParticleEmitter::m_Emission);
  c.Field("Birth", &ParticleEmitter::m_Birth);
  c.Field("Life", &ParticleEmitter::m_Life);
  c.Field("Space", &ParticleEmitter::m_Space);
  c.Field("Anchor", &ParticleEmitter::m_Anchor);
  c.Method("Play", &ParticleEmitter::Play);
  c.Method("Stop", &ParticleEmitter::Stop);
}

// ---- Playing ----

template <class Action>
void ParticleEmitter::ForAll(const Action& action) {
  // This emitter takes part even when it is switched off; those below only when they are enabled
  // and under an active child.
  action(*this);
  for (size_t i = 0; i < GetSceneObject().GetChildCount(); ++i) {
    const SceneObject& child = GetSceneObject().GetChild(i);
    if (!child.IsActiveSelf()) continue;
    child.VisitComponentsInChildren<ParticleEmitter>(false, [&](ParticleEmitter& below) {
      if (below.IsEnabled()) action(below);
      return false;
    });
  }
}

void ParticleEmitter::Start() {
  bool wasPaused = std::exchange(m_IsPaused, false);
  // A paused one goes on where it was, and one with time left is not disturbed. One whose time is
  // over starts again, even while its last particles still fly.
  if (m_State == State::Playing && (wasPaused || HasTimeLeft())) return;
  m_State = State::Playing;
  m_Time = m_Due = 0;
}

void ParticleEmitter::Play() {
  ForAll([](ParticleEmitter& emitter) { emitter.Start(); });
}

void ParticleEmitter::Pause() {
  ForAll([](ParticleEmitter& emitter) { emitter.m_IsPaused = true; });
}

void ParticleEmitter::Stop() {
  ForAll([](ParticleEmitter& emitter) {
    emitter.m_IsPaused = false;
    // Living particles stay. Advance emits no more by time, and OnLateFrame raises Stopped once
    // the last one has gone.
    if (emitter.m_State == State::Playing) emitter.m_State = State::Ending;
  });
}

void ParticleEmitter::Clear() {
  ForAll([](ParticleEmitter& emitter) { emitter.m_Particles.clear(); });
}

void ParticleEmitter::Restart(float seconds) {
  Stop();
  Clear();
  Play();
  constexpr float step = 1.0f / 60;
  // Runs ahead in small steps, as if frames had passed: 0.04 seconds are two steps of 1/60 and one
  // of about 0.0067. Colliders are not met and Stopped is not raised on the way.
  for (float left = std::min(seconds, 60.0f); left > 0; left -= step)
    ForAll([&](ParticleEmitter& emitter) { emitter.Advance(std::min(left, step)); });
}

bool ParticleEmitter::IsAlive() const {
  bool isAlive = false;
  const_cast<ParticleEmitter*>(this)->ForAll([&](const ParticleEmitter& emitter) {
    isAlive |= !emitter.m_Particles.empty() || (emitter.m_State == State::Playing && emitter.HasTimeLeft());
  });
  return isAlive;
}

bool ParticleEmitter::HasTimeLeft() const {
  // A fed emitter has no time of its own, so it goes idle whenever it is empty. That does not keep
  // its parent from feeding it.
  return m_Emission.Source == ParticleSource::Itself && (m_Emission.Loop || m_Time < m_Emission.Duration);
}

void ParticleEmitter::OnPresenceChanged(bool isPresent) {
  Renderer::OnPresenceChanged(isPresent);
  if (isPresent) {
    // Those below start too: they have no particles yet, and need no switch of their own.
    if (m_PlayOnEnable) Play();
    return;
  }
  m_Particles.clear();
  m_IsPaused = false;
  // Whoever waits for its end hears of it when it is switched on again.
  if (m_State == State::Playing) m_State = State::Ending;
}

void ParticleEmitter::OnLateFrame() {
  // Particles emitted by hand into an idle emitter still move and die, but bring no Stopped event.
  if (m_IsPaused || (m_State == State::Idle && m_Particles.empty())) return;
  Advance(Time::GetFrameStep());
  MeetColliders();
  if (m_State == State::Idle || !m_Particles.empty() || (m_State == State::Playing && HasTimeLeft())) return;
  // Set before the event, so that a listener may call Play and its new state is not overwritten.
  m_State = State::Idle;
  Stopped.Raise();
}

// ---- Space ----

void ParticleEmitter::SetSpace(ParticleSpace space, Transform* anchor) {
  // Particles already alive are not converted: their positions are read in the new space from now
  // on.
  m_Space = space;
  m_Anchor = anchor;
}

Matrix4 ParticleEmitter::GetSpaceMatrix() const {
  if (m_Space == ParticleSpace::Own) return Flatten(GetTransform().GetMatrix());
  return m_Space == ParticleSpace::Anchor && m_Anchor ? Flatten(m_Anchor->GetMatrix()) : Matrix4();
}

// ---- Simulation ----

void ParticleEmitter::Advance(float seconds) {
  // The order counts. Move ages the particles, so those that have just ended are still there for
  // FeedSubEmitters to burst from, and are erased only then. New ones come last and start at age
  // 0, moving first in the next step.
  Move(seconds);
  FeedSubEmitters(seconds);
  std::erase_if(m_Particles, HasEnded);
  if (m_State == State::Playing && HasTimeLeft()) EmitOnTime(seconds);
}

void ParticleEmitter::Move(float seconds) {
  // Down in the scene, brought into the particles' space. Normalizing keeps the scale of that
  // space out of the strength of gravity.
  Vector2 fall = GetSpaceMatrix().Inverse().Vector({0, -1}).XY().Normalized() * (m_Life.Gravity * seconds);
  // The exponential makes drag independent of the frame rate: with a drag of 1, half a second
  // keeps 0.607, in one step or in two.
  float kept = std::exp(-m_Life.Drag * seconds);
  for (Particle& particle : m_Particles) {
    particle.Velocity = (particle.Velocity + fall) * kept;
    particle.Position += particle.Velocity * seconds;
    particle.Angle += particle.Spin * seconds;
    particle.Age += seconds;
  }
}

void ParticleEmitter::FeedSubEmitters(float seconds) {
  if (m_Particles.empty()) return;
  for (size_t i = 0; i < GetSceneObject().GetChildCount(); ++i) {
    auto* sub = GetSceneObject().GetChild(i).GetComponent<ParticleEmitter>();
    if (!sub || sub->m_Emission.Source == ParticleSource::Itself || !sub->IsActiveAndEnabled()) continue;
    const ParticleEmission& emission = sub->m_Emission;
    const Nozzle nozzle(*sub);
    const Matrix4 toScene = GetSpaceMatrix();
    for (const Particle& particle : m_Particles) {
      int count = 0;
      // Counts the multiples of 1 / Rate passed in this step, with no remainder to store: at a
      // rate of 10, an age of 0.25 and a step of 0.1 it is 2 - 1 = 1. For the other source, an
      // ended particle sets off all bursts at once, whatever their times. Those killed in
      // MeetColliders are erased there and set off none.
      if (emission.Source == ParticleSource::Trails)
        count = static_cast<int>(std::floor(particle.Age * emission.Rate) -
                                 std::floor((particle.Age - seconds) * emission.Rate));
      else if (HasEnded(particle))
        for (const ParticleBurst& burst : emission.Bursts) count += burst.Count;
      if (count > 0) sub->Emit(nozzle, toScene.Point(particle.Position).XY(), count);
    }
  }
}

void ParticleEmitter::EmitOnTime(float seconds) {
  const float duration =
      m_Emission.Loop ? std::max(m_Emission.Duration, MinLoopDuration) : m_Emission.Duration;
  int count = 0;
  // A pass for each round of the loop that the step touches. With a duration of 1, a time of 0.9
  // and a step of 0.3, the first goes to 1 and leaves 0.2, the second goes from 0 to 0.2. The
  // range leaves out its end, so a burst on the border of two steps goes off once.
  while (seconds > 0 && HasTimeLeft()) {
    if (m_Time >= duration) m_Time = 0;
    float start = m_Time;
    m_Time = std::min(start + seconds, duration);
    for (const ParticleBurst& burst : m_Emission.Bursts)
      if (burst.Time >= start && burst.Time < m_Time) count += burst.Count;
    // Keeps the fraction for later frames: a rate of 10 at 60 frames a second adds 0.167, so about
    // every sixth frame emits one.
    m_Due += m_Emission.Rate * (m_Time - start);
    seconds = start + seconds - duration;
  }
  float whole = std::floor(m_Due);
  m_Due -= whole;
  Emit(count + static_cast<int>(whole));
}

void ParticleEmitter::Emit(int count) {
  if (count > 0) Emit(Nozzle(*this), GetTransform().GetPosition().XY(), count);
}

void ParticleEmitter::Emit(Vector2 scenePoint, Color color, float lifetime, float size) {
  const Nozzle nozzle(*this);
  size_t index = m_Particles.size();
  Emit(nozzle, scenePoint, 1);
  // Nothing was added: the emitter is switched off or full. Otherwise the angle, spin and picture
  // drawn at birth are kept.
  if (index == m_Particles.size()) return;
  Particle& particle = m_Particles[index];
  particle.Position = nozzle.FromScene(scenePoint);
  particle.Velocity = {};
  particle.Color = color;
  particle.Lifetime = lifetime;
  particle.Size = size;
}

void ParticleEmitter::Emit(const Nozzle& nozzle, Vector2 scenePoint, int count) {
  if (!IsActiveAndEnabled()) return;
  const ParticleBirth& birth = m_Birth;
  const Vector2 origin =
      m_Space == ParticleSpace::Own && scenePoint == GetTransform().GetPosition().XY()
          ? Vector2()  // also where the object has no size, and there is no way from the scene
          : nozzle.FromScene(scenePoint);
  for (; count > 0 && std::cmp_less(m_Particles.size(), m_Emission.MaxCount); --count) {
    Particle& particle = m_Particles.emplace_back();
    // Spread is the full angle: a direction of 90 with a spread of 30 gives 75 to 105 degrees. The
    // offset below uses the same heading, so particles start on the side to which they fly.
    Vector2 heading = GetHeading(birth.Direction + birth.Spread * Draw({-0.5f, 0.5f}));
    // The root spreads them evenly over the disc.
    Vector2 offset = heading * (birth.Radius * std::sqrt(Random::Value()));
    // The box is given by its full sides and follows the object, not the heading: 4 by 2 adds -2
    // to 2 and -1 to 1.
    offset += birth.Box * Vector2{Draw({-0.5f, 0.5f}), Draw({-0.5f, 0.5f})};
    particle.Position = origin + nozzle.Turn(offset);
    particle.Velocity = nozzle.Turn(heading) * Draw(birth.Speed);
    particle.Lifetime = Draw(birth.Lifetime);
    particle.Size = Draw(birth.Size);
    particle.Angle = Draw(birth.Angle);
    particle.Spin = Draw(birth.Spin);
    particle.Color =
        birth.Colors.empty() ? birth.Color : birth.Color * birth.Colors[DrawIndex(birth.Colors.size())];
    particle.Picture = static_cast<uint32_t>(DrawIndex(birth.Pictures.size()));
  }
}

void ParticleEmitter::SetCollider(size_t slot, Collider* collider) {
  if (slot >= m_Colliders.size()) m_Colliders.resize(slot + 1);
  m_Colliders[slot] = collider;
}

void ParticleEmitter::MeetColliders() {
  auto counts = [](const Ref<Collider>& collider) { return collider && collider->IsActiveAndEnabled(); };
  if (std::ranges::none_of(m_Colliders, counts)) return;
  const Matrix4 toScene = GetSpaceMatrix();
  m_Inside.clear();
  for (Particle& particle : m_Particles) {
    Vector2 point = toScene.Point(particle.Position).XY();
    if (std::ranges::none_of(m_Colliders,
                             [&](const auto& one) { return counts(one) && one->Contains(point); }))
      continue;
    // Copied before the lifetime is cleared, so listeners see the real one. A particle that
    // survives is reported again in each frame it spends inside.
    m_Inside.push_back(particle);
    if (m_Life.DiesInCollider) particle.Lifetime = 0;
  }
  if (m_Inside.empty()) return;
  std::erase_if(m_Particles, HasEnded);
  InsideCollider.Raise(m_Inside);
}

// ---- Drawing ----

const Mesh& ParticleEmitter::GetPicture(size_t index) const {
  const Mesh* picture = index < m_Birth.Pictures.size() ? m_Birth.Pictures[index].Get() : nullptr;
  return picture ? *picture : GetDisc();
}

Bounds ParticleEmitter::GetBounds() const {
  const Vector3 position = GetTransform().GetPosition();
  if (m_Particles.empty()) return {position, {}};
  Vector2 low = m_Particles[0].Position, high = low;
  float size = 0, reach = 0;
  for (const Particle& particle : m_Particles) {
    low = {std::min(low.X, particle.Position.X), std::min(low.Y, particle.Position.Y)};
    high = {std::max(high.X, particle.Position.X), std::max(high.Y, particle.Position.Y)};
    size = std::max(size, std::abs(particle.Size));
  }
  for (size_t i = 0; i < std::max<size_t>(m_Birth.Pictures.size(), 1); ++i) {
    const Bounds& picture = GetPicture(i).GetBounds();
    // The farthest that a corner can lie from the particle's position at any angle, so turning
    // needs no separate account. Extents of (1, 1) around a centre at 0 reach 1.41.
    reach = std::max(reach, picture.Center.Length() + picture.Extents.Length());
  }
  const Vector2 margin = Vector2(1, 1) * (size * reach * FindPeak(m_Life.Size));
  Bounds bounds = Bounds::FromMinMax(low - margin, high + margin).Transformed(GetSpaceMatrix());
  bounds.Center.Z = position.Z;
  return bounds;
}

void ParticleEmitter::AddTo(MeshBatch& batch) const {
  const Paint paint(*this);
  const Matrix4 toScene = GetSpaceMatrix();
  const Vector2 x = toScene.Vector({1, 0}).XY(), y = toScene.Vector({0, 1}).XY(),
                origin = toScene.Point({}).XY();
  auto turn = [&](Vector2 vector) { return x * vector.X + y * vector.Y; };
  const Mesh &disc = GetDisc(), &dot = GetDot();
  // Brings the limit into the particles' space: where that is scaled by 2, it falls to 0.125. The
  // longer axis decides, so a stretched particle is not simplified too soon.
  const float dotSize = MaxDotSize / std::max(x.Length(), y.Length());
  const float z = GetTransform().GetPosition().Z;
  // A few at a time, on the stack.
  std::array<MeshBatch::Instance, 128> instances;
  size_t count = 0;
  for (const Particle& particle : m_Particles) {
    // Those born with no lifetime are still in the list until the next step, and would divide by
    // zero below.
    if (HasEnded(particle)) continue;
    float way = particle.Age / particle.Lifetime;
    float size = particle.Size * (m_Life.Size.GetKeys().empty() ? 1 : m_Life.Size.Evaluate(way));
    const Mesh* shape = m_Birth.Pictures.empty() ? &disc : &GetPicture(particle.Picture);
    Vector2 up{0, 1};
    if (shape == &disc) {
      if (std::abs(size) <= dotSize) shape = &dot;
    } else {
      // Angle 0 is upright, hence the 90 degrees: the heading is then (0, 1), and right, which is
      // (up.Y, -up.X), is (1, 0). A particle at rest has no forward and uses its angle.
      up = m_Life.FacesForward && particle.Velocity != Vector2() ? particle.Velocity.Normalized()
                                                                 : GetHeading(particle.Angle + 90);
    }
    instances[count++] = {shape, turn(Vector2(up.Y, -up.X) * size), turn(up * size),
                          origin + turn(particle.Position),
                          Color(particle.Color) * m_Life.Color.Evaluate(way)};
    // A full array is handed on and filled again from the front, so the batch must be done with
    // the instances when AddInstances returns.
    if (count == instances.size())
      batch.AddInstances(std::span(instances).first(std::exchange(count, 0)), z, paint);
  }
  batch.AddInstances(std::span(instances).first(count), z, paint);
}

}  // namespace Engine

ENGINE_CLASS(Engine::ParticleEmitter)
