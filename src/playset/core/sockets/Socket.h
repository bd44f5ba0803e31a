#pragma once

#include <vector>

#include "playset/core/sockets/ISocketable.h"

namespace KippoPlayset::Sockets {

class ISocket;

// A place that holds pieces: a shelf, a seat, a floor, the top of another piece, and the two invisible ones
// for pieces that are held and that fall. A piece is in one socket at most, and going from socket to socket
// is the only way in which it changes hands.
//
// A held piece is a child of the socket's object and of its Layer, unturned and at scale 1. It keeps its
// place in the scene, unless a SocketSnapper moves it. It can be taken out only if there is a detacher.
class Socket final : public Engine::Component {
 public:
  using PieceEvent = Engine::Event<Socket&, ISocketable&>;
  static constexpr float MinScale = 0.01f;

  // In this order. A listener of OnDidAttach may move the piece on; the later ones are still called.
  PieceEvent OnWillAttach, OnContentAdded, OnDidAttach, OnWillDetach, OnDidDetach;
  // Each follows its namesake, here and in all sockets down the stack, nearest first. The argument is the
  // socket where it happens.
  PieceEvent OnWillAttachInChildren, OnDidAttachInChildren, OnWillDetachInChildren, OnDidDetachInChildren;

  // Takes the piece out of its socket, or its pool, first. Null, and one that is here already, are ignored.
  void Attach(ISocketable* piece);
  // Leaves the piece at the top of the scene, in no socket; DetacherUtil::Detach finds it a new one.
  void Detach(ISocketable* piece);

  int GetCount() const { return static_cast<int>(m_Contents.size()); }
  bool IsEmpty() const { return m_Contents.empty(); }
  bool Contains(const ISocketable* piece) const;
  ISocketable* GetFirstContent() const { return IsEmpty() ? nullptr : m_Contents.front().Get(); }
  // A snapshot, in the order of arrival.
  std::vector<ISocketable*> GetContents() const;
  // Calls visit(ISocketable&) for a snapshot without allocating. Pieces that have left meanwhile are skipped.
  template <class Visit>
  void ForEachContent(const Visit& visit);
  // Of all that it holds and all that stands on that, in constant time.
  int GetNestedChildCount() const { return m_NestedChildCount; }
  float GetNestedChildMass() const { return m_NestedChildMass; }

  // The nearest ISocket on its object or above, if this is its socket.
  ISocket* GetOwner() const;
  // The piece whose top it is, and the socket that holds that piece.
  Socketable* GetSocketable() const;
  Socket* GetParentSocket() const;
  // The socket at the bottom of the stack; it may be this one.
  Socket& GetRootSocket();
  // The top of its first piece: one step up a stack.
  Socket* GetChildSocket() const;
  // The first T on its object or below, if that one's GetSocket is this socket.
  template <class T>
  T* FindPart() const {
    T* part = GetComponentInChildren<T>();
    return part && part->GetSocket() == this ? part : nullptr;
  }

  Engine::Vector2 GetPosition() const;
  // Added if the object has none.
  KippoUtils::Depth::Layer* GetLayer() const { return m_Layer.Get(); }
  float GetScale() const;
  // At least MinScale, so that its pieces keep their places.
  void SetScale(float scale);

 private:
  friend class Socketable;

  void AddContent(ISocketable& piece);
  void RemoveContent(ISocketable& piece);
  void CountNested(ISocketable& piece, int sign);
  void Raise(PieceEvent Socket::* own, PieceEvent Socket::* inChildren, ISocketable& piece);

  std::vector<Engine::Ref<ISocketable>> m_Contents;
  // The snapshots of the walks under way, one behind the other.
  std::vector<Engine::Ref<ISocketable>> m_Walked;
  int m_NestedChildCount = 0;
  float m_NestedChildMass = 0;
  Engine::OnSelfOrAdded<KippoUtils::Depth::Layer> m_Layer{this};
  mutable Engine::Ref<ISocket> m_Owner;
};

template <class Visit>
void Socket::ForEachContent(const Visit& visit) {
  struct Snapshot {
    std::vector<Engine::Ref<ISocketable>>& Walked;
    size_t First;
    ~Snapshot() { Walked.resize(First); }
  } snapshot{m_Walked, m_Walked.size()};
  m_Walked.insert(m_Walked.end(), m_Contents.begin(), m_Contents.end());
  for (size_t i = snapshot.First, end = m_Walked.size(); i < end; ++i)
    if (ISocketable* piece = m_Walked[i].Get(); SocketableUtil::GetHolder(piece) == this) visit(*piece);
}

}  // namespace KippoPlayset::Sockets
