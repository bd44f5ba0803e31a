#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/app/play/IPlayGuide.h"
#include "engine/app/play/PlayLine.h"
#include "engine/app/play/Stage.h"

namespace Engine {

class Hand;

// An end-to-end test that reads like the story of what a child does; README.md in this folder has its words.
//
//   start scenes/glimmet/park
//   drag Bear onto Carousel/Seat
//   wait Bear in Carousel
class Play {
 public:
  // The name is that of its file. Throws a PlayFailure that names the line.
  Play(std::string name, std::string_view text);

  // The scene that it starts with, or an empty name.
  const std::string& GetScene() const { return m_Scene; }

  // Lets frames pass until the play is over; runFrame answers false when the app has ended. The answer is
  // empty, or names the step that failed and what was there instead.
  std::string Run(IPlayGuide& guide, const std::function<bool()>& runFrame) const;

 private:
  using Action = std::function<void(Stage&, Hand&)>;
  struct Step {
    // "park.play:3: tap Frog"
    std::string Label;
    Action Do;
    // An "if" has these instead: unless it holds, so many steps are skipped.
    Stage::Condition Condition = nullptr;
    size_t BodySize = 0;
  };
  static Action ReadAction(PlayLine& line);
  // Null when the verb is no gesture.
  static Action ReadGesture(const std::string& verb, int finger, PlayLine& line);
  static Action ReadMove(int finger, double seconds, PlayLine& line);

  std::string m_Scene;
  std::vector<Step> m_Steps;
};

}  // namespace Engine
