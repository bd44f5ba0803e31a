/*
 * Drives the app's age gate as a user would, with finger presses on its on-screen keys, and checks
 * what it shows and which action it calls. The fixture clones the gate from its template, notes
 * its colours, sets three actions that each append a letter, and then shows it. Type and TypeAge
 * turn text or an age into taps, and each tap runs frames so that the gate can react. A right year
 * passes during the taps, while a wrong one first shakes, so tests that expect a failure have to
 * run further frames.
 */
#include <set>

#include "app/views/AgeVerificationParentalLockView.h"
#include "engine/assets/Resources.h"
#include "engine/assets/Template.h"
#include "engine/drawing/Camera.h"
#include "engine/input/InputSystem.h"
#include "localization/Locale.h"
#include "tests/ui/CanvasFixture.h"
#include "ui/EllipseGraphic.h"
#include "utils/dates/DateTimeUtil.h"

using namespace Engine;
using namespace KippoApp;
using KippoLocalization::Language;
using KippoLocalization::Locale;
using testing::ElementsAre;
using Gate = AgeVerificationParentalLockView;

namespace {

// The app's own gate, shown in English.
struct ParentsGateTest : CanvasFixture {
  Gate& gate =
      *Clone(Resources::Load<Template>("templates/parents-gate/gate")->GetRoot(), &canvas.GetSceneObject())
           .GetComponent<Gate>();
  // std::stoi stops at the first character that is no digit, so this takes the year from a date
  // text that begins with it.
  const int thisYear = std::stoi(KippoUtils::DateTimeUtil::ToString(KippoUtils::DateTimeUtil::Now()));
  // Read before the constructor shows the gate, while no digit has been typed, because a slot
  // changes its colour once it is filled.
  const Color firstColor = gate.YearTextAt(0)->GetColor(), secondColor = gate.YearTextAt(1)->GetColor();
  // A letter for each action that was called.
  std::string actions;

