#pragma once

#include <memory>

#include "engine/assets/Asset.h"
#include "engine/scene/SceneObject.h"

namespace Engine {

// A tree of scene objects to make copies of, with Clone. Its own objects never become active: they get no
// callbacks.
class Template final : public Asset {
 public:
  Template();
  ~Template() override;

  SceneObject& GetRoot() const { return *m_Root; }
  void SetRoot(std::unique_ptr<SceneObject> root);

 protected:
  void EndAllReferences() override;

 private:
  std::unique_ptr<SceneObject> m_Root;
};

}  // namespace Engine
