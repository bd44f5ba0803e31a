/*
 * Turns a tree of layers into depths, so that each layer lies in front of its parent and of all
 * that comes before it. A layer's thickness is its own plus that of its children, and each child
 * starts where the one before it ends. Every change goes through InsertChild or RemoveChild, which
 * number the children, shift those in front, also further up the tree, and then tell the
 * listeners. The order of the children follows that of their objects in the scene.
 */
#include "depth/Layer.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/core/Fields.h"
#include "engine/core/Log.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace KippoUtils::Depth {
namespace {

// Batches can be nested. Only the end of the outermost one tells the listeners.
PerWorld<int> s_BatchCount{0};
// Those that are told when the batch ends.
PerWorld<std::vector<Ref<Layer>>> s_Moved;

// How far a layer lies in front of the object above it.
float GetDepth(const Layer& layer) { return -layer.GetTransform().GetLocalPosition().Z; }
void SetDepth(Layer& layer, float depth) {
  Vector3 position = layer.GetTransform().GetLocalPosition();
  layer.GetTransform().SetLocalPosition({position.X, position.Y, -depth});
}

// What is not a layer must lie at the depth of its parent, or it would reach into the room of
// other layers.
void Flatten(Transform& transform) { transform.SetLocalPosition(transform.GetLocalPosition().XY()); }

// Down to the next layers, which see to their own; hidden objects too.
void FlattenBelow(const SceneObject& object) {
  for (size_t i = 0; i < object.GetChildCount(); ++i) {
    const SceneObject& child = object.GetChild(i);
    if (child.GetComponent<Layer>()) continue;
    Flatten(child.GetTransform());
    FlattenBelow(child);
  }
}

}  // namespace

void Layer::Declare(ClassBuilder& c) { c.Field("FirstRank", &Layer::m_FirstRank); }

// ---- The tree ----

Layer* Layer::FindParent() const {
  SceneObject* above = GetSceneObject().GetParent();
  return above ? above->GetComponent<Layer>() : nullptr;
}

Layer* Layer::GetHolder() const {
  Layer* parent = m_Parent.Get();
  // The link alone is not enough: a parent whose fields were cleared has dropped its children
  // without changing their links.
  return parent && parent->Contains(*this) ? parent : nullptr;
}

Layer* Layer::GetParent() const {
  // A layer that is not registered, such as a disabled one, still has a parent by its object.
  Layer* holder = GetHolder();
  return holder ? holder : FindParent();
}

const Layer& Layer::GetRoot() const {
  const Layer* root = this;
  while (const Layer* parent = root->GetParent()) root = parent;
  return *root;
}

int Layer::GetRank() const {
  const Layer& root = GetRoot();
  float depth = root.GetTransform().GetPosition().Z - GetTransform().GetPosition().Z;
  // A layer that lies three times the minimum thickness in front of the root has the first rank
  // plus 3. Rounding takes away the small errors of added floats.
  return root.m_FirstRank + static_cast<int>(std::nearbyint(depth / MinimumThickness));
}

bool Layer::Contains(const Layer& layer) const {
  // The index may be out of date, so it counts only if that place really holds the layer. This
  // needs no search.
  return layer.m_Index < m_Children.size() && m_Children[layer.m_Index] == &layer;
}

int Layer::IndexOf(const Layer& layer) {
  // The search below uses every child it meets, so none may be destroyed.
  DropDestroyedChildren();
  if (Contains(layer)) return static_cast<int>(layer.m_Index);
  // For a layer that is not in the list, this is the place it would take. If the children are
  // siblings 0, 2 and 5, sibling 3 gets place 2.
  auto found = std::ranges::partition_point(
      m_Children, [&](const Ref<Layer>& child) { return Compare(*child, layer) < 0; });
  return static_cast<int>(found - m_Children.begin());
}

std::vector<Layer*> Layer::GetChildren() const {
  std::vector<Layer*> children;
  // Destroyed children are left out but stay in the list, so a place in the result can differ from
  // the child's index.
  for (const Ref<Layer>& child : m_Children)
    if (child) children.push_back(child.Get());
  return children;
}

int Layer::GetChildCount() const {
  return static_cast<int>(std::ranges::count_if(m_Children, [](const Ref<Layer>& child) { return !!child; }));
}

