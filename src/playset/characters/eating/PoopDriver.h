#pragma once

#include <string>
#include <vector>

#include "playset/characters/eating/IEater.h"
#include "playset/collections/RefSet.h"
#include "playset/core/flooring/Floorer.h"
#include "playset/core/inventory/IPieceMover.h"
#include "playset/core/inventory/PieceSKUList.h"
#include "playset/core/motion/Dropper.h"
#include "playset/core/sockets/Socket.h"
#include "playset/core/spawning/MapPieceSpawner.h"

namespace KippoPlayset::Pooping {

// Lets the listed kinds of character drop a piece a while after they have eaten in a socket: what the spawner
// on its object makes of the food, or else, every few bites, a kind of its own. That falls to the floor, and
// only then is in the socket.
class PoopDriver final : public Engine::Component, public virtual Pieces::IPieceMover {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void OnDidEat(Eating::IEater& mouth, Eating::IEdible& edible);

  bool IsMoving(const Pieces::IPiece& piece) const override { return m_Poops.Contains(piece); }
  void OnFrame() override;

 private:
  struct EatCount {
    Engine::Ref<Pieces::IPiece> Pooper;
    int Bites = 0;
  };

  // Since its last poop.
  int& GetBites(Pieces::IPiece& pooper);
  bool IsInside(Pieces::IPiece* pooper) const;
  Engine::FrameTask AddPoopAfterDelay(Engine::Ref<Pieces::IPiece> poop, Engine::Ref<Pieces::IPiece> pooper);
  void AddPoop(Pieces::IPiece& poop, Pieces::IPiece& pooper);
  void UpdatePoop(Pieces::IPiece& poop);

  Engine::Ref<Engine::SceneObject> m_Audio;
  Engine::Ref<Sockets::Socket> m_Socket;
  Engine::Ref<Core::Dropper> m_Dropper;
  Engine::Ref<Flooring::Floorer> m_Floorer;
  Engine::Ref<Pieces::PieceSKUList> m_PoopingPieceList;
  // The kind of its own, and the bites that it takes.
  std::string m_PoopSKU;
  int m_Rarity = 3;
  // In seconds.
  float m_Delay = 1;
  // The speed in units per step, and the direction in degrees to either side of straight down.
  float m_Force = 0.1f, m_MinAngle = 60, m_MaxAngle = 90;
  Engine::OnSelf<Pieces::MapPieceSpawner> m_Spawner{this};
  // Those that still fall.
  Utils::Collections::RefSet<Pieces::IPiece> m_Poops;
  std::vector<EatCount> m_PooperEatCounts;
};

// Tells the PoopDriver on its object or below of each bite of the eaters below it.
class PoopingEatObserver final : public Engine::Component, public virtual Eating::IEatObserver {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnDidEat(Eating::IEater& eater, Eating::IEdible& edible) override;

 private:
  Engine::InChildren<PoopDriver> m_PoopDriver{this};
};

}  // namespace KippoPlayset::Pooping
