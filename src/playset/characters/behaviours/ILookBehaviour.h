#pragma once

#include "playset/characters/behaviours/IRigBehaviour.h"
#include "playset/characters/looking/ILookTarget.h"

namespace KippoPlayset::Rigs::Behaviours {

// A behaviour that looks at something.
class ILookBehaviour : public virtual IRigBehaviour {
 public:
  // May be null.
  virtual Looking::ILookTarget* GetTarget() const = 0;
  virtual void SetTarget(Looking::ILookTarget* target) = 0;
};

}  // namespace KippoPlayset::Rigs::Behaviours
