#pragma once

namespace KippoTouch {

// What a touch does in the present frame. The values are those of Engine::FingerPhase.
enum class TouchPhase { Began = 0, Moved = 1, Stationary = 2, Ended = 3, Cancelled = 4 };

}  // namespace KippoTouch
