#pragma once

#include <gmock/gmock.h>

#include <functional>
#include <stdexcept>
#include <string_view>

#include "engine/core/TypeName.h"
#include "engine/frame/World.h"
#include "engine/scene/Component.h"
#include "engine/scene/Transform.h"
#include "tests/RecordedLog.h"
#include "tests/TemporaryFolder.h"

namespace Engine::Testing {

// Builds a tree from the text of a scene file, and activates it below the parent or at the top of the active
// scene. The text may name the templates, pictures and sounds of content/, also those of playsets. Throws
// when something is wrong with it.
SceneObject& BuildTree(std::string_view text, SceneObject* parent = nullptr);

// The fixture for tests of components: a world, and trees from inline scene text. A test fails when it leaves
// a warning, an error or an exception in the log; log.Take() takes those that it expects.
//
//   Build(R"(
//     Components: {Glimmet.Frog: {Shadow: Shadow}}
//     Children: [{Name: Shadow, Position: [0, -1]}])");
//   Get<Frog>().Hop();
//   Wait(0.5f);
struct SceneFixture : testing::Test {
  static constexpr double FrameTime = 1.0 / 60;

  SceneFixture();
  ~SceneFixture() override;

  // See BuildTree. Without a parent, it becomes the tree in which At and Get look.
  SceneObject& Build(std::string_view text, SceneObject* parent = nullptr);
  // The object at a path such as "Arm/Hand"; without one, the top. Throws when there is none.
  SceneObject& At(std::string_view path = {}) const;
  // Its component. Throws when there is none.
  template <class T>
  T& Get(std::string_view path = {}) const {
    if (T* component = At(path).GetComponent<T>()) return *component;
    throw std::invalid_argument(At(path).GetPath() + " has no " + FullTypeName(typeid(T)));
  }

  void RunFrames(int count = 1);
  void Wait(float seconds);
  // Throws when that takes longer than a minute of frames.
  void RunUntil(const std::function<bool()>& condition);

  TemporaryFolder folder;
  RecordedLog log;
  World world;

 private:
  Ref<SceneObject> m_Top;
};

}  // namespace Engine::Testing
