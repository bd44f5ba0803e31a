#pragma once

#include "engine/core/Curve.h"
#include "playset/core/motion/Moveable.h"

namespace KippoPlayset::Audio {

// Where a piece of music or a voice comes from, for the MusicManager.
class IAudioProximityPoint {
 public:
  virtual ~IAudioProximityPoint() = default;
  virtual Core::Moveable* GetMoveable() const = 0;
  // How far from the middle of the screen the curve ends.
  virtual float GetAudioRolloffDistance() const = 0;
  // From 0 to 1.
  virtual float GetVolume() const = 0;
  virtual void SetVolume(float volume) = 0;
  // The volume factor over the share of that distance.
  virtual const Engine::Curve& GetRolloffCurve() const = 0;
};

}  // namespace KippoPlayset::Audio
