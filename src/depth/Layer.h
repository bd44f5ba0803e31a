#pragma once

#include <span>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/PerWorld.h"
#include "engine/scene/Component.h"

namespace KippoUtils::Depth {

// Keeps flat pieces apart in depth. Every object with a Layer has a slice of the depth for itself; the layers
// of its children lie in front of it, each in front of its earlier siblings and all that is below them. When
// a layer is switched on or off, moves or grows, those in front of it make room or close the gap.
//
// The parent layer is the one on the object directly above; a layer without one is a root.
//
// The rule for authors: below a Layer only layers have a depth. All other objects lie at local z = 0 and are
// drawn in the order of the tree; a z that a file gives them is dropped, in scenes, pools and copies alike.
class Layer final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  static constexpr float MinimumThickness = 0.125f;

  // A layer has moved in depth, by itself or with one above it.
  Engine::Event<Layer&> OnDepthDidChange;

  // Batches OnDepthDidChange: layers that move while one lives are told when the outermost ends, each once.
  // For whoever switches on many in a row, as each of them moves all that lie in front. GetRank is right at
  // any time, but touch priorities follow the event.
  class Batch {
   public:
    Batch();
    ~Batch();
    Batch(const Batch&) = delete;
    Batch& operator=(const Batch&) = delete;
  };

  // While it is set, layers neither take nor leave their places when they are switched on and off. Rebuild
  // the trees with RefreshTree afterwards.
  static bool IsLayerRegistrationDisabled() { return s_IsLayerRegistrationDisabled.Get(); }
  static void SetLayerRegistrationDisabled(bool isDisabled) { s_IsLayerRegistrationDisabled = isDisabled; }

  // Makes the layer a child of this one, in front of all others, or at an index counted from the back. Its
  // object moves below this layer's object and keeps its x and y in the scene. An index below 0 is the
  // complement of the one that is meant.
  void Add(Layer& layer) { Insert(GetChildCount(), layer); }
  void Insert(int index, Layer& layer);
  // Takes a child layer out, and its object to the top of the scene. Other layers are left alone.
  void Remove(Layer& layer);

  bool Contains(const Layer& layer) const;
  // The place of a child; for another layer, the place that its object's order among its siblings gives it.
  int IndexOf(const Layer& layer);
  // From back to front.
  std::vector<Layer*> GetChildren() const;
  int GetChildCount() const;

  Layer* GetParent() const;
  const Layer& GetRoot() const;
  // How many slices it lies in front of its root; nearer is higher. Where a scene has several trees, the root
  // of one that lies in front of the others has a higher FirstRank.
  int GetRank() const;
  // The depth that it takes with all that is below it.
  float GetThickness() const { return m_Thickness; }

  // -1, 0 or 1: the order of the two objects among their siblings.
  static int Compare(const Layer& a, const Layer& b);

  // Builds the tree below the root anew, from the objects that are switched on. An object without a layer
  // gets the depth of the one above it.
  static void RefreshTree(Layer& root);
  static void RefreshTree(std::span<Engine::Transform* const> transforms);
  // Leaves the parent and lets all children go.
  static void ClearCachedFields(Layer& layer);
  // They do nothing without a parent.
  static void RegisterWithParent(Layer* parent, Layer& child);
  static void DeregisterFromParent(Layer* parent, Layer& child);

  void OnCreate() override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  Layer* FindParent() const;
  // The layer that has this one in its list.
  Layer* GetHolder() const;
  // Whether Add would leave everything as it is.
  bool IsLast(const Layer& layer) const;
  void InsertChild(size_t index, Layer& layer);
  void RemoveChild(Layer& layer);
  void DropDestroyedChildren();
  void NumberChildren(size_t first);
  // Moves the children from the index on, and all that lies in front of this layer, towards the viewer.
  void MakeRoom(size_t index, float depth);
  // Tells the same layers.
  void TellMoved(size_t index) const;
  void TellMoved();

  inline static Engine::PerWorld<bool> s_IsLayerRegistrationDisabled{false};

  int m_FirstRank = 0;
  std::vector<Engine::Ref<Layer>> m_Children;
  Engine::Ref<Layer> m_Parent;
  // Its place in the parent's list.
  size_t m_Index = 0;
  float m_Thickness = MinimumThickness;
  bool m_IsInMoved = false;
};

}  // namespace KippoUtils::Depth
