/*
 * Plays particle emitters in a small world and checks how many particles live, where they are and
 * which notices come. Add builds an emitter from JSON fields, Run lets time pass in frames, and
 * FindFirst with IsAt compares the first particle's place in the scene. The expected numbers
 * follow from rates, speeds and lifetimes, partly from the emitter's defaults, so changed defaults
 * can shift them.
 */
#include "engine/particles/ParticleEmitter.h"

#include <gmock/gmock.h>

#include "engine/core/Random.h"
#include "engine/frame/World.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Transform.h"
#include "tests/engine/SetFields.h"

using namespace Engine;

namespace {

MATCHER_P2(IsAt, x, y, "") {
  *result_listener << arg.X << ", " << arg.Y;
  return Vector2::Distance(arg, Vector2(x, y)) < 0.02f;
}

struct ParticleEmitterTest : testing::Test {
  World world;

  static ParticleEmitter& Add(std::string_view fields, SceneObject* parent = nullptr) {
    auto& emitter = SceneObject::Create("Emitter", parent).AddComponent<ParticleEmitter>();
    Testing::SetFields(emitter, Json::Parse(fields));
    return emitter;
  }
  // In frames whose length is exact as a float.
  void Run(float seconds) {
    // A part of a frame is dropped: 0.25 seconds are 16 frames, and Frame is one.
    for (int i = 0; i < static_cast<int>(seconds * 64); ++i) world.RunFrame(Frame);
  }
  static Vector2 FindFirst(ParticleEmitter& emitter) {
    // Without particles the answer is NAN, which IsAt rejects because NAN < 0.02 is false.
    return emitter.GetCount() ? emitter.ToScene(emitter.GetParticles()[0].Position) : Vector2(NAN, NAN);
  }
  static constexpr float Frame = 1.0f / 64;
};

TEST_F(ParticleEmitterTest, EmitsByRateAndBurstsForItsDuration) {
  struct Case {
    std::string Emission;
    size_t Count;
  };
  // The lifetime of 9 outlasts the 2 seconds, so the count is all that was emitted. A loop of 0.75
  // starts at 0, 0.75 and 1.5, which gives 3 bursts of 3.
  for (const Case& c :
       {Case{R"("Rate": 16, "Duration": 0.5)", 8}, Case{R"("Rate": 16, "Duration": 0.5, "Loop": true)", 32},
        Case{R"("Rate": 1000, "MaxCount": 7)", 7},
        Case{R"("Bursts": [{"Count": 3}, {"Time": 0.5, "Count": 4}, {"Time": 1.5, "Count": 9}])", 7},
        Case{R"("Bursts": [{"Count": 3}], "Duration": 0.75, "Loop": true)", 9},
        Case{R"("Bursts": [{"Count": 3}], "Duration": 0)", 0},
        Case{R"("Bursts": [{"Count": 1}], "Duration": 0, "Loop": true, "MaxCount": 50)", 50}}) {
    ParticleEmitter& emitter = Add(R"({"Birth": {"Lifetime": 9}, "Emission": {)" + c.Emission + "}}");
    emitter.Play();
    Run(2);
    EXPECT_EQ(emitter.GetCount(), c.Count) << c.Emission;
  }
}

TEST_F(ParticleEmitterTest, AStoppedOneFinishesItsParticlesAndThenSaysSoOnce) {
  const char* fields = R"({"Emission": {"Rate": 16, "Loop": true}})";
  ParticleEmitter &emitter = Add(fields), &below = Add(fields, &emitter.GetSceneObject());
  below.GetBirth().Lifetime = {2, 2};
  int notices = 0;
  emitter.Stopped.Add([&] { ++notices; });
  emitter.Play();
  Run(0.25f);
  emitter.GetSceneObject().SetParent(&SceneObject::Create("Elsewhere"));
  emitter.Play();
  Run(0.25f);
  EXPECT_EQ(emitter.GetTime(), 0.5f) << "neither a new parent nor a second Play starts it anew";

  // The pause reaches the emitter below as well: after 3 seconds its particles, which live 2, are
  // still there.
  emitter.Pause();
  Run(3);
  EXPECT_EQ(below.GetCount(), 8u);
  EXPECT_FALSE(emitter.IsPlaying());
  emitter.Stop();
  Run(0.25f);
  EXPECT_EQ(emitter.GetCount(), 8u);
  EXPECT_EQ(notices, 0);
  Run(1);
  EXPECT_EQ(notices, 1);
  EXPECT_TRUE(emitter.IsAlive()) << "those below live longer";
  Run(1);
  EXPECT_FALSE(emitter.IsAlive());
  EXPECT_EQ(notices, 1);

  emitter.Play();
  Run(0.25f);
  // The particles are at most a quarter of a second old, so it is the switching off that ends
  // them, and the notice must have come one frame later.
  emitter.GetSceneObject().SetActive(false);
  emitter.GetSceneObject().SetActive(true);
  Run(Frame);
  EXPECT_FALSE(emitter.IsAlive());
  EXPECT_EQ(notices, 2) << "or nobody would tidy it away";
}

TEST_F(ParticleEmitterTest, OneFromAPoolEmitsWhereItIsPlacedAfterwards) {
  SceneObject& pool = SceneObject::Create("Pool");
  pool.SetActive(false);
  ParticleEmitter& emitter = Add(R"({"PlayOnEnable": true, "Emission": {"Bursts": [{"Count": 2}]}})", &pool);
  // Leaving the inactive parent enables the emitter, which begins to play. Its burst has to wait
  // for the next frame, or it would come before the position is set.
  emitter.GetSceneObject().SetParent(nullptr);
  emitter.GetTransform().SetPosition({5, 6, 7});
  Run(Frame);
  EXPECT_THAT(FindFirst(emitter), IsAt(5, 6));
  EXPECT_EQ(emitter.GetBounds().Center, Vector3(5, 6, 7));

  emitter.GetTransform().SetPosition({1, 2});
  // Restart runs the given time at once, so the burst can be seen without a frame. Play must then
  // carry on and not begin again.
  emitter.Restart(0.0001f);
  emitter.Play();
  EXPECT_THAT(FindFirst(emitter), IsAt(1, 2));
  Run(0.5f);
  EXPECT_EQ(emitter.GetCount(), 2u) << "the old ones are gone, and the burst came once";
}

TEST_F(ParticleEmitterTest, ParticlesMoveWithTheirSpaceAndFallDownTheScene) {
  struct Case {
    ParticleSpace Space;
    Vector2 End;
  };
  for (const Case& c : {Case{ParticleSpace::Scene, {1, -1}}, Case{ParticleSpace::Own, {11, -1}},
                        Case{ParticleSpace::Anchor, {1, 19}}}) {
    Transform& anchor = SceneObject::Create("Anchor").GetTransform();
    anchor.SetAngle(90);
    // With a depth of 0 the anchor's full transform has no inverse, yet positions must still
    // convert in the plane. Its quarter turn shows that gravity follows the scene and not the
    // anchor.
    anchor.SetLocalScale({1, 1, 0});
    ParticleEmitter& emitter =
        Add(R"({"Birth": {"Direction": 0, "Spread": 0, "Lifetime": 2}, "Life": {"Gravity": 2}})");
    emitter.SetSpace(c.Space, &anchor);
    emitter.GetTransform().SetPosition({2, 0});
    // Half a turn about y sends direction 0 to the left: x goes from 2 to 1 in a second at speed
    // 1, and gravity 2 lowers y by 2 * 1 / 2 = 1. Moving the emitter by 10 or the anchor by 20
    // afterwards carries along just the particles in that space.
    emitter.GetTransform().SetAngles({0, 180, 0});
    emitter.Emit(1);
    Run(1);
    emitter.GetTransform().SetPosition({12, 0});
    anchor.SetPosition({0, 20});
    EXPECT_THAT(FindFirst(emitter), IsAt(c.End.X, c.End.Y)) << static_cast<int>(c.Space);
    EXPECT_TRUE(emitter.GetBounds().Contains(c.End));
  }
}

TEST_F(ParticleEmitterTest, ARocketLeavesATrailAndBurstsAtItsEndOrTellsOfAColliderInItsWay) {
  ParticleEmitter& rocket = Add(R"({"Emission": {"Duration": 0.1, "Bursts": [{"Count": 1}]},
                                    "Birth": {"Spread": 0, "Speed": 4}, "Life": {"DiesInCollider": true}})");
  ParticleEmitter& trail =
      Add(R"({"Emission": {"Source": "Trails", "Rate": 8}, "Birth": {"Speed": 0, "Lifetime": 9}})",
          &rocket.GetSceneObject());
  ParticleEmitter& burst =
      Add(R"({"Emission": {"Source": "Deaths", "Bursts": [{"Count": 30}]}, "Birth": {"Speed": 0}})",
          &rocket.GetSceneObject());
  rocket.Play();
  Run(0.5f);
  EXPECT_EQ(burst.GetCount(), 0u);
  Run(1);
  EXPECT_EQ(trail.GetCount(), 8u);
  EXPECT_THAT(FindFirst(trail), IsAt(0, 0.5f));
  EXPECT_EQ(burst.GetCount(), 30u);
  EXPECT_THAT(FindFirst(burst), IsAt(0, 4));

