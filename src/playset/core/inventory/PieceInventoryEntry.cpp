/*
 * Hands out pieces from one pool for each SKU and takes them back, with one supply shared by all
 * the pools. GetPools builds them at first use and fixes the stock; FindPool goes through it, so
 * the order of calls does not matter. Each piece that leaves or returns changes the supply by one
 * and tells the listeners.
 */
#include "playset/core/inventory/PieceInventoryEntry.h"

#include "engine/core/Fields.h"
#include "playset/core/detaching/DetacherUtil.h"

using namespace Engine;

namespace KippoPlayset::Pieces {

void PieceInventoryEntry::Declare(ClassBuilder& c) { c.Field("Supply", &PieceInventoryEntry::m_Supply); }

const PieceInventoryEntry::Pools& PieceInventoryEntry::GetPools() {
  if (std::exchange(m_HasPools, true)) return m_Pools;
  // A negative supply counts as 0. The stock stays as it is from here on, while the supply moves.
  m_Stock = m_Supply = std::max(0, m_Supply);
  for (IPiece* piece : GetComponentsInChildren<IPiece>()) {
    const std::string& sku = piece->GetSKU();
    if (sku.empty())
      Log::Warning(this, "No SKU found on {0}", piece->GetMoveable()->GetName());
    else if (m_Pools.contains(sku))
      Log::Warning(this, "{0} already contains Piece with SKU {1}", GetName(), sku);
    else
      m_Pools.emplace(sku, &CreatePool(*piece));
  }
  return m_Pools;
}

PiecePool& PieceInventoryEntry::CreatePool(IPiece& piece) {
  SceneObject& object = SceneObject::Create(piece.GetMoveable()->GetName() + "Pool", &GetSceneObject());
  object.SetActive(false);
  auto& pool = object.AddComponent<PiecePool>();
  pool.Initialize(piece, m_Supply == 1);
  return pool;
}

PiecePool* PieceInventoryEntry::FindPool(std::string_view sku) {
  if (auto found = GetPools().find(sku); found != m_Pools.end()) return found->second.Get();
  Log::Warning(this, "No PiecePool found for SKU {0}", sku);
  return nullptr;
}

IPiece* PieceInventoryEntry::GetPiece(std::string_view sku) {
  // An exhausted supply gives null without the warning of FindPool.
  PiecePool* pool = m_Supply > 0 ? FindPool(sku) : nullptr;
  if (!pool) return nullptr;
  IPiece& piece = pool->Depool();
  // Follows the Depool, so a listener that asks for a piece at once cannot get this one.
  SetSupply(m_Supply - 1);
  return &piece;
}

bool PieceInventoryEntry::StashPiece(IPiece& piece) {
  PiecePool* pool = FindPool(piece.GetSKU());
  // A piece that lies in the pool already is refused, or the supply would grow beyond the stock.
  if (!pool || pool->Contains(piece)) return false;
  // The piece leaves first: that takes its top out of the map, or its riders would snap right back.
  if (Sockets::Socket* holder = Sockets::SocketableUtil::GetHolder(piece)) holder->Detach(&piece);
  if (Sockets::Socket* top = piece.GetSocket())
    top->ForEachContent([&](Sockets::ISocketable& rider) { Sockets::DetacherUtil::Detach(top, &rider); });
  if (Flooring::Floorable* floorable = piece.GetFloorable()) floorable->ClearFloor();
  pool->Pool(piece);
  // Comes last, when the piece can be handed out again: a listener may ask for it right away.
  SetSupply(m_Supply + 1);
  return true;
}

void PieceInventoryEntry::SetSupply(int supply) {
  m_Supply = supply;
  OnSupplyUpdate.Raise(supply);
}

}  // namespace KippoPlayset::Pieces

ENGINE_CLASS(KippoPlayset::Pieces::PieceInventoryEntry)
