#pragma once

#include <vector>

#include "engine/core/Fields.h"
#include "engine/core/Json.h"

namespace Engine {

// Something that happens, with the calls that a scene file binds to it. The methods are those that the
// classes declare; a method belongs to the first component of the target that has one of that name, or to the
// object itself:
//
//   Clicked:
//     - {Target: /Title, Method: Start}
//     - {Target: ../Door, Method: SetActive, Argument: true}
class BoundEvent {
 public:
  struct Call {
    Ref<Object> Target;
    const MethodInfo* Method = nullptr;
    Json Argument;
  };

  // Targets that are gone are skipped. What escapes from a call is logged and ends only that call.
  void Invoke() const;

 private:
  friend struct FieldKind<BoundEvent>;
  std::vector<Call> m_Calls;
};

template <>
struct FieldKind<BoundEvent> {
  static void Read(const Json& json, BoundEvent& value, FieldReader& reader);
  static void Copy(const BoundEvent& from, BoundEvent& to, const CopyContext& context);
};

}  // namespace Engine
