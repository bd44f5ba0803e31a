/*
 * Asks for a year of birth and judges the age that follows from it. Each key goes through Add,
 * which changes m_Values, has Recalculate derive year, age and status from them, and repaints. A
 * full year that passes calls the pass action at once; one that fails shakes the container first,
 * then calls the fail action and clears the digits. The group is not interactable during a shake,
 * and EndShake restores it from m_BeforeShake, whether the shake ends by itself or is cut short.
 */
#include "app/views/AgeVerificationParentalLockView.h"

#include "app/views/TransitionUtil.h"
#include "engine/core/Log.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Transform.h"
#include "ui/EllipseGraphic.h"
#include "utils/dates/DateTimeUtil.h"

using namespace Engine;

namespace KippoApp {
namespace {

constexpr std::string_view ShakeTask = "Shake";
constexpr float SwingWay = 10, SwingTime = 0.05f;
constexpr int SwingCount = 5;

int GetCurrentYear() {
  auto today = std::chrono::floor<std::chrono::days>(KippoUtils::DateTimeUtil::Now());
  return static_cast<int>(std::chrono::year_month_day(today).year());
}

template <class T>
T* FindAt(const std::vector<Ref<T>>& parts, int index) {
  // An index below 0 or past the end gives null, so a view with fewer keys or slots simply goes
  // without them.
  return index >= 0 && index < std::ssize(parts) ? parts[static_cast<size_t>(index)].Get() : nullptr;
}

}  // namespace

void AgeVerificationParentalLockView::Declare(ClassBuilder& c) {
  using Self = AgeVerificationParentalLockView;
  c.Field("MinAge", &Self::m_MinAge);
  c.Field("MaxAge", &Self::m_MaxAge);
  c.Field("StringReference", &Self::m_StringReference);
  c.Field("ShakeContainer", &Self::m_ShakeContainer);
  c.Field("BackspaceButton", &Self::m_BackspaceButton);
  c.Field("CancelButton", &Self::m_CancelButton);
  c.Field("KeypadButtons", &Self::m_KeypadButtons);
  c.Field("TitleText", &Self::m_TitleText);
  c.Field("InstructionText", &Self::m_InstructionText);
  c.Field("PrivacyText", &Self::m_PrivacyText);
  c.Field("YearTexts", &Self::m_YearTexts);
  c.Field("UnhighlightedColor", &Self::m_UnhighlightedColor);
}

void AgeVerificationParentalLockView::OnStart() {
  auto wire = [this](Button* button, int value) {
    if (button) button->OnClick.Add(Action([this, value] { Add(value); }, this));
  };
  wire(GetBackspaceButton(), Backspace);
  for (int digit = 0; digit < KeyCount; ++digit) wire(KeypadButtonAt(digit), digit);
  if (m_CancelButton) m_CancelButton->OnClick.Add<&AgeVerificationParentalLockView::Cancel>(*this);
  // Only logged here: Recalculate then keeps the status at Unknown, so neither Pass nor Fail
  // follows.
  if (!HasValidAges()) Log::Error(this, "Invalid MinAge or MaxAge");
  Repaint();
}

void AgeVerificationParentalLockView::OnEnable() { StartKeypadColorTask(); }
void AgeVerificationParentalLockView::OnDisable() { EndShake(); }

// ---- Coming and going ----

FrameTask AgeVerificationParentalLockView::Appear(bool animated) {
  // Before Clear and the slide, so that they start with the container and the group as they were
  // before a shake.
  EndShake();
  Clear();
  return TransitionUtil::SlideIn(*this, animated);
}

FrameTask AgeVerificationParentalLockView::Disappear(bool animated) {
  return TransitionUtil::SlideOut(*this, animated);
}

void AgeVerificationParentalLockView::Call(const Action& action) const {
  if (action)
    action();
  else
    Log::Message(this, "Not implemented");
}

void AgeVerificationParentalLockView::Cancel() { Call(m_CancelAction); }
void AgeVerificationParentalLockView::Pass() { Call(m_PassAction); }
void AgeVerificationParentalLockView::Fail() {
  // Called before Clear, while the failed year and status are still there.
  Call(m_FailAction);
  Clear();
}

// ---- The digits ----

void AgeVerificationParentalLockView::Add(int value) {
  // Also drops keys pressed during a shake, so the digits stay as they are until Fail clears them.
  if (!GetGroup().IsInteractable()) return;
  if (value == Backspace) {
    if (!m_Values.empty()) {
      m_Values.pop_back();
      Recalculate();
      Repaint();
    }
  } else if (value < 0 || value >= KeyCount) {
    Log::Error(this, "Invalid value: {0}", value);
  } else if (m_Values.size() < DigitCount) {
    m_Values.push_back(value);
    Recalculate();
    Repaint();
    if (m_Status == AgeVerificationStatus::Fail)
      StartTask(ShakeTask, Shake(Action::Method<&AgeVerificationParentalLockView::Fail>(*this)));
    else if (m_Status == AgeVerificationStatus::Pass)
      Pass();
  }
  StartKeypadColorTask();
}

void AgeVerificationParentalLockView::Clear() {
  m_Values.clear();
  ResetAllKeypadButtons();
  Recalculate();
  Repaint();
  UpdateKeypadPressedColor();
}

int AgeVerificationParentalLockView::ValueAt(int index) const {
  return index >= 0 && index < std::ssize(m_Values) ? m_Values[static_cast<size_t>(index)] : -1;
}

void AgeVerificationParentalLockView::Recalculate() {
  if (m_Values.size() != DigitCount || !HasValidAges()) {
    m_Year = m_Age = -1;
    m_Status = AgeVerificationStatus::Unknown;
    return;
  }
  m_Year = 0;
  // The digits 1, 9, 8 and 4 build 1, 19, 198 and 1984.
  for (int digit : m_Values) m_Year = m_Year * 10 + digit;
  // Counts years alone: 1984 entered in 2020 makes 36, before the birthday as well as after it.
  m_Age = GetCurrentYear() - m_Year;
  // An age equal to either limit passes.
  m_Status = m_Age < m_MinAge || m_Age > m_MaxAge ? AgeVerificationStatus::Fail : AgeVerificationStatus::Pass;
}

// ---- What it shows ----

Button* AgeVerificationParentalLockView::KeypadButtonAt(int digit) const {
  return FindAt(m_KeypadButtons, digit);
}
Label* AgeVerificationParentalLockView::YearTextAt(int index) const { return FindAt(m_YearTexts, index); }

void AgeVerificationParentalLockView::Repaint() {
  View::Repaint();
  for (int i = 0; i < DigitCount; ++i) {
    Label* slot = YearTextAt(i);
    if (!slot) continue;
    std::optional<Color>& highlighted = m_HighlightedColors[static_cast<size_t>(i)];
    // Taken on the first repaint, before SetColor below can overwrite the slot's own colour.
    if (!highlighted) highlighted = slot->GetColor();
    int digit = ValueAt(i);
    slot->SetText(digit < 0 ? "·" : std::to_string(digit));
    slot->SetColor(digit < 0 ? *highlighted : m_UnhighlightedColor);
  }
  RepaintText(GetTitleText(), "AgeVerificationParentalLock.Title.Text", "Are you a grown-up?");
  RepaintText(GetInstructionText(), "AgeVerificationParentalLock.Instructions.Text",
              "Please enter your year of birth.");
  RepaintText(GetPrivacyText(), "AgeVerificationParentalLock.Privacy.Text",
              "This information is not stored and is only used for age verification.");
}

void AgeVerificationParentalLockView::RepaintText(Label* label, std::string_view key,
                                                  std::string_view fallback) const {
  if (label)
    label->SetText(m_StringReference ? m_StringReference->GetString(key, fallback) : std::string(fallback));
}

void AgeVerificationParentalLockView::ResetKeypadButton(Button* button) {
  if (!button) return;
  button->SetEnabled(false);
  button->SetEnabled(true);
}

void AgeVerificationParentalLockView::ResetAllKeypadButtons() {
  for (int digit = 0; digit < KeyCount; ++digit) ResetKeypadButton(KeypadButtonAt(digit));
}

void AgeVerificationParentalLockView::StartKeypadColorTask() {
  // A Pass just before may have switched the view off. An inactive view starts no task, and
  // OnEnable makes up for it.
  if (GetSceneObject().IsActive()) StartTask(UpdateKeypadColorInNextFrame());
}

FrameTask AgeVerificationParentalLockView::UpdateKeypadColorInNextFrame() {
  co_await NextFrame();
  UpdateKeypadPressedColor();
}

void AgeVerificationParentalLockView::UpdateKeypadPressedColor() {
  // The next slot to fill: after two digits it is index 2. Being empty, it has its highlighted
  // colour, which the keys take over. Past the last slot there is none, and the keys keep theirs.
  const Label* slot = YearTextAt(static_cast<int>(m_Values.size()));
  if (!slot) return;
  for (const Ref<Button>& button : m_KeypadButtons)
    if (auto* ellipse = button ? button->GetComponent<KippoUI::EllipseGraphic>() : nullptr)
      ellipse->SetColor(slot->GetColor());
}

// ---- The shake ----

FrameTask AgeVerificationParentalLockView::Shake(Action callback) {
  // Puts back an unfinished shake, so that the values noted below are not taken from the middle of
  // one.
  EndShake();
  const float rest = m_ShakeContainer ? m_ShakeContainer->GetLocalPosition().X : 0;
  m_BeforeShake = {GetGroup().IsInteractable(), rest};
  GetGroup().SetInteractable(false);
  for (int swing = 0; swing <= SwingCount; ++swing) {
    // With rest at 0 the targets are -10, 10, -10, 10, -10 and 0: five swings and the way back.
    float x = swing == SwingCount ? rest : swing % 2 == 0 ? rest - SwingWay : rest + SwingWay;
    co_await StartTask(ShakeTask, SmoothMoveHorizontal(x, SwingTime));
  }
  callback();
  // If the callback has switched the view off, OnDisable has already ended the shake and this does
  // nothing.
  EndShake();
}

FrameTask AgeVerificationParentalLockView::SmoothMoveHorizontal(float xTarget, float duration) {
  const float start = m_ShakeContainer ? m_ShakeContainer->GetLocalPosition().X : 0;
  for (float elapsed = 0; elapsed < duration;) {
    float u = elapsed / duration;
    // Slow at both ends: a quarter of the time covers about 0.16 of the way, half of it 0.5.
    SetShakeX(Lerp(start, xTarget, u * u * (3 - 2 * u)));
    elapsed += Time::GetFrameStep();
    co_await NextFrame();
  }
  // The loop ends before u reaches 1, so the exact target is set here.
  SetShakeX(xTarget);
}

void AgeVerificationParentalLockView::SetShakeX(float x) const {
  if (!m_ShakeContainer) return;
  Vector3 position = m_ShakeContainer->GetLocalPosition();
  m_ShakeContainer->SetLocalPosition({x, position.Y, position.Z});
}

// Also for one that is cut short, which would else leave the gate deaf for good.
void AgeVerificationParentalLockView::EndShake() {
  // Holds a value only from the start of a shake to its end, so a call at another time changes
  // nothing.
  if (!m_BeforeShake) return;
  StopTask(ShakeTask);
  SetShakeX(m_BeforeShake->X);
  GetGroup().SetInteractable(m_BeforeShake->WasInteractable);
  m_BeforeShake.reset();
}

}  // namespace KippoApp

ENGINE_CLASS(KippoApp::AgeVerificationParentalLockView)
