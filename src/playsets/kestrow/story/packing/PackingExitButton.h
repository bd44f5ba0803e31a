#pragma once

#include "playsets/kestrow/story/garage/ContinueButton.h"

namespace Kestrow::Packing {

// Ends the packing scene that it lies in, however little is packed.
class PackingExitButton final : public Garage::ContinueButton {
 protected:
  void OnTap() override;
};

}  // namespace Kestrow::Packing
