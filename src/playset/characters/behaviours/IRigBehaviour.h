#pragma once

namespace KippoPlayset::Rigs::Behaviours {

// A state of a character, or a part of one (see CompoundBehaviour). It is updated once in each step of the
// rig between its activation and its deactivation.
class IRigBehaviour {
 public:
  virtual ~IRigBehaviour() = default;
  virtual void Activate() {}
  virtual void Deactivate() {}
  virtual void UpdateBehaviour() {}
};

}  // namespace KippoPlayset::Rigs::Behaviours