int Layer::Compare(const Layer& a, const Layer& b) {
  size_t first = a.GetSceneObject().GetSiblingIndex(), second = b.GetSceneObject().GetSiblingIndex();
  // Sibling indices can be compared only below the same parent.
  return first < second ? -1 : first > second;
}

// ---- Changes ----

bool Layer::IsLast(const Layer& layer) const {
  if (!Contains(layer) || layer.m_Index + 1 != m_Children.size()) return false;
  // The comparison is exact. If rounding makes it fail, Insert merely takes the longer way.
  if (GetDepth(layer) != m_Thickness - layer.m_Thickness) return false;
  const size_t sibling = layer.GetSceneObject().GetSiblingIndex();
  return sibling == (layer.m_Index > 0 ? m_Children[layer.m_Index - 1]->GetSceneObject().GetSiblingIndex() + 1
                                       : GetSceneObject().GetChildCount() - 1);
}

void Layer::Insert(int index, Layer& layer) {
  SceneObject& object = layer.GetSceneObject();
  // Otherwise the tree would become a ring, and the walk to the root would not end.
  if (GetSceneObject().IsBelow(object)) {
    Log::Error(this, "\"{0}\" cannot become a layer of \"{1}\", which is a part of it.", object.GetPath(),
               GetSceneObject().GetPath());
    return;
  }
  if (layer.GetHolder() != this || object.GetParent() != &GetSceneObject()) {
    DeregisterFromParent(layer.GetHolder(), layer);
    object.SetParent(&GetSceneObject());
  }
  DropDestroyedChildren();
  // A negative index stands for its complement: -1 means place 0, and -3 means place 2.
  const auto wanted = static_cast<size_t>(index < 0 ? ~index : index);
  // If that has switched it on, it has a place here already: mostly the right one, so that all that lies in
  // front need not move to and fro.
  if (wanted + 1 >= m_Children.size() && IsLast(layer)) return;
  DeregisterFromParent(layer.GetHolder(), layer);

  // The layer itself is out of the list now, so with two others left, any place above 2 becomes 2.
  const size_t position = std::min(wanted, m_Children.size());
  // From the end, it shifts none of those that its place is counted from.
  object.SetSiblingIndex(GetSceneObject().GetChildCount());
  // The object goes right after that of the layer before it, or right before that of the first
  // layer. This keeps the list sorted by siblings, which IndexOf relies on.
  if (position > 0)
    object.SetSiblingIndex(m_Children[position - 1]->GetSceneObject().GetSiblingIndex() + 1);
  else if (!m_Children.empty())
    object.SetSiblingIndex(m_Children[position]->GetSceneObject().GetSiblingIndex());
  InsertChild(position, layer);
}

void Layer::Remove(Layer& layer) {
  // Asks for the parent, not the holder, so that a disabled layer can be removed too.
  if (layer.GetParent() != this) return;
  DeregisterFromParent(this, layer);
  layer.GetSceneObject().SetParent(nullptr);
}

void Layer::RegisterWithParent(Layer* parent, Layer& child) {
  if (!parent || parent->Contains(child)) return;
  // It may still have a place where its object was before.
  DeregisterFromParent(child.GetHolder(), child);
  parent->InsertChild(static_cast<size_t>(parent->IndexOf(child)), child);
}

void Layer::DeregisterFromParent(Layer* parent, Layer& child) {
  if (parent && parent->Contains(child)) parent->RemoveChild(child);
}

void Layer::InsertChild(size_t index, Layer& layer) {
  // The new layer takes the depth of the child that has this place now, or the front end of the
  // parent. After one child without children, that is twice the minimum thickness.
  float depth = index < m_Children.size() ? GetDepth(*m_Children[index]) : m_Thickness;
  m_Children.insert(m_Children.begin() + static_cast<ptrdiff_t>(index), &layer);
  layer.m_Parent = this;
  // The numbers must be right before any listener is told, as GetHolder finds a child by its
  // index.
  NumberChildren(index);
  SetDepth(layer, depth);
  MakeRoom(index + 1, layer.m_Thickness);
  TellMoved(index);
}

void Layer::RemoveChild(Layer& layer) {
  size_t index = layer.m_Index;
  m_Children.erase(m_Children.begin() + static_cast<ptrdiff_t>(index));
  layer.m_Parent = nullptr;
  NumberChildren(index);
  // A negative depth closes the gap. The removed layer keeps its own depth and is not told.
  MakeRoom(index, -layer.m_Thickness);
  TellMoved(index);
}