  auto& finger = SceneObject::Create("Finger").AddComponent<CircleCollider>();
  // The circle's radius is 0.5, so its lower edge is at 1.99. The rocket climbs 4 / 64 = 0.0625 a
  // frame and is first inside at y = 2. The depth of 30 must not matter.
  finger.GetTransform().SetPosition({0, 2.49f, 30});
  rocket.SetCollider(2, &finger);
  std::vector<Vector2> met;
  rocket.InsideCollider.Add([&](std::span<const Particle> inside) { met.push_back(inside[0].Position); });
  rocket.Restart();
  Run(1.5f);
  EXPECT_THAT(met, testing::ElementsAre(IsAt(0, 2)));
  EXPECT_EQ(burst.GetCount(), 0u);
}

TEST_F(ParticleEmitterTest, TheSameSeedGivesTheSameParticlesAlsoInACopy) {
  ParticleEmitter& original = Add(R"({"Emission": {"Rate": 20}, "Birth": {"Speed": [1, 5], "Radius": 1}})");
  original.GetBirth().Color = {1, 0, 0};
  ParticleEmitter& copy = Clone(original);
  for (ParticleEmitter* emitter : {&original, &copy}) {
    Random::SetSeed(7);
    emitter->Restart(0.5f);
  }
  EXPECT_EQ(FindFirst(copy), FindFirst(original));
  EXPECT_EQ(copy.GetParticles()[0].Color, Color32(255, 0, 0));
}

}  // namespace
