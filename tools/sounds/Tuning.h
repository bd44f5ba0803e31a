#pragma once

#include <span>

namespace Sounds {

// How far a note is off its pitch, in cents, hundredths of a semitone: less than 0 is flat. It tells up to a
// semitone, and goes by the keynote or its octave, whichever is louder: the keynote of a bell is hardly
// there.
double FindDetune(std::span<const float> note, int rate, double hertz);

}  // namespace Sounds
