#pragma once

#include <span>
#include <string>
#include <string_view>

namespace Engine {

// C++ that a play calls by its name: a check of an invariant ("expect check pieces"), or a step that sets
// something up ("do choose Bus"). Define it at the top level of a source file:
//
//   const PlayFunction s_Pieces("pieces", [](PlayFunction::Arguments) -> std::string {
//     for (const Piece* piece : FindComponents<Piece>())
//       if (!piece->GetSocket()) return piece->GetSceneObject().GetPath() + " is in no socket";
//     return {};
//   });
//
// It runs between two frames, and answers with what is wrong, or with nothing.
class PlayFunction {
 public:
  // The words after its name. ObjectQuery finds the objects that they may mean.
  using Arguments = std::span<const std::string>;
  using Function = std::string (*)(Arguments);

  PlayFunction(const char* name, Function function) : m_Name(name), m_Function(function), m_Next(s_First) {
    s_First = this;
  }
  PlayFunction(const PlayFunction&) = delete;
  PlayFunction& operator=(const PlayFunction&) = delete;

  // Null when there is none of that name.
  static Function Find(std::string_view name) {
    for (const PlayFunction* one = s_First; one; one = one->m_Next)
      if (one->m_Name == name) return one->m_Function;
    return nullptr;
  }

 private:
  inline static const PlayFunction* s_First = nullptr;

  const char* m_Name;
  Function m_Function;
  const PlayFunction* m_Next;
};

}  // namespace Engine
