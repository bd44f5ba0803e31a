#pragma once

#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/Registration.h"
#include "engine/scene/Singleton.h"
#include "playset/collections/SortedSet.h"
#include "playset/core/sockets/IPieceAcceptor.h"
#include "playset/core/sockets/ISocketDriver.h"

namespace KippoPlayset::Sockets {

// The scene's singleton that decides where a loose piece goes (a chain of responsibility of acceptors), and
// steps the drivers that move pieces within their sockets.
class SocketManager final : public Engine::SceneSingleton<SocketManager> {
 public:
  void AddAcceptor(IPieceAcceptor& acceptor) { m_Acceptors.Add(acceptor, acceptor.GetAcceptorPriority()); }
  void RemoveAcceptor(IPieceAcceptor& acceptor) { m_Acceptors.Remove(acceptor); }
  void AddDriver(ISocketDriver& driver) { m_Drivers.Add(driver, driver.GetDriverPriority()); }
  void RemoveDriver(ISocketDriver& driver) { m_Drivers.Remove(driver); }
  using Registration = Engine::AddAndRemove<&SocketManager::AddDriver, &SocketManager::RemoveDriver,
                                            &SocketManager::AddAcceptor, &SocketManager::RemoveAcceptor>;

  // The first offer, or null.
  Socket* FindAcceptingSocket(ISocketable& piece);
  // Calls it once, right after the next drivers' step. A call that such a call adds waits one step more.
  void DelayCall(Engine::Callback<void()> call) { m_DelayedCalls.push_back(std::move(call)); }
  // Once a frame, by the scene's controller.
  void UpdateDrivers();

 private:
  Utils::Collections::SortedSet<IPieceAcceptor> m_Acceptors;
  Utils::Collections::SortedSet<ISocketDriver> m_Drivers;
  std::vector<Engine::Callback<void()>> m_DelayedCalls;
};

}  // namespace KippoPlayset::Sockets
