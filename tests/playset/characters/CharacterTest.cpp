#include "audio/AudioManager.h"
#include "playset/characters/behaviours/RigBehaviourDriver.h"
#include "playset/characters/eating/EatingMouth.h"
#include "playset/characters/faces/AudioBehaviour.h"
#include "playset/characters/looking/LookTargetMap.h"
#include "playset/characters/reactions/TriggerRigReaction.h"
#include "playset/core/rotation/RotationSpring.h"
#include "playset/scene/rain/Raindrop.h"
#include "tests/playset/PieceFixture.h"

using namespace Engine;

namespace KippoPlayset::Rigs::Behaviours {

using Pieces::IPiece;

// The bear stands at x = 0, with its mouth at y = -2.28.
struct CharacterTest : KippoPlayset::Testing::PieceFixture {
  void BuildCast(const std::string& places = "") {
    BuildScene(places, "{Template: templates/cast/animals.yaml}, {Template: templates/cast/treats.yaml}");
    Bear = &Put(SocketAt("Floor"), {0, -4}, "Bear");
    RunFrames(30);
  }
  template <class T>
  T& OfBear() const {
    return *Bear->GetMoveable()->GetComponentInChildren<T>();
  }
  std::string State() const {
    return std::string(As<Component>(OfBear<RigBehaviourDriver>().GetBehaviour())->GetName());
  }
  void Tell(RigBehaviourMessage&& message) { OfBear<RigBehaviourDriver>().DispatchMessage(message); }
  IPiece& Hold(int finger, std::string_view sku, float fromX, Vector2 place) {
    IPiece& piece = Put(SocketAt("Floor"), {fromX, -4}, sku);
    RunFrames();
    Down(finger, {fromX, -3.5f});
    Move(finger, place);
    RunFrames(40);
    return piece;
  }
  size_t CountTargets(float left, float right) const {
    return Get<Looking::LookTargetMap>().GetTargets({left, 0}, {right, 0}).size();
  }
  size_t CountOpenMouths() const { return Get<Eating::EaterMap>().GetEaters({-9, 0}, {9, 0}).size(); }

