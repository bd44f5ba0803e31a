#pragma once

#include <string>

#include "engine/scene/Component.h"

// Options that the settings templates of other stores may carry. This build reads neither.
namespace KippoBiz {

class KindleOptions final : public Engine::Component {};

class iOSOptions final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  std::string AppStoreId;
};

}  // namespace KippoBiz
