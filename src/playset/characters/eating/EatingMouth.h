#pragma once

#include "engine/scene/Lookup.h"
#include "playset/characters/behaviours/RigBehaviourMessage.h"
#include "playset/characters/eating/EaterMap.h"

namespace KippoPlayset::Pieces {

// A character's mouth. While it is open it is in the EaterMap above it, where the EdiblePieceAcceptor finds
// it. A bite is told to the observers above it, nearest first, and then to the character.
class EatingMouth final : public Engine::Component, public virtual Eating::IEater {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Opens and closes it. Disabling it closes it too.
  void Activate();
  void Deactivate() { UnregisterFrom(m_EaterMap); }

  Engine::Vector2 GetPosition() const override;
  KippoUtils::Depth::Layer* GetMouthLayer() const override { return m_MouthLayer.Get(); }
  KippoUtils::Depth::Layer* GetSplatLayer() const override { return m_SplatLayer.Get(); }
  void Eat(Eating::IEdible& edible) override;

 private:
  Engine::Ref<Rigs::Behaviours::IRigBehaviourMessageDispatcher> m_MessageDispatcher;
  Engine::Ref<KippoUtils::Depth::Layer> m_SplatLayer;
  Engine::InParents<Eating::EaterMap> m_EaterMap{this};
  Engine::AllInParents<Eating::IEatObserver> m_EatObservers{this};
  Engine::OnSelf<KippoUtils::Depth::Layer> m_MouthLayer{this};
};

}  // namespace KippoPlayset::Pieces
