/*
 * Puts a bear from the animal templates into a scene and checks how it answers food, hats, sleep,
 * seats and sounds. Bear has to be set first, by BuildCast or by the test itself, because the
 * helpers reach the bear's components through it. Tests then act through messages, dragging
 * fingers or direct calls to a behaviour and let frames pass where the effect needs time. The
 * outcome is read from the name of the driver's current behaviour, from the scene's maps of look
 * targets and eaters, or from the number of playing sounds.
 */
#include "audio/AudioManager.h"
#include "engine/drawing/MeshRenderer.h"
#include "playset/characters/behaviours/RigBehaviourDriver.h"
#include "playset/characters/eating/EatingMouth.h"
#include "playset/characters/faces/AudioBehaviour.h"
#include "playset/characters/looking/LookTargetMap.h"
#include "playset/characters/reactions/TriggerRigReaction.h"
#include "playset/characters/rigs/MotionReactors.h"
#include "playset/core/audio/AudioUtil.h"
#include "playset/core/rotation/RotationSpring.h"
#include "playset/scene/rain/Raindrop.h"
#include "tests/playset/PieceFixture.h"

using namespace Engine;

namespace KippoPlayset::Rigs::Behaviours {

using Pieces::IPiece;

// The bear stands at x = 0, with its mouth at y = -2.28.
struct CharacterTest : KippoPlayset::Testing::PieceFixture {
  // Bear is null until this has run, and OfBear, State and Tell dereference it. `places` is
  // inserted into the scene's list of places, so several objects need commas between them.
  void BuildCast(const std::string& places = "") {
    BuildScene(places, "{Template: templates/cast/animals.yaml}, {Template: templates/cast/treats.yaml}");
    Bear = &Put(SocketAt("Floor"), {0, -4}, "Bear");
    RunFrames(30);
  }
  template <class T>
  T& OfBear() const {
    // Neither pointer is checked: T has to exist on the bear's object or below it.
    return *Bear->GetMoveable()->GetComponentInChildren<T>();
  }
  std::string State() const {
    // The driver hands out its behaviour as an interface, so it is cast to Component to get the
    // name that tests compare, such as "Idle" or "Eat".
    return std::string(As<Component>(OfBear<RigBehaviourDriver>().GetBehaviour())->GetName());
  }
  void Tell(RigBehaviourMessage&& message) { OfBear<RigBehaviourDriver>().DispatchMessage(message); }
  // Leaves the finger down, so the piece is still held on return and the caller decides when to
  // lift it. The piece starts on the floor at y = -4 and is pressed half a unit above its origin.
  // The 40 frames give it time to follow the finger, as it does not jump there.
  IPiece& Hold(int finger, std::string_view sku, float fromX, Vector2 position) {
    IPiece& piece = Put(SocketAt("Floor"), {fromX, -4}, sku);
    RunFrames();
    Down(finger, {fromX, -3.5f});
    Move(finger, position);
    RunFrames(40);
    return piece;
  }
  size_t CountTargets(float left, float right) const {
    return Get<Looking::LookTargetMap>().GetTargets({left, 0}, {right, 0}).size();
  }
  // The range lies at y = 0 and still finds the mouth at y = -2.28, so eaters are looked up by x
  // alone.
  size_t CountOpenMouths() const { return Get<Eating::EaterMap>().GetEaters({-9, 0}, {9, 0}).size(); }
  // A second call returns the manager that the first one made, so a test may call this wherever it
  // needs the manager.
  static KippoAudio::AudioManager& EnsureAudio() {
    auto* manager = KippoAudio::AudioManager::GetInstance();
    return manager ? *manager : SceneObject::Create("Audio").AddComponent<KippoAudio::AudioManager>();
  }
  // Counts playing players rather than existing ones, because a player outlives its sound and is
  // used again.
  static auto CountSounds() {
    return std::ranges::count_if(FindComponents<KippoAudio::AudioPlayer>(),
                                 [](auto* player) { return player->IsPlaying(); });
  }
  // Two behaviours, Voice1 and Voice2, that share the audio object at that path.
  static std::string Voices(const std::string& audio) {
    // Ends with the braces that close the behaviour, its Components and the object itself, so each
    // voice needs just its opening "{Name: ..." in front. The audio path starts from the voice,
    // which makes "../Hum" a sibling of it.
    std::string rest =
        ", Components: {KippoPlayset.Rigs.Behaviours.ProximityAudioBehaviour: {AudioSceneObject: " + audio +
        "}}}";
    return "{Name: Voice1" + rest + ", {Name: Voice2" + rest;
  }
  IRigBehaviour& BehaviourAt(const std::string& name) const {
    return Get<IRigBehaviour>("Pan/World/Places/" + name);
  }

