/*
 * Holds the plain data of a piece and answers the getters of IPiece from it. Components come from
 * lookups bound to this object, apart from the message router. The getters hand out raw pointers
 * without a check, and callers such as PieceBounce test those that a piece can lack.
 */
#pragma once

#include "playset/core/pieces/IPiece.h"

namespace KippoPlayset::Pieces {

// The facade through which everything else reaches the components of a piece. templates/playset/piece.yaml
// puts them together.
class Piece final : public Engine::Component, public virtual IPiece {
 public:
  static void Declare(Engine::ClassBuilder& c);

  const std::string& GetSKU() const override { return m_SKU; }
  float GetMass() const override { return m_Mass; }
  bool IsEdible() const override { return m_IsEdible; }
  const std::vector<Engine::Color>& GetEdibleColors() const override { return m_EdibleColors; }
  bool IsTrashable() const override { return m_IsTrashable; }

  Core::Moveable* GetMoveable() const override { return m_Moveable.Get(); }
  Sockets::Socketable* GetSocketable() const override { return m_Socketable.Get(); }
  Core::Alignable* GetAlignable() const override { return m_Alignable.Get(); }
  Flooring::Floorable* GetFloorable() const override { return m_Floorable.Get(); }
  Core::Grabbable* GetGrabbable() const override { return m_Grabbable.Get(); }
  Sockets::Socket* GetSocket() const override { return m_Socket.Get(); }
  Spots::SpotMessageRouter* GetSpotMessageRouter() const override { return m_SpotMessageRouter.Get(); }

 private:
  std::string m_SKU;
  float m_Mass = 1;
  bool m_IsEdible = false;
  std::vector<Engine::Color> m_EdibleColors;
  bool m_IsTrashable = false;

  // Added when the object has none, so PieceBounce can read the velocity without a null check.
  Engine::OnSelfOrAdded<Core::Moveable> m_Moveable{this};
  Engine::OnSelf<Sockets::Socketable> m_Socketable{this};
  // This and the next three are also fields in Piece.cpp, unlike the two above.
  Engine::InChildren<Core::Alignable> m_Alignable{this};
  Engine::InChildren<Flooring::Floorable> m_Floorable{this};
  Engine::InChildren<Core::Grabbable> m_Grabbable{this};
  Engine::InChildren<Sockets::Socket> m_Socket{this};
  // No lookup stands behind this one, so it stays null until the field is set.
  Engine::Ref<Spots::SpotMessageRouter> m_SpotMessageRouter;
};

}  // namespace KippoPlayset::Pieces
