/*
 * Evaluates curves and gradients, and reads them from JSON through FieldKind, as fields in files
 * are read. The Read helper checks the reported problem along with the value, so a call whose
 * result is ignored is still a test.
 */
#include "engine/core/Curve.h"

#include <gtest/gtest.h>

#include "engine/core/Gradient.h"

using namespace Engine;

namespace {

// Keeps the last problem and finds no object, asset or layer.
struct Reader final : FieldReader {
  std::string Problem;
  void Fail(std::string_view problem) override { Problem = problem; }
  Object* FindObject(std::string_view) override { return nullptr; }
  Object* FindAsset(std::string_view, const ClassInfo&) override { return nullptr; }
  int FindLayer(std::string_view) override { return -1; }
};

template <class T>
T Read(const char* text, std::string problem = {}) {
  Reader reader;
  T value;
  FieldKind<T>::Read(Json::Parse(text), value, reader);
  // The expected problem is only the beginning of the message. An empty one would match anything
  // here, so the next line demands that there is none.
  EXPECT_EQ(reader.Problem.substr(0, problem.size()), problem) << text;
  EXPECT_EQ(reader.Problem.empty(), problem.empty()) << text << reader.Problem;
  return value;
}

TEST(CurveTest, GoesThroughItsKeysAndStaysAtTheEnds) {
  Curve ease = Curve::EaseInOut(0, 1, 1, 0);
  // Flat at both ends, it falls along 1 - 3t² + 2t³: at 0.25 that is 1 - 0.1875 + 0.03125 =
  // 0.84375.
  for (float t : {0.0f, 0.25f, 0.5f, 1.0f}) EXPECT_FLOAT_EQ(ease.Evaluate(t), 1 - 3 * t * t + 2 * t * t * t);
  EXPECT_EQ(ease.Evaluate(-1), 1);
  EXPECT_EQ(ease.Evaluate(2), 0);
  EXPECT_EQ(Curve().Evaluate(1), 0);
}

TEST(CurveTest, FilesGiveStraightLinesOrSlopes) {
  Curve straight = Read<Curve>("[[0, 0], [2, 4], [3, 0]]");
  // Without slopes the keys are joined by straight lines: 2.5 lies halfway from 4 down to 0, which
  // gives 2.
  for (auto [time, value] : {std::pair(0.5f, 1.0f), {1.5f, 3.0f}, {2.5f, 2.0f}})
    EXPECT_FLOAT_EQ(straight.Evaluate(time), value);
  EXPECT_EQ(Read<Curve>("[[0, 1, 0], [1, 0, 0, 5]]"), Curve({{0, 1, 0, 0}, {1, 0, 0, 5}}));
  // Equal times are refused too, not just falling ones.
  Read<Curve>("[[1, 0], [1, 1]]", "keys in order of time");
  Read<Curve>("[[1, \"a\"]]", "keys of the form");
  Read<Curve>("3", "list of keys");
}

TEST(CurveTest, GradientsMixColours) {
  Gradient gradient = Read<Gradient>("[[0, \"#000000\"], [0.5, \"#ff000000\"]]");
  // The last two digits are the opacity. Halfway from opaque black to fully clear red, both red
  // and opacity are 0.5.
  EXPECT_EQ(gradient.Evaluate(0.25f), Color(0.5f, 0, 0, 0.5f));
  EXPECT_EQ(gradient.Evaluate(1), Color(1, 0, 0, 0));
  Read<Gradient>("[[0, \"red\"]]", "colour such as");
}

}  // namespace
