#pragma once

#include <string_view>

namespace Engine {

// The exception that is being handled, in words that last as long as it does.
struct CurrentException {
  // Both texts are empty when there is none. It allocates nothing, so it also works when memory has run out.
  static CurrentException Describe();

  // Without namespace: "out_of_range".
  std::string_view Type;
  std::string_view Message;
};

}  // namespace Engine
