#pragma once

#include "engine/assets/AssetHandle.h"
#include "engine/scene/Lookup.h"
#include "playset/characters/bezier/BezierDock.h"
#include "playset/core/sockets/Socket.h"

namespace KippoPlayset::Sockets {

// A chute along a curve. It lines the upper part with entry sockets; a piece that is put into one rides down
// on a carrier, gains speed where it is steep, and is thrown into another socket at the end. A finger may
// catch it on the way. Its object has a Layer and a BezierDock, and its space is that of the curve.
class SocketSlide final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnStart() override;

 private:
  // An active copy, in front of all others.
  Engine::SceneObject& AddCopy(const Engine::SceneObject& original, std::string name, float progress);
  void AddBezierSocket(float progress);
  void Slide(Socket& entry, ISocketable& piece);
  Engine::FrameTask Ride(Engine::Ref<Socket> entry, Engine::Ref<ISocketable> piece);
  float GetSteepness(float progress) const;
  void Throw(ISocketable& piece, Engine::Vector2 velocity);

  // Of the curve's parameter, per second squared, at a slope of 1.
  float m_Acceleration = 1.5f;
  // Usually the falling socket.
  Engine::Ref<Socket> m_LeftSlideSocket;
  // Factors of the speed at the end; the last is the greatest share that chance adds.
  float m_FinishXVelocity = 1, m_FinishYVelocity = 1, m_RandomVelocityMultiplier = 0;
  Engine::OnSelf<Bezier::BezierRenderer> m_SlidePath{this};
  // Entries lie at the curve's parameters 0, 1 / density, 2 / density ... below the length.
  float m_SocketPathLength = 1, m_Density = 0;
  Engine::Ref<Engine::SceneObject> m_SlideEnterSound, m_SlideExitSound;
  // Each has a Layer and a Socket; the entry a BezierAnchor too, and the carrier a Moveable.
  Engine::AssetHandle<Engine::SceneObject> m_SlideSocketTemplate, m_MovingSocketTemplate;
  Engine::OnSelf<Rigs::BezierDock> m_Dock{this};
  Engine::OnSelf<KippoUtils::Depth::Layer> m_Layer{this};
  // The pieces in entries whose carrier is still on its way, each with its ride.
  std::vector<std::pair<Engine::Ref<Socketable>, Engine::TaskHandle>> m_Waiting;
};

}  // namespace KippoPlayset::Sockets
