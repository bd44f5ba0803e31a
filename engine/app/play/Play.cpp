/*
 * Turns the text of a play into steps and runs them one after another against the live app. The
 * constructor does all the reading, so a misspelt verb fails before the first frame, and Run then
 * walks the finished steps. A step is either a closure that holds copies of what it read, because
 * the PlayLine is gone by the time it runs, or the condition of an "if". Steps act through the
 * Stage and the Hand that Run makes afresh. A PlayFailure leaves the constructor as an exception,
 * while Run catches it and returns it as text.
 */
#include "engine/app/play/Play.h"

#include <algorithm>
#include <cstdio>
#include <memory>

#include "engine/app/play/Conditions.h"
#include "engine/app/play/Hand.h"
#include "engine/app/play/Monkey.h"
#include "engine/app/play/Whereabouts.h"
#include "engine/core/Format.h"
#include "engine/drawing/DrawingSystem.h"
#include "engine/drawing/textures/Texture.h"
#include "engine/input/InputSystem.h"
#include "engine/scene/SceneObject.h"

namespace Engine {
namespace {

// The picture may come in a later frame, so the step waits until the callback has filled in the
// result. Both hold it by shared pointer: if the wait times out and this function is left, a late
// callback still has somewhere to write. No value means not drawn yet, false means drawn but not
// written.
void TakeScreenshot(Stage& stage, const std::string& file) {
  auto isSaved = std::make_shared<std::optional<bool>>();
  DrawingSystem::Get().RequestScreenshot([=](const Texture& picture) { *isSaved = picture.SavePng(file); });
  stage.WaitFor([&](Stage&) { return Stage::Finding{isSaved->has_value(), "no picture was drawn"}; });
  if (!**isSaved) throw PlayFailure("cannot write " + file);
}

// The monkey acts once before each frame, so 2 seconds at 60 frames a second give it 120 turns.
void LetMonkeyPlay(Stage& stage, double seconds, uint64_t seed, const std::vector<std::string>& avoided) {
  Monkey monkey(seed, &stage.GetGuide());
  // The queries run anew each time the monkey asks, since the objects that they match may change
  // while it plays.
  monkey.Avoids = [&](const SceneObject& touched) {
    for (const std::string& query : avoided)
      for (const SceneObject* object : stage.Find(query))
        if (touched.IsBelow(*object)) return true;
    return false;
  };
  for (int frames = Stage::ToFrames(seconds); frames > 0; --frames) {
    monkey.Play();
    stage.RunFrames(1);
  }
  // A finger left down would reach into the next step, so it is lifted, and the app gets two
  // frames to respond.
  monkey.LetGo();
  stage.RunFrames(2);
}

Json TakeMeasure(Stage& stage, const Conditions::Measure& measure) {
  Json value = measure.Take(stage);
  if (value.IsNull()) throw PlayFailure("there is no " + measure.Text);
  return value;
}

}  // namespace

Play::Play(std::string name, std::string_view text) {
  std::vector<PlayLine> lines;
  try {
    lines = PlayLine::ReadAll(text);
  } catch (const PlayFailure& failure) {
    // ReadAll begins its messages with the line number, so the name alone goes in front:
    // "park.play" and "7: its "end" is missing" become "park.play:7: its "end" is missing".
    throw PlayFailure(name + ":" + failure.what());
  }
  for (PlayLine& line : lines) {
    // Built before any word is taken, because TakeLast cuts words off the line and GetText would
    // then lack them.
    const std::string label = Format("{0}:{1}: {2}", name, line.GetNumber(), line.GetText());
    try {
      // "start" counts on the first line alone; a later one falls through to ReadAction, which has
      // no such verb and throws. Every other line adds exactly one step, so the body sizes that
      // PlayLine counted fit the indices of m_Steps.
      if (&line == &lines.front() && line.TakeIf("start"))
        m_Scene = line.Take("a scene");
      else if (line.TakeIf("if"))
        m_Steps.push_back({label, nullptr, Conditions::Read(line), line.GetBodySize()});
      else
        m_Steps.push_back({label, ReadAction(line)});
      line.ExpectEnd();
    } catch (const PlayFailure& failure) {
      throw PlayFailure(label + ": " + failure.what());
    }
  }
}

std::string Play::Run(IPlayGuide& guide, const std::function<bool()>& runFrame) const {
  Stage stage(guide, runFrame);
  Hand hand(stage);
  std::string label = "start " + m_Scene;
  try {
    stage.RunFrames(1);
    // Loading gets 60 seconds instead of the default 10. Until the first step begins, failures
    // carry the "start" label.
    if (!m_Scene.empty())
      stage.WaitFor([&](Stage&) { return Stage::Finding{guide.IsReady(), "the scene has not come"}; }, 60);
    for (size_t i = 0; i < m_Steps.size(); ++i) {
      const Step& step = m_Steps[i];
      label = step.Label;
      // A step without Do is an "if". When it does not hold, i jumps to the last step of its body
      // and the loop moves past it: an "if" at 4 with two steps sets i to 6, and the play goes on
      // at 7.
      if (step.Do)
        step.Do(stage, hand);
      else if (!step.Condition(stage).Holds)
        i += step.BodySize;
    }
  } catch (const PlayFailure& failure) {
    return label + ": " + failure.what();
  }
  return {};
}

Play::Action Play::ReadAction(PlayLine& line) {
  // "finger 2 press Frog" names a finger; without the prefix it is finger 1.
  const int finger = line.TakeIf("finger") ? static_cast<int>(line.TakeNumber("the finger")) : 1;
  const std::string whole = line.GetText(), verb = line.Take("what to do");
  if (Action gesture = ReadGesture(verb, finger, line)) return gesture;

  // A number right after "wait" is a plain pause. Anything else is a condition.
  if (verb == "wait" && PlayLine::ToNumber(line.Peek()))
    return [seconds = line.TakeNumber("seconds")](Stage& stage, Hand&) {
      stage.RunFrames(Stage::ToFrames(seconds));
    };
  if (verb == "wait" || verb == "expect") {
    // "within 5" has to come off the end before Conditions::Read sees the line. "expect" has a
    // time-out of 0, so it looks once and lets no frame pass.
    const double timeOut = verb == "wait" ? line.TakeLast("within").value_or(Stage::DefaultTimeOut) : 0;
    return
        [=, condition = Conditions::Read(line)](Stage& stage, Hand&) { stage.WaitFor(condition, timeOut); };
  }
  if (verb == "always")
    return [whole, condition = Conditions::Read(line)](Stage& stage, Hand&) {
      // Checked at once, so that a condition that is false from the start is blamed on this step
      // and not on a later one.
      stage.WaitFor(condition, 0);
      stage.AddInvariant(whole, condition);
    };
  if (verb == "name") {
    const std::string name = line.Take("a name");
    return [name, query = line.Take("an object")](Stage& stage, Hand&) {
      stage.WaitFor(
          [&](Stage&) { return Stage::Finding{stage.FindOne(query) != nullptr, stage.Describe(query)}; });
      stage.Name(name, *stage.FindOne(query));
    };
  }
  if (verb == "note") {
    const std::string name = line.Take("a name");
    return [name, measure = Conditions::ReadMeasure(line)](Stage& stage, Hand&) {
      stage.Notes[name] = TakeMeasure(stage, measure).AsNumber();
    };
  }
  if (verb == "print")
    return [measure = Conditions::ReadMeasure(line)](Stage& stage, Hand&) {
      std::printf("%s: %s\n", measure.Text.c_str(), TakeMeasure(stage, measure).ToText().c_str());
    };
  if (verb == "where")
    return [query = line.Take("an object")](Stage& stage, Hand&) {
      const std::vector<SceneObject*> found = stage.Find(query, true);
      if (found.empty()) std::puts(stage.Describe(query).c_str());
      for (const SceneObject* object : found) std::puts(Whereabouts::Describe(*object).c_str());
    };
  if (verb == "screenshot")
    return [file = line.Take("a file")](Stage& stage, Hand&) { TakeScreenshot(stage, file); };
  if (verb == "back")
    return [](Stage& stage, Hand&) {
      InputSystem::Get().BackKey();
      stage.RunFrames(1);
    };
  if (verb == "monkey") {
    const double seconds = line.TakeNumber("seconds");
    const auto seed = static_cast<uint64_t>(line.TakeIf("seed") ? std::abs(line.TakeNumber("the seed")) : 1);
    const std::vector<std::string> avoided =
        line.TakeIf("avoiding") ? line.TakeRest() : std::vector<std::string>();
    return [=](Stage& stage, Hand&) { LetMonkeyPlay(stage, seconds, seed, avoided); };
  }
  // With a time-out of 0 the call runs exactly once, whether it succeeds or fails.
  if (verb == "do")
    return [call = Conditions::ReadCall(line)](Stage& stage, Hand&) { stage.WaitFor(call, 0); };
  throw PlayFailure("a play cannot \"" + verb + "\"");
}

Play::Action Play::ReadGesture(const std::string& verb, int finger, PlayLine& line) {
  if (verb == "reveal")
    return [=, query = line.Take("an object")](Stage&, Hand& hand) { hand.Reveal(finger, query); };
  if (verb == "release") return [=](Stage&, Hand& hand) { hand.Release(finger); };
  if (verb == "move") return ReadMove(finger, 0.5, line);
  // Returns before it takes another word, so ReadAction can go on with the same line.
  if (verb != "press" && verb != "tap" && verb != "hold" && verb != "drag" && verb != "fling") return nullptr;

  const Hand::Spot spot = Hand::Spot::Read(line.Take("what to touch"));
  if (verb == "press") return [=](Stage&, Hand& hand) { hand.Press(finger, spot); };
  const double held = verb == "hold" ? line.TakeNumber("seconds") : 0.05;
  const Action move = verb == "drag"    ? ReadMove(finger, 0.5, line)
                      : verb == "fling" ? ReadMove(finger, 0.15, line)
                                        : nullptr;
  // A drag stays where it arrived for 0.2 seconds before the finger lifts; a fling lifts right
  // after its move.
  const double rest = verb == "drag" ? 0.2 : 0;
  return [=](Stage& stage, Hand& hand) {
    hand.Press(finger, spot);
    // At least one frame passes between press and release. At 5 frames a second, 0.05 seconds
    // would round to none.
    stage.RunFrames(std::max(Stage::ToFrames(held), 1));
    if (move) move(stage, hand);
    stage.RunFrames(Stage::ToFrames(rest));
    hand.Release(finger);
    stage.RunFrames(1);
  };
}

Play::Action Play::ReadMove(int finger, double seconds, PlayLine& line) {
  // "in 2" comes off the end first, so that the words before it can be read in order. Without it
  // the caller's duration stays.
  seconds = line.TakeLast("in").value_or(seconds);
  if (line.TakeIf("by")) {
    const Hand::Spot way = Hand::Spot::Read(line.Take("metres such as 2,0"));
    if (!way.Query.empty()) throw PlayFailure("metres such as 2,0 expected");
    return [=](Stage&, Hand& hand) { hand.MoveBy(finger, *way.Offset, seconds); };
  }
  const bool isOnto = line.TakeIf("onto");
  if (!isOnto && !line.TakeIf("to")) throw PlayFailure("to, onto or by expected");
  return [=, spot = Hand::Spot::Read(line.Take("where to"))](Stage&, Hand& hand) {
    isOnto ? hand.CarryOnto(finger, spot, seconds) : hand.MoveTo(finger, spot, seconds);
  };
}

}  // namespace Engine
