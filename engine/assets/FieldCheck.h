#pragma once

#include "engine/core/Fields.h"

namespace Engine {

// Validation for the content builder: finds a slip that reading the fields alone lets pass, and that would
// show only in play. Define it at the top level of the class's source file:
//
//   const FieldCheck s_HasPond([](Object& object, const Json& written, FieldReader& reader) {
//     if (Cast<Frog>(&object) && !written.Find("Pond")) reader.Fail("it needs a Pond");
//   });
//
// It is called for each component and settings asset when its fields were read; `written` are those that the
// file names. Between reader.Enter("Pond") and Leave, a problem names the line of that field.
class FieldCheck {
 public:
  using Function = void (*)(Object& object, const Json& written, FieldReader& reader);

  explicit FieldCheck(Function function) : m_Function(function), m_Next(s_First) { s_First = this; }
  FieldCheck(const FieldCheck&) = delete;
  FieldCheck& operator=(const FieldCheck&) = delete;

  static void RunAll(Object& object, const Json& written, FieldReader& reader) {
    for (const FieldCheck* check = s_First; check; check = check->m_Next)
      check->m_Function(object, written, reader);
  }

 private:
  inline static const FieldCheck* s_First = nullptr;

  Function m_Function;
  const FieldCheck* m_Next;
};

}  // namespace Engine
