#pragma once

#include <vector>

#include "playsets/quendle/views/ViewController.h"

namespace Quendle {

// Squashes and stretches a pile of views as one body, about the Scalable of its root. The pile keeps its
// area. A ScaleGroupController steps it. Members that have gone are passed over.
class ScaleGroup {
 public:
  using IViewController = Components::IViewController;

  // Its two helper objects lie below the parent, so the pile moves with that. They go with the group.
  ScaleGroup(Engine::SceneObject& parent, IViewController& root, Engine::Vector2 position);
  ScaleGroup(const ScaleGroup&) = delete;
  ScaleGroup& operator=(const ScaleGroup&) = delete;
  ~ScaleGroup();

  // The position is that of the member's cell in the scene. One may join while the others are squashed.
  void Add(IViewController& member, Engine::Vector2 position);
  void Remove(const IViewController& member);
  bool IsEmpty() const;
  IViewController* GetRoot() const { return m_Root.Get(); }

  // Upwards it stretches, downwards it squashes. A tall pile answers less.
  void AddImpulse(Engine::Vector2 impulse);
  float GetVelocity() const { return m_Velocity; }
  bool IsFinishedScaling() const;

 private:
  friend class ScaleGroupController;

  struct Member {
    Engine::Ref<IViewController> View;
    // Of its pivot, in the space of the helper that is not scaled.
    Engine::Vector2 Position;
  };

  void UpdateScaleGroup();

  Engine::Ref<IViewController> m_Root;
  Engine::Ref<Engine::Transform> m_ScaleTransform, m_PositionTransform;
  float m_Velocity = 0, m_CurrentScale = 1;
  // Of the highest member above the root.
  float m_StackHeight = 0;
  std::vector<Member> m_Members;
};

}  // namespace Quendle
