#pragma once

#include <string_view>

#include "engine/core/Math.h"
#include "engine/scene/Component.h"

namespace KippoPlayset::Core {

// A named point of an Alignable. Its kind is its exact class.
class AlignableAnchor : public Engine::Component {
 public:
  // The kind that a scene file names, "FootAnchor" or by its full name; null when there is none.
  static const Engine::ClassInfo* FindKind(std::string_view name);

  Engine::Vector2 GetPosition() const;
};

// The point that something stands on.
class FootAnchor final : public AlignableAnchor {};
// The point that something sits on.
class ButtAnchor final : public AlignableAnchor {};

}  // namespace KippoPlayset::Core