void Layer::DropDestroyedChildren() {
  if (std::erase_if(m_Children, [](const Ref<Layer>& child) { return !child; })) NumberChildren(0);
}

void Layer::NumberChildren(size_t first) {
  for (size_t i = first; i < m_Children.size(); ++i)
    if (Layer* child = m_Children[i].Get()) child->m_Index = i;
}

void Layer::MakeRoom(size_t index, float depth) {
  m_Thickness += depth;
  for (size_t i = index; i < m_Children.size(); ++i)
    if (Layer* child = m_Children[i].Get()) SetDepth(*child, GetDepth(*child) + depth);
  // The parent has grown by the same depth, so all that lies in front of it has to move as well,
  // up to the root. What lies below a moved layer moves along with its object.
  if (Layer* holder = GetHolder()) holder->MakeRoom(m_Index + 1, depth);
}

void Layer::TellMoved(size_t index) const {
  // Goes the same way as MakeRoom. The loop counts places instead of holding iterators, as a
  // listener may change the children.
  for (size_t i = index; i < m_Children.size(); ++i)
    if (Layer* child = m_Children[i].Get()) child->TellMoved();
  if (const Layer* holder = GetHolder()) holder->TellMoved(m_Index + 1);
}

void Layer::TellMoved() {
  if (*s_BatchCount > 0) {
    // It is in the list already, with all below it.
    if (std::exchange(m_IsInMoved, true)) return;
    // The list is kept until the batch ends, so a layer that moves many times is told once.
    s_Moved->push_back(this);
  } else {
    OnDepthDidChange.Raise(*this);
  }
  for (size_t i = 0; i < m_Children.size(); ++i)
    if (Layer* child = m_Children[i].Get()) child->TellMoved();
}

Layer::Batch::Batch() { ++*s_BatchCount; }
Layer::Batch::~Batch() {
  if (--*s_BatchCount > 0) return;
  // The list is emptied and all marks are cleared before the first listener runs, so that a new
  // batch can note the same layers again.
  const std::vector<Ref<Layer>> moved = std::exchange(*s_Moved, {});
  // A listener may begin the next batch.
  for (const Ref<Layer>& layer : moved)
    if (layer) layer->m_IsInMoved = false;
  for (const Ref<Layer>& layer : moved)
    if (layer) layer->OnDepthDidChange.Raise(*layer);
}

void Layer::OnCreate() { FlattenBelow(GetSceneObject()); }

void Layer::OnEnable() {
  if (IsLayerRegistrationDisabled()) return;
  // Depths below this object add up only if its Z scale is 1. GetRank measures them in the world.
  Vector3 scale = GetTransform().GetLocalScale();
  GetTransform().SetLocalScale({scale.X, scale.Y, 1});
  RegisterWithParent(FindParent(), *this);
}

void Layer::OnDisable() {
  // The object may have a new parent already, so the layer leaves the one that holds it, not the
  // one above it.
  if (!IsLayerRegistrationDisabled()) DeregisterFromParent(GetHolder(), *this);
}

// ---- Rebuilding ----

void Layer::RefreshTree(Layer& root) {
  if (root.GetSceneObject().IsActiveSelf())
    RefreshTree(root.GetSceneObject().GetComponentsInChildren<Transform>());
}

void Layer::RefreshTree(std::span<Transform* const> transforms) {
  // Parents must come before their children: clearing a parent later would drop the children that
  // have just registered.
  for (Transform* transform : transforms) {
    if (Layer* layer = transform->GetComponent<Layer>()) {
      ClearCachedFields(*layer);
      RegisterWithParent(layer->FindParent(), *layer);
    } else {
      Flatten(*transform);
    }
  }
}

void Layer::ClearCachedFields(Layer& layer) {
  // This must come first, while the old thickness is still known, so that the parent gives back
  // just the room that the layer took.
  DeregisterFromParent(layer.GetHolder(), layer);
  layer.m_Children.clear();
  layer.m_Thickness = MinimumThickness;
}

}  // namespace KippoUtils::Depth

ENGINE_CLASS(KippoUtils::Depth::Layer)