  // Points to a piece that the manager handed out; the fixture does not delete it.
  IPiece* Bear = nullptr;
};

// Walks the bear through Eat, sleep, Giggle and Idle, and asks for a face reaction in between. The
// return value tells whether the reaction was accepted.
TEST_F(CharacterTest, OnlyIdlingAndSleepGiveWayToAFaceReaction) {
  BuildCast();
  auto& trigger = OfBear<Pieces::TriggerRigReaction>();
  Tell(TriggerEatReactionMessage(nullptr));
  EXPECT_FALSE(trigger.TriggerFaceReaction());
  // With false the message does not interrupt eating; with true, below, it does, and sleep then
  // gives way to the giggle.
  Tell(TriggerSleepMessage(false));
  EXPECT_EQ(State(), "Eat");

  Tell(TriggerSleepMessage(true));
  EXPECT_TRUE(trigger.TriggerFaceReaction());
  EXPECT_EQ(State(), "Giggle");
  // Ends the giggle at once, so the refusal that follows is due to the cool-down and not to a
  // giggle still under way.
  Tell(TimeoutMessage());
  EXPECT_FALSE(trigger.TriggerFaceReaction()) << "in the cool-down";
  RunFrames(30);
  EXPECT_TRUE(trigger.TriggerFaceReaction());
  // No message this time: the second giggle has to run out by itself within 70 frames.
  RunFrames(70);
  EXPECT_EQ(State(), "Idle");
}

TEST_F(CharacterTest, LooksAtAHatWithItsMouthShutAndStraightensAfterwards) {
  BuildCast();
  Hold(0, "PartyHat", 5, {2, 0});
  // The spring is searched upwards from the face, since it turns the head as a whole.
  auto& neck = *OfBear<Face>().GetComponentInParents<Core::RotationSpring>();
  EXPECT_EQ(State(), "Look");
  EXPECT_GT(neck.GetRestAngle(), 8);
  EXPECT_EQ(CountOpenMouths(), 0u);
  Up(0, {2, 0});
  RunFrames(90);
  EXPECT_EQ(State(), "Idle");
  // An exact comparison works because the rest angle is what the spring aims at, not the angle to
  // which the head has swung so far.
  EXPECT_EQ(neck.GetRestAngle(), 0);
}

TEST_F(CharacterTest, BlinksAwakeButNotInItsSleep) {
  BuildCast();
  const Transform& eyes = OfBear<Face>().GetSceneObject().FindChild("Eyes")->GetTransform();
  // Proves that the bear blinks at all; without it the loop below would also pass for eyes that
  // never move. It also stops in the middle of a blink, with the eyes below 0.3 of their height.
  RunUntil([&] { return eyes.GetLocalScale().Y < 0.3f; });
  Tell(TriggerSleepMessage(true));
  // The first check comes before another frame has run, so falling asleep must restore the full
  // height immediately, even from a half-finished blink.
  for (int i = 0; i < 300; ++i, RunFrames()) ASSERT_EQ(eyes.GetLocalScale().Y, 1);
}

TEST_F(CharacterTest, AnEyeCanBeGivenAShapeUntilTheNextExpression) {
  BuildCast();
  auto& eye = OfBear<Eye>();
  const auto& shape = *eye.GetComponentInChildren<MeshRenderer>();
  // Null is a permitted shape and leaves the renderer without a mesh. The giggle's expression must
  // then put one back.
  eye.SetShapeMesh(nullptr);
  EXPECT_EQ(shape.GetMesh(), nullptr);
  OfBear<Pieces::TriggerRigReaction>().TriggerFaceReaction();
  RunFrames(30);
  EXPECT_NE(shape.GetMesh(), nullptr);
}

TEST_F(CharacterTest, TurnsFromAHatToFoodThatComesNearer) {
  BuildCast();
  Hold(0, "PartyHat", 5, {2, 0});
  // The melon ends about 0.5 from the mouth, the hat about 3. A hat alone keeps the mouth shut, so
  // one open mouth means that the bear has turned to the melon.
  Hold(1, "Melon", -5, {-0.5f, -2.3f});
  EXPECT_EQ(CountOpenMouths(), 1u);
}

TEST_F(CharacterTest, TargetsAreFoundAfterTheyCrossAndForgottenWhenStashed) {
  BuildCast();
  IPiece& first = Hold(0, "Melon", 3, {3, 0});
  Hold(1, "Melon", 5, {5, 0});
  // The melons swap their order along x: the first goes from 3 to 6, the second from 5 to 2. The
  // lookups below therefore fail if the map still goes by the old order.
  Move(0, {6, 0});
  Move(1, {2, 0});
  RunFrames(30);
  EXPECT_EQ(CountTargets(1.5f, 2.5f), 1u);
  EXPECT_EQ(CountTargets(5.5f, 6.5f), 1u);
  Manager().StashPiece(&first);
  // The wide range also shows that the bear itself is not a target, as just the second melon is
  // left.
  EXPECT_EQ(CountTargets(-1000, 1000), 1u);
}

TEST_F(CharacterTest, AStashedCharacterEatsNothing) {
  BuildCast();
  IPiece& melon = Hold(0, "Melon", 5, {0.3f, -2.3f});
  EXPECT_EQ(CountOpenMouths(), 1u);
  // Stashed while its mouth is open for the melon. The mouth must be gone from the map at once,
  // with no frame in between, or the melon released there would still find an eater.
  Manager().StashPiece(Bear);
  EXPECT_EQ(CountOpenMouths(), 0u);
  Up(0, {0.3f, -2.3f});
  RunFrames(60);
  EXPECT_EQ(HolderOf(melon), &SocketAt("Floor"));
}

TEST_F(CharacterTest, WhatStandsOnFoodIsNotEatenWithIt) {
  BuildCast();
  IPiece& melon = Hold(0, "Melon", 5, {0.3f, -2.3f});
  // The hat goes onto the melon's own socket, so it hangs from a piece that is about to be eaten.
  // It has to remain an active piece when the melon is gone.
  IPiece& hat = Put(*melon.GetSocket(), PositionOf(melon), "PartyHat");
  Up(0, {0.3f, -2.3f});
  RunFrames(2);
  EXPECT_EQ(State(), "Eat");
  EXPECT_EQ(Manager().GetInventorySupply("Melon"), 3);
  EXPECT_TRUE(Manager().IsActivePiece(hat));
}

TEST_F(CharacterTest, ASplatEmitterThrowsTheColoursOfTheFood) {
  BuildCast("{Name: Press, Components: [KippoUtils.Depth.Layer, KippoPlayset.Spots.Splats.SplatEmitter]}");
  auto& melon = *As<Eating::IEdible>(Put(SocketAt("Floor"), {5, -4}, "Melon"));
  // Calls the emitter directly as an eater, so neither a finger nor the bear takes part. The drops
  // exist as soon as the call returns: twelve of them, four for each colour of the melon.
  Get<Eating::IEater>("Pan/World/Places/Press").Eat(melon);
  auto drops = FindComponents<Effects::Rain::Raindrop>();
  ASSERT_EQ(drops.size(), 12u);
  for (Color color : melon.GetEdibleColors())
    EXPECT_EQ(
        std::ranges::count_if(drops, [&](auto* drop) { return drop->GetColorer().GetColor() == color; }), 4);
  // The drops must also remove themselves; nothing in the test clears them away.
  RunFrames(60);
  EXPECT_TRUE(FindComponents<Effects::Rain::Raindrop>().empty());
}

TEST_F(CharacterTest, EachDueBiteDropsAPieceOfItsOwnUnlessTheEaterHasLeft) {
  // With Rarity 2 every second bite is due, beginning with the first: bites 1, 3 and 5 of the five
  // made here. The SKU list names the bear, whose mouth is passed as the eater.
  BuildCast(
      "{Name: Digestion, Components: {KippoPlayset.Pieces.PieceSKUList: {SKUList: [Bear]}, "
      "KippoPlayset.Pooping.PoopingEatObserver: {}, KippoPlayset.Pooping.PoopDriver: {PoopingPieceList: ., "
      "PoopSKU: Block, Rarity: 2, Delay: 0.5, Socket: //Pan/World/Floor, Dropper: //Pan/World/Air, "
      "Floorer: //Pan/World/Air}}}");
  auto& melon = *As<Eating::IEdible>(Put(SocketAt("Floor"), {5, -4}, "Melon"));
  auto bite = [&](int count) {
    while (count-- > 0)
      Get<Eating::IEatObserver>("Pan/World/Places/Digestion").OnDidEat(OfBear<Pieces::EatingMouth>(), melon);
  };
  bite(3);
  RunFrames(90);
  // Two blocks of the 20 are out. The floor then holds four pieces: the bear, the melon and the
  // two blocks.
  EXPECT_EQ(Manager().GetInventorySupply("Block"), 18);
  EXPECT_EQ(SocketAt("Floor").GetNestedChildCount(), 4);

  // Bite 5 takes its block from the inventory right away, before the Delay has passed, hence 17
  // without a frame in between. Dragging the bear off the floor during the delay must send that
  // block back, which makes 18 again.
  bite(2);
  EXPECT_EQ(Manager().GetInventorySupply("Block"), 17);
  Down(0, {0, -2});
  Move(0, {0, 2});
  RunFrames(60);
  EXPECT_EQ(Manager().GetInventorySupply("Block"), 18);
}

TEST_F(CharacterTest, AVoiceThatHasEndedDoesNotCutOffTheNextSoundOfItsPlayer) {
  BuildCast();
  EnsureAudio();
  auto& voice = OfBear<ProximityAudioBehaviour>();
  voice.Activate();
  auto players = FindComponents<KippoAudio::AudioPlayer>();
  ASSERT_EQ(players.size(), 1u);
  AssetHandle<AudioClip> clip = players[0]->GetSource().GetClip();
  // Long enough for the sound to end, which frees the player although the voice has not been
  // deactivated.
  RunFrames(120);
  KippoAudio::AudioPlayerRef next = EnsureAudio().Play(clip.Get());
  // The test depends on this reuse. With a different player, stopping the voice could not harm the
  // new sound and the last check would prove nothing.
  ASSERT_EQ(next.Get(), players[0]);
  voice.Deactivate();
  EXPECT_TRUE(next && next->IsPlaying());
}

TEST_F(CharacterTest, AVoiceWithASourceOfItsOwnSoundsEveryTime) {
  // PlayOnEnable is off, so a sound can come only from activating a voice. Three rounds show that
  // the source can be started again after it was stopped.
  BuildCast(Voices("../Hum") +
            ", {Name: Hum, Components: {Engine.AudioSource: {Clip: sounds/cast/bear-yum.sound, PlayOnEnable: "
            "false}}}");
  EnsureAudio();
  for (int i = 0; i < 3; ++i) {
    BehaviourAt("Voice1").Activate();
    RunFrames(5);
    EXPECT_EQ(CountSounds(), 1) << i;
    BehaviourAt("Voice1").Deactivate();
    EXPECT_EQ(CountSounds(), 0) << i;
  }
}

TEST_F(CharacterTest, AVoiceFromAnAudioSetStopsOnlyItsOwnPlay) {
  // With MaxChannels 1 both voices compete for one channel. Voice2 takes it over from Voice1, so
  // deactivating Voice1 afterwards must leave the sound alone.
  BuildCast(Voices("../Set/Hum") +
            ", {Name: Set, Components: [KippoAudio.AudioSet], Children: [{Name: Hum, Components: "
            "{KippoAudio.AudioSetElement: {AudioClip: sounds/cast/bear-yum.sound, MaxChannels: 1}}}]}");
  EnsureAudio();
  BehaviourAt("Voice1").Activate();
  BehaviourAt("Voice2").Activate();
  BehaviourAt("Voice1").Deactivate();
  EXPECT_EQ(CountSounds(), 1) << "taken over while it played";
  BehaviourAt("Voice2").Deactivate();
  EXPECT_EQ(CountSounds(), 0);

  // The same rule after a natural end: Voice1's sound runs out, something else plays the element,
  // and the late deactivation must not touch that newer play.
  BehaviourAt("Voice1").Activate();
  RunFrames(120);
  Audio::AudioUtil::PlayAudio(&At("Pan/World/Places/Set/Hum"));
  BehaviourAt("Voice1").Deactivate();
  EXPECT_EQ(CountSounds(), 1) << "played anew after it had ended";
}

TEST_F(CharacterTest, AnExpressionsVoiceLoopsOnceWhileItsStateLasts) {
  BuildCast(
      "{Name: Snore, Components: {KippoPlayset.Rigs.Behaviours.FaceAudioBehaviour: {}, "
      "KippoPlayset.Rigs.Face: {}, "
      "KippoPlayset.Rigs.Behaviours.FaceBehaviour: {Face: ., Expressions: "
      "[templates/demo/snoring-face.yaml]}}}");
  EnsureAudio();
  auto& voice = Get<FaceAudioBehaviour>("Pan/World/Places/Snore");
  voice.Activate();
  EXPECT_EQ(CountSounds(), 0) << "without an expression";
  // The sound belongs to the expression, so the face needs one before the voice can be heard.
  // Activating twice must not start a second sound, and 400 frames later the sound still plays
  // because it loops.
  Get<FaceBehaviour>("Pan/World/Places/Snore").Activate();
  voice.Activate();
  voice.Activate();
  RunFrames(400);
  EXPECT_EQ(CountSounds(), 1);
  // Disabling the component silences the loop without a call to Deactivate.
  voice.SetEnabled(false);
  EXPECT_EQ(CountSounds(), 0);
}

TEST_F(CharacterTest, AStateTogglesOnceAndPushesForItsDuration) {
  // CompoundBehaviour passes each call on to the toggle and the force, so both are driven through
  // one behaviour. Magnitude rises from 0 to 0.1 over the Duration.
  BuildCast(
      "{Name: Hop, Children: [{Name: A}, {Name: B}], Components: {"
      "KippoPlayset.Rigs.Behaviours.CompoundBehaviour: {Behaviours: ['.:ToggleOnBehaviour', "
      "'.:LerpingForce']}, "
      "KippoPlayset.Toggles.Toggle: {}, KippoPlayset.Rigs.Behaviours.ToggleOnBehaviour: {}, "
      "KippoPlayset.Rigs.Behaviours.LerpingForce: {Duration: 0.11, StartMagnitude: 0, EndMagnitude: 0.1}, "
      "KippoPlayset.Core.ForceRouting: {Target: '.:MoveableForceApplier'}, "
      "KippoPlayset.Core.MoveableForceApplier: {Moveable: ., Mass: 1}, KippoPlayset.Core.Moveable: {}}}");
  auto& body = Get<Core::Moveable>("Pan/World/Places/Hop");
  auto pushFor = [&](int steps) {
    // Clearing the velocity first makes the result the push of these steps alone, so single steps
    // can be compared with each other.
    body.SetVelocity({});
    while (steps-- > 0) BehaviourAt("Hop").UpdateBehaviour();
    return body.GetVelocity().Y;
  };
  BehaviourAt("Hop").Activate();
  float first = pushFor(1);
  EXPECT_GT(first, 0);
  EXPECT_GT(pushFor(1), first);
  // With the two single steps before it this makes twelve updates, more than the Duration of 0.11
  // lasts; the thirteenth adds nothing.
  pushFor(10);
  EXPECT_EQ(pushFor(1), 0);
  EXPECT_TRUE(At("Pan/World/Places/Hop/B").IsActive());
  // Activating again restarts the force from its beginning, so the first push has exactly the same
  // size as before.
  BehaviourAt("Hop").Activate();
  EXPECT_EQ(pushFor(1), first);
}

TEST_F(CharacterTest, ASeatHidesLegsUntilTheyLeaveIt) {
  BuildCast(Shelf(
      "Tub", {4, 0},
      "With: {Anchor: ButtAnchor}, Components: {KippoPlayset.Pieces.LockAttachedLegs: {HideLegsToo: true}}"));
  // Legs are hidden by disabling the renderer and the motion reactor while the objects stay, so
  // this reference remains good for both halves of the test.
  auto& leg = *Bear->GetMoveable()->GetSceneObject().FindChild("Body/Legs/LeftLeg/Joint");
  SocketAt("Tub").Attach(Bear);
  RunFrames(2);
  EXPECT_FALSE(leg.GetComponentInChildren<MeshRenderer>()->IsEnabled());
  EXPECT_FALSE(leg.GetComponent<RotatingMotionReactor>()->IsEnabled());
  // Pressed 1.5 above the bear's origin, on its body. The legs must be back while the finger still
  // holds the bear.
  Down(0, PositionOf(*Bear) + Vector2(0, 1.5f));
  Move(0, {0, 3});
  RunFrames(5);
  EXPECT_TRUE(leg.GetComponentInChildren<MeshRenderer>()->IsEnabled());
  EXPECT_TRUE(leg.GetComponent<RotatingMotionReactor>()->IsEnabled());
}

TEST_F(CharacterTest, LaughsWhenItIsSeatedButNotWhereAScenePlacesIt) {
  // BuildCast would put the bear on the floor first. Here the seat has to be its very first
  // socket, which counts as placing and not as sitting down.
  BuildScene("{Name: Seat, Template: templates/playset/seat.yaml}",
             "{Template: templates/cast/animals.yaml}");
  Bear = &Put(SocketAt("Seat"), {}, "Bear");
  RunFrames(30);
  EXPECT_EQ(State(), "Idle");
  // Anywhere it may laugh by chance.
  for (int round = 0; round < 5; ++round) {
    SocketAt("Seat").Detach(Bear);
    SocketAt("Floor").Attach(Bear);
    // Gives a giggle from the last round time to end, so it cannot pass for a new one.
    RunFrames(90);
    SocketAt("Floor").Detach(Bear);
    SocketAt("Seat").Attach(Bear);
    // No frame has run since Attach, so the laugh must start within that call.
    EXPECT_EQ(State(), "Giggle");
    RunFrames(90);
  }
}

}  // namespace KippoPlayset::Rigs::Behaviours
