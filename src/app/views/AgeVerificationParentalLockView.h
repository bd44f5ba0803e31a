#pragma once

#include <array>
#include <optional>
#include <vector>

#include "app/views/View.h"
#include "engine/assets/AssetHandle.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "localization/references/LocalizedStringReference.h"

namespace KippoApp {

enum class AgeVerificationStatus { Unknown = 0, Pass = 1, Fail = 2 };

// The parents' gate: it asks for a year of birth, typed on a keypad. With the fourth digit it passes, or the
// digits shake and are cleared. Nothing is stored. templates/parents-gate/gate.yaml is the app's.
//
// It only tells what happened: whoever shows it sets the three actions, and makes it disappear. Like all in a
// canvas, it keeps presses from the buttons behind it, but not from the touch areas of a scene.
//
// Any of its buttons and texts may be missing.
class AgeVerificationParentalLockView : public View {
 public:
  using Action = Engine::Callback<void()>;
  static constexpr int DigitCount = 4, KeyCount = 10;
  // The value of the key that takes a digit away.
  static constexpr int Backspace = -1;

  static void Declare(Engine::ClassBuilder& c);

  const Action& GetPassAction() const { return m_PassAction; }
  void SetPassAction(Action action) { m_PassAction = std::move(action); }
  const Action& GetFailAction() const { return m_FailAction; }
  void SetFailAction(Action action) { m_FailAction = std::move(action); }
  const Action& GetCancelAction() const { return m_CancelAction; }
  void SetCancelAction(Action action) { m_CancelAction = std::move(action); }
  // The ages that pass, both included. If they make no range, nothing passes and nothing fails.
  int GetMinAge() const { return m_MinAge; }
  void SetMinAge(int age) { m_MinAge = age; }
  int GetMaxAge() const { return m_MaxAge; }
  void SetMaxAge(int age) { m_MaxAge = age; }

  // It always comes empty, so that nobody finds the digits of the last grown-up.
  Engine::FrameTask Appear(bool animated) override;
  Engine::FrameTask Disappear(bool animated) override;
  void Repaint() override;
  // These three call their actions; Fail then clears.
  virtual void Cancel();
  virtual void Fail();
  virtual void Pass();
  virtual void Clear();

  // ---- The digits ----

  // A press of a key: a digit, or Backspace. Ignored while the view's group is not interactable.
  void Add(int value);
  const std::vector<int>& GetValues() const { return m_Values; }
  // -1 where there is none.
  int ValueAt(int index) const;
  // Works out year, age and status: -1, -1 and Unknown until all digits are there.
  void Recalculate();
  int GetYear() const { return m_Year; }
  void SetYear(int year) { m_Year = year; }
  int GetAge() const { return m_Age; }
  void SetAge(int age) { m_Age = age; }
  AgeVerificationStatus GetStatus() const { return m_Status; }
  void SetStatus(AgeVerificationStatus status) { m_Status = status; }

  // ---- Its parts; null where there is none ----

  Engine::Button* KeypadButtonAt(int digit) const;
  Engine::Button* GetBackspaceButton() const { return m_BackspaceButton.Get(); }
  Engine::Button* GetCancelButton() const { return m_CancelButton.Get(); }
  // The slots for the digits, from the left.
  Engine::Label* YearTextAt(int index) const;
  Engine::Label* GetTitleText() const { return m_TitleText.Get(); }
  Engine::Label* GetInstructionText() const { return m_InstructionText.Get(); }
  Engine::Label* GetPrivacyText() const { return m_PrivacyText.Get(); }
  Engine::Transform* GetShakeContainer() const { return m_ShakeContainer.Get(); }

  // A key that is held lets go of its finger.
  static void ResetKeypadButton(Engine::Button* button);
  void ResetAllKeypadButtons();
  // Gives the keys the colour of the slot that the next digit goes into.
  void UpdateKeypadPressedColor();
  // Shakes the digits, calls back, and takes no presses meanwhile.
  Engine::FrameTask Shake(Action callback);
  // Moves the digits to that local x.
  Engine::FrameTask SmoothMoveHorizontal(float xTarget, float duration);

  void OnStart() override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  // What a shake has to put back.
  struct BeforeShake {
    bool WasInteractable;
    float X;
  };

  bool HasValidAges() const { return 0 <= m_MinAge && m_MinAge <= m_MaxAge; }
  void Call(const Action& action) const;
  void RepaintText(Engine::Label* label, std::string_view key, std::string_view fallback) const;
  void StartKeypadColorTask();
  Engine::FrameTask UpdateKeypadColorInNextFrame();
  void SetShakeX(float x) const;
  void EndShake();

  int m_MinAge = 18, m_MaxAge = 100;
  Engine::AssetHandle<KippoLocalization::LocalizedStringReference> m_StringReference;
  Engine::Ref<Engine::Transform> m_ShakeContainer;
  Engine::Ref<Engine::Button> m_BackspaceButton, m_CancelButton;
  // By their digits. Each has an ellipse graphic on its object.
  std::vector<Engine::Ref<Engine::Button>> m_KeypadButtons;
  Engine::Ref<Engine::Label> m_TitleText, m_InstructionText, m_PrivacyText;
  std::vector<Engine::Ref<Engine::Label>> m_YearTexts;
  // Of a slot with a digit.
  Engine::Color m_UnhighlightedColor;
  // Of the empty slots: what they had before they were first painted.
  std::array<std::optional<Engine::Color>, DigitCount> m_HighlightedColors;

  std::vector<int> m_Values;
  int m_Age = 0, m_Year = 0;
  AgeVerificationStatus m_Status = AgeVerificationStatus::Unknown;
  Action m_CancelAction, m_FailAction, m_PassAction;
  std::optional<BeforeShake> m_BeforeShake;
};

}  // namespace KippoApp
