#pragma once

#include <gtest/gtest.h>

#include "engine/core/Fields.h"

namespace Engine::Testing {

// Sets fields of a component or asset as a scene file does.
inline void SetFields(Object& object, const Json& values) {
  struct Reader final : FieldReader {
    void Fail(std::string_view problem) override { ADD_FAILURE() << GetPlace() << ": " << problem; }
    Object* FindObject(std::string_view path) override { return FailToFind(path); }
    Object* FindAsset(std::string_view identifier, const ClassInfo&) override {
      return FailToFind(identifier);
    }
    int FindLayer(std::string_view) override { return -1; }
    Object* FailToFind(std::string_view name) {
      Fail(name);
      return nullptr;
    }
  } reader;
  ReadFields(object.GetClass()->GetFields(), &object, values, reader);
}

}  // namespace Engine::Testing