  IPiece* Bear = nullptr;
};

TEST_F(CharacterTest, OnlyIdlingAndSleepGiveWayToAFaceReaction) {
  BuildCast();
  auto& trigger = OfBear<Pieces::TriggerRigReaction>();
  Tell(TriggerEatReactionMessage(nullptr));
  EXPECT_FALSE(trigger.TriggerFaceReaction());
  Tell(TriggerSleepMessage(false));
  EXPECT_EQ(State(), "Eat");

  Tell(TriggerSleepMessage(true));
  EXPECT_TRUE(trigger.TriggerFaceReaction());
  EXPECT_EQ(State(), "Giggle");
  Tell(TimeoutMessage());
  EXPECT_FALSE(trigger.TriggerFaceReaction()) << "in the cool-down";
  RunFrames(30);
  EXPECT_TRUE(trigger.TriggerFaceReaction());
  RunFrames(70);
  EXPECT_EQ(State(), "Idle");
}

TEST_F(CharacterTest, LooksAtAHatWithItsMouthShutAndStraightensAfterwards) {
  BuildCast();
  Hold(0, "PartyHat", 5, {2, 0});
  auto& neck = *OfBear<Face>().GetComponentInParents<Core::RotationSpring>();
  EXPECT_EQ(State(), "Look");
  EXPECT_GT(neck.GetRestAngle(), 8);
  EXPECT_EQ(CountOpenMouths(), 0u);
  Up(0, {2, 0});
  RunFrames(90);
  EXPECT_EQ(State(), "Idle");
  EXPECT_EQ(neck.GetRestAngle(), 0);
}

TEST_F(CharacterTest, TurnsFromAHatToFoodThatComesNearer) {
  BuildCast();
  Hold(0, "PartyHat", 5, {2, 0});
  Hold(1, "Melon", -5, {-0.5f, -2.3f});
  EXPECT_EQ(CountOpenMouths(), 1u);
}

TEST_F(CharacterTest, TargetsAreFoundAfterTheyCrossAndForgottenWhenStashed) {
  BuildCast();
  IPiece& first = Hold(0, "Melon", 3, {3, 0});
  Hold(1, "Melon", 5, {5, 0});
  Move(0, {6, 0});
  Move(1, {2, 0});
  RunFrames(30);
  EXPECT_EQ(CountTargets(1.5f, 2.5f), 1u);
  EXPECT_EQ(CountTargets(5.5f, 6.5f), 1u);
  Manager().StashPiece(&first);
  EXPECT_EQ(CountTargets(-1000, 1000), 1u);
}

TEST_F(CharacterTest, AStashedCharacterEatsNothing) {
  BuildCast();
  IPiece& melon = Hold(0, "Melon", 5, {0.3f, -2.3f});
  EXPECT_EQ(CountOpenMouths(), 1u);
  Manager().StashPiece(Bear);
  EXPECT_EQ(CountOpenMouths(), 0u);
  Up(0, {0.3f, -2.3f});
  RunFrames(60);
  EXPECT_EQ(HolderOf(melon), &SocketAt("Floor"));
}

TEST_F(CharacterTest, WhatStandsOnFoodIsNotEatenWithIt) {
  BuildCast();
  IPiece& melon = Hold(0, "Melon", 5, {0.3f, -2.3f});
  IPiece& hat = Put(*melon.GetSocket(), PlaceOf(melon), "PartyHat");
  Up(0, {0.3f, -2.3f});
  RunFrames(2);
  EXPECT_EQ(State(), "Eat");
  EXPECT_EQ(Manager().GetInventorySupply("Melon"), 3);
  EXPECT_TRUE(Manager().IsActivePiece(hat));
}

TEST_F(CharacterTest, ASplatEmitterThrowsTheColoursOfTheFood) {
  BuildCast("{Name: Press, Components: [KippoUtils.Depth.Layer, KippoPlayset.Spots.Splats.SplatEmitter]}");
  auto& melon = *As<Eating::IEdible>(Put(SocketAt("Floor"), {5, -4}, "Melon"));
  Get<Eating::IEater>("Pan/World/Places/Press").Eat(melon);
  auto drops = FindComponents<Effects::Rain::Raindrop>();
  ASSERT_EQ(drops.size(), 12u);
  for (Color color : melon.GetEdibleColors())
    EXPECT_EQ(
        std::ranges::count_if(drops, [&](auto* drop) { return drop->GetColorer().GetColor() == color; }), 4);
  RunFrames(60);
  EXPECT_TRUE(FindComponents<Effects::Rain::Raindrop>().empty());
}

TEST_F(CharacterTest, EachDueBiteDropsAPieceOfItsOwnUnlessTheEaterHasLeft) {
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
  EXPECT_EQ(Manager().GetInventorySupply("Block"), 18);
  EXPECT_EQ(SocketAt("Floor").GetNestedChildCount(), 4);

  bite(2);
  EXPECT_EQ(Manager().GetInventorySupply("Block"), 17);
  Down(0, {0, -2});
  Move(0, {0, 2});
  RunFrames(60);
  EXPECT_EQ(Manager().GetInventorySupply("Block"), 18);
}

TEST_F(CharacterTest, AVoiceThatHasEndedDoesNotCutOffTheNextSoundOfItsPlayer) {
  BuildCast();
  auto* manager = KippoAudio::AudioManager::GetInstance();
  if (!manager) manager = &SceneObject::Create("Audio").AddComponent<KippoAudio::AudioManager>();
  auto& voice = OfBear<ProximityAudioBehaviour>();
  voice.Activate();
  auto players = FindComponents<KippoAudio::AudioPlayer>();
  ASSERT_EQ(players.size(), 1u);
  AssetHandle<AudioClip> clip = players[0]->GetSource().GetClip();
  RunFrames(120);
  KippoAudio::AudioPlayerRef next = manager->Play(clip.Get());
  ASSERT_EQ(next.Get(), players[0]);
  voice.Deactivate();
  EXPECT_TRUE(next && next->IsPlaying());
}

}  // namespace KippoPlayset::Rigs::Behaviours
