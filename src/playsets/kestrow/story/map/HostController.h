#pragma once

#include "engine/core/Fields.h"
#include "engine/scene/Lookup.h"

namespace KippoMesh {
class MeshAnimator;
class MeshAnimatorMultiplexer;
}  // namespace KippoMesh

namespace Kestrow::Map {

// Each is the name of an animation. Appear must end: Idle follows it.
enum class HostState { Empty = 0, Appear = 1, Idle = 2, Selected = 3 };

// A host on a spot of the map. It plays its state through the multiplexer on its object.
class HostController final : public Engine::Component {
 public:
  HostState GetState() const { return m_State; }
  void SetState(HostState state);

  void OnStart() override;

 private:
  void ChangeState();
  void OnAppearStop(KippoMesh::MeshAnimator& animator);

  Engine::OnSelf<KippoMesh::MeshAnimatorMultiplexer> m_Mux{this};
  HostState m_State = HostState::Empty;
};

}  // namespace Kestrow::Map

template <>
struct Engine::EnumNames<Kestrow::Map::HostState> {
  using E = Kestrow::Map::HostState;
  static constexpr std::pair<std::string_view, E> Values[] = {
      {"Empty", E::Empty}, {"Appear", E::Appear}, {"Idle", E::Idle}, {"Selected", E::Selected}};
};
