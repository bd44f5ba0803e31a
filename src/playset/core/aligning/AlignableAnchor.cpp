/*
 * Turns kind names into anchor classes and gives an anchor's scene position without its depth.
 */
#include "playset/core/aligning/AlignableAnchor.h"

#include "engine/scene/Transform.h"

using namespace Engine;

namespace KippoPlayset::Core {

const ClassInfo* AlignableAnchor::FindKind(std::string_view name) {
  // A new kind must join this list to be found by name; the base class is not in it.
  for (const ClassInfo* kind : {&ClassInfo::Of<FootAnchor>(), &ClassInfo::Of<ButtAnchor>()})
    if (name == kind->GetShortName() || name == kind->GetFullName()) return kind;
  return nullptr;
}

Vector2 AlignableAnchor::GetPosition() const { return GetTransform().GetPosition().XY(); }

}  // namespace KippoPlayset::Core

ENGINE_CLASS(KippoPlayset::Core::AlignableAnchor)
ENGINE_CLASS(KippoPlayset::Core::FootAnchor)
ENGINE_CLASS(KippoPlayset::Core::ButtAnchor)
