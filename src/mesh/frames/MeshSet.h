#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "mesh/frames/MeshSetElement.h"

namespace KippoEngine {

// Shows one of the MeshAnimators below it at a time, by switching their renderers; their objects stay as they
// are. Each goes by its path from here, "Door/Left". At first it shows the first whose object is switched on.
//
// It looks for them once. An animator on its own object is none of them. Of two with the same path the second
// stays hidden, and an error is logged.
class MeshSet final : public Engine::Component {
 public:
  using Block = std::function<void(const MeshSetElement&)>;

  // In the order of the tree.
  const std::vector<MeshSetElement>& GetElements();
  void Each(const Block& action);
  // Null for an unknown key.
  const MeshSetElement* Find(std::string_view key);
  MeshAnimator* FindAnimator(std::string_view key);
  // Empty for what is not below it.
  std::string GetKey(const Engine::Component& component) const;

  // These stop and hide all the others. An unknown key hides them all.
  void Jump(std::string_view key, int frame);
  void Play(std::string_view key);
  void Play(std::string_view key, int frame);
  void Stop(std::string_view key);
  // The same, with calls of your own: first for each of the others, before it is hidden; then for the
  // element, after it was shown.
  void Activate(const MeshSetElement* element, const Block& activate, const Block& deactivate = StopAnimator);
  void Activate(std::string_view key, const Block& activate, const Block& deactivate = StopAnimator) {
    Activate(Find(key), activate, deactivate);
  }
  // The last one that was activated; null at first.
  const MeshSetElement* GetActiveElement() const { return m_ActiveElement; }

  void OnCreate() override { GetElements(); }

 private:
  static void StopAnimator(const MeshSetElement& element);
  void ActivateAnimator(std::string_view key, const std::function<void(MeshAnimator&)>& step);

  bool m_HasElements = false;
  std::vector<MeshSetElement> m_Elements;
  const MeshSetElement* m_ActiveElement = nullptr;
};

}  // namespace KippoEngine
