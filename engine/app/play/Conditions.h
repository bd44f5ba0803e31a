#pragma once

#include "engine/app/play/PlayLine.h"
#include "engine/app/play/Stage.h"
#include "engine/core/Json.h"

// What a play can wait for and expect; README.md in this folder lists it. Reading throws a PlayFailure.
namespace Engine::Conditions {

// Something that has a value: "Frog x", "Coin count", "Bank CoinBank.Total", "volume music".
struct Measure {
  std::string Text;
  // Null when there is no such object. Throws a PlayFailure when it has no such field.
  std::function<Json(Stage&)> Take;
};

Stage::Condition Read(PlayLine& line);
// A PlayFunction with its arguments.
Stage::Condition ReadCall(PlayLine& line);
Measure ReadMeasure(PlayLine& line);

}  // namespace Engine::Conditions
