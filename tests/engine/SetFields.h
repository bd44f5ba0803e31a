#pragma once

#include <gtest/gtest.h>

#include "engine/core/Fields.h"

namespace Engine::Testing {

// Sets fields of a component or asset that was made in code, as a scene file does. Any reference among them
// leads to the target. Whole trees come from scene text; see tests/support/SceneFixture.h.
inline void SetFields(Object& object, const Json& values, Object* target = nullptr) {
  struct Reader final : FieldReader {
    void Fail(std::string_view problem) override { ADD_FAILURE() << GetFieldPath() << ": " << problem; }
    Object* FindObject(std::string_view path) override { return Find(path); }
    Object* FindAsset(std::string_view identifier, const ClassInfo&) override { return Find(identifier); }
    int FindLayer(std::string_view) override { return -1; }
    Object* Find(std::string_view name) {
      if (!Target) Fail(name);
      return Target;
    }
    Object* Target = nullptr;
  } reader;
  reader.Target = target;
  EXPECT_TRUE(values.IsObject()) << "Not parsed, or no JSON: " << values.ToText();
  ReadFields(object.GetClass()->GetFields(), &object, values, reader);
}

}  // namespace Engine::Testing