  ParentsGateTest() {
    Locale::SetCurrent(Locale("en"));
    gate.SetPassAction([this] { actions += 'P'; });
    gate.SetFailAction([this] { actions += 'F'; });
    gate.SetCancelAction([this] { actions += 'C'; });
    Show();
  }
  void Show() {
    gate.GetSceneObject().SetActive(true);
    gate.StartTask(gate.Appear(false));
    Run();
  }
  Vector2 GetPoint(const Button* button) {
    return canvas.GetCamera().SceneToScreen(button->GetTransform().GetPosition()).XY();
  }
  void Tap(const Button* button) {
    InputSystem::Get().FingerDown(1, GetPoint(button));
    InputSystem::Get().FingerUp(1, GetPoint(button));
    Run(2);
  }
  // "<" is backspace.
  void Type(std::string_view keys) {
    for (char key : keys) Tap(key == '<' ? gate.GetBackspaceButton() : gate.KeypadButtonAt(key - '0'));
  }
  // Padded to four digits so that it fills every slot: an age equal to this year is typed as 0000,
  // and an age of -1 as next year.
  void TypeAge(int age) { Type(Format("{0:D4}", thisYear - age)); }
  std::string GetShown() const {
    std::string shown;
    for (int i = 0; i < Gate::DigitCount; ++i) shown += gate.YearTextAt(i)->GetText();
    return shown;
  }
  Color GetKeyColor() const {
    return gate.KeypadButtonAt(7)->GetComponent<KippoUI::EllipseGraphic>()->GetColor();
  }
  float GetShakeX() const { return gate.GetShakeContainer()->GetLocalPosition().X; }
};

TEST_F(ParentsGateTest, LetsThroughThoseOfTheRightAge) {
  // Both limits count as right: 18 and 100 pass, 17 and 101 do not. The age is the plain
  // difference of the years.
  for (auto [age, action] :
       {std::pair(46, "P"), {18, "P"}, {100, "P"}, {17, "F"}, {101, "F"}, {-1, "F"}, {thisYear, "F"}}) {
    Show();
    actions.clear();
    TypeAge(age);
    EXPECT_EQ(gate.GetYear(), thisYear - age);
    EXPECT_EQ(gate.GetAge(), age);
    // Longer than the shake of about 21 frames, after which the fail action is called.
    Run(40);
    EXPECT_EQ(actions, action) << age;
  }
  EXPECT_THAT(logged, ElementsAre());
}

TEST_F(ParentsGateTest, EachKeyTypesTheDigitThatItShows) {
  for (int digit = 0; digit < Gate::KeyCount; ++digit) {
    Tap(gate.KeypadButtonAt(digit));
    EXPECT_EQ(GetShown(), gate.KeypadButtonAt(digit)->GetComponentInChildren<Label>()->GetText() + "···");
    // One more backspace than there are digits, so the second one meets an empty entry and must
    // change nothing for the next round.
    Type("<<");
  }
  Tap(gate.GetCancelButton());
  EXPECT_EQ(actions, "C");
}

TEST_F(ParentsGateTest, TheKeysHaveTheColourOfTheNextSlot) {
  EXPECT_EQ(GetKeyColor(), firstColor);
  Type("1");
  Run();
  EXPECT_NE(gate.YearTextAt(0)->GetColor(), firstColor);
  EXPECT_EQ(GetKeyColor(), secondColor);
  Type("<");
  Run();
  EXPECT_EQ(gate.YearTextAt(0)->GetColor(), firstColor);
  EXPECT_EQ(GetKeyColor(), firstColor);
}

TEST_F(ParentsGateTest, AWrongYearShakesTakesNoPressesAndIsCleared) {
  float rest = GetShakeX();
  TypeAge(6);
  std::string typed = GetShown();
  std::vector<float> turns;
  int frames = 0;
  // The bound of 100 ends the loop should the fail action never come.
  for (; actions.empty() && frames < 100; ++frames) {
    EXPECT_EQ(GetShown(), typed);
    // Goes straight to the gate, past the buttons, so it is the gate itself that must refuse input
    // during the shake.
    gate.Add(Gate::Backspace);
    Run();
    float x = std::round(GetShakeX() - rest);
    // Keeps only the outermost points, and each once while it lasts, which leaves five swings that
    // begin to the left.
    if (std::abs(x) == 10 && (turns.empty() || turns.back() != x)) turns.push_back(x);
  }
  EXPECT_THAT(turns, ElementsAre(-10, 10, -10, 10, -10));
  EXPECT_NEAR(frames, 21, 3);
  EXPECT_EQ(GetShakeX(), rest);
  EXPECT_EQ(GetShown(), "····");
  EXPECT_EQ(gate.GetStatus(), AgeVerificationStatus::Unknown);
  Run();
  EXPECT_EQ(GetKeyColor(), firstColor);
  TypeAge(30);
  EXPECT_EQ(actions, "FP");
}

TEST_F(ParentsGateTest, APassHoldsUntilADigitIsTakenAway) {
  TypeAge(30);
  // A fifth digit finds no free slot: it neither replaces one nor calls the action again.
  Type("5");
  EXPECT_EQ(gate.GetStatus(), AgeVerificationStatus::Pass);
  EXPECT_EQ(actions, "P");
  Type("<");
  EXPECT_EQ(gate.GetStatus(), AgeVerificationStatus::Unknown);
  EXPECT_EQ(gate.GetYear(), -1);
  EXPECT_EQ(gate.ValueAt(3), -1);
}

TEST_F(ParentsGateTest, AChildDoesNotGetThroughOnTheDigitsOfTheLastGrownUp) {
  TypeAge(40);
  gate.StartTask(gate.Disappear(false));
  Show();
  EXPECT_EQ(GetShown(), "····");
  // If the old digits were still there, this would turn a year such as 1985 into 1981 and pass a
  // second time.
  Type("<1");
  EXPECT_EQ(actions, "P");
}

TEST_F(ParentsGateTest, AShakeThatIsCutShortLeavesNothingBehind) {
  float rest = GetShakeX();
  for (bool isSwitchedOff : {true, false}) {
    actions.clear();
    TypeAge(6);
    Run(2);
    // Makes sure that the shake is really under way, or cutting it short would prove nothing.
    ASSERT_NE(GetShakeX(), rest);
    if (isSwitchedOff) gate.GetSceneObject().SetActive(false);
    Show();
    TypeAge(30);
    // Long enough for the fail action of the cut shake to show up, if it were still pending.
    Run(40);
    EXPECT_EQ(actions, "P") << isSwitchedOff;
    EXPECT_EQ(GetShakeX(), rest) << isSwitchedOff;
    // Empties the year that has passed, so that the next round can type a new one.
    Show();
  }
}

TEST_F(ParentsGateTest, ItsActionsMaySwitchItOff) {
  auto switchOff = [this] { gate.GetSceneObject().SetActive(false); };
  gate.SetPassAction(switchOff);
  gate.SetFailAction(switchOff);
  for (int age : {6, 30}) {
    TypeAge(age);
    Run(40);
    EXPECT_FALSE(gate.GetSceneObject().IsActive()) << age;
    Show();
  }
  EXPECT_THAT(logged, ElementsAre());
}

TEST_F(ParentsGateTest, OneWithoutPartsSaysWhatIsWrong) {
  Gate& bare = Add<Gate>();
  bare.SetMaxAge(17);
  Run();
  // 12 is no digit and is reported. The other four would make up 1980, yet the status stays
  // Unknown with this maximum age.
  for (int value : {1, 9, 12, 8, 0}) bare.Add(value);
  EXPECT_EQ(bare.GetStatus(), AgeVerificationStatus::Unknown);
  bare.Clear();
  bare.SetMaxAge(20);
  for (int value : {0, 0, 0, 0}) bare.Add(value);
  Run(40);
  EXPECT_THAT(logged, ElementsAre("Invalid MinAge or MaxAge", "Invalid value: 12", "Not implemented"));
}

TEST_F(ParentsGateTest, ItsTextsComeInEveryLanguageAndStayLargeEnoughToRead) {
  std::set<std::string> texts;
  for (const Language& language : Language::GetDefaultLanguages()) {
    Locale::SetCurrent(Locale(language.GetIdentifier()));
    gate.Repaint();
    for (Label* label : {gate.GetTitleText(), gate.GetInstructionText(), gate.GetPrivacyText()}) {
      // The script code in front lets languages of different scripts share a text, but within one
      // script a repeated text fails, as a missing translation would.
      EXPECT_TRUE(texts.insert(language.GetScriptCode() + label->GetText()).second) << label->GetText();
      Vector3 size = label->GetDrawnMesh()->GetBounds().Size();
      EXPECT_LE(size.X, label->GetRectTransform().GetRect().Width + 4) << label->GetText();
      // Text that was shrunk to fit the width would fall below half of its nominal size.
      EXPECT_GT(size.Y, label->GetSize() * 0.5f) << label->GetText();
    }
  }
  EXPECT_THAT(logged, ElementsAre());
}

}  // namespace
