/*
 * Runs the game as a state machine that UpdateDriver steps: Start fills the list of active moles,
 * Draw picks some of them, Play moves these, and Paused holds them until m_ResumeTime. Boops come
 * in from the moles' events, take a mole off both lists and start a task that lights its lights.
 * The task that finds no active mole left and all lights lit sets Win, in which UpdateDriver does
 * nothing and the winning tasks have control. They end in ResetGame, which leads back to Start.
 */
#include "playsets/glimmet/moles/BoopAMoleDriver.h"

#include "engine/core/Fields.h"
#include "engine/core/Random.h"
#include "engine/frame/Clock.h"
#include "playset/core/audio/AudioUtil.h"
#include "playset/core/spots/SpotManager.h"
#include "playsets/glimmet/utils/ListExtension.h"

using namespace Engine;

namespace Glimmet::Spots::BoopAMole {

constexpr size_t LightsPerMole = 3;

void BoopAMoleDriver::Declare(ClassBuilder& c) {
  c.Field("Moles", &BoopAMoleDriver::m_Moles);
  c.Field("HiddenMoleHeight", &BoopAMoleDriver::m_HiddenMoleHeight);
  c.Field("ActiveMoleHeight", &BoopAMoleDriver::m_ActiveMoleHeight);
  c.Field("Probability1Mole", &BoopAMoleDriver::m_Probability1Mole);
  c.Field("Probability2Moles", &BoopAMoleDriver::m_Probability2Moles);
  c.Field("MoleSpeedRange", &BoopAMoleDriver::m_MoleSpeedRange);
  c.Field("MolePauseRange", &BoopAMoleDriver::m_MolePauseRange);
  c.Field("MoleSpeedIncreaseOnVictory", &BoopAMoleDriver::m_MoleSpeedIncreaseOnVictory);
  c.Field("MolePauseTimeDecreaseOnVictory", &BoopAMoleDriver::m_MolePauseTimeDecreaseOnVictory);
  c.Field("Lights", &BoopAMoleDriver::m_Lights);
  c.Field("BoopLightDuration", &BoopAMoleDriver::m_BoopLightDuration);
  c.Field("WinLightDelay", &BoopAMoleDriver::m_WinLightDelay);
  c.Field("WinBlinkDelay", &BoopAMoleDriver::m_WinBlinkDelay);
  c.Field("WinBlinkDuration", &BoopAMoleDriver::m_WinBlinkDuration);
  c.Field("WinBlinkEndDuration", &BoopAMoleDriver::m_WinBlinkEndDuration);
  c.Field("NumLightBlinksWin", &BoopAMoleDriver::m_NumLightBlinksWin);
  c.Field("DingAudio", &BoopAMoleDriver::m_DingAudio);
  c.Field("PrizeAudio", &BoopAMoleDriver::m_PrizeAudio);
  c.Field("PitchRange", &BoopAMoleDriver::m_PitchRange);
  c.Field("PitchIncreaseOnWin", &BoopAMoleDriver::m_PitchIncreaseOnWin);
}

void BoopAMoleDriver::OnStart() {
  // Speed, pause and pitch are set back only here. ResetGame leaves them alone, so what the wins
  // have changed outlasts a new OnEnable.
  m_MoleSpeed = m_MoleSpeedRange.X;
  m_MolePauseTime = m_MolePauseRange.Y;
  m_PrizePitch = m_PitchRange.X;
}

void BoopAMoleDriver::OnEnable() {
  RegisterWith(KippoPlayset::Spots::SpotManager::GetInstance());
  for (Mole& mole : m_Moles) Subscribe<&Mole::OnBoop, &BoopAMoleDriver::OnBoop>(mole);
  ResetGame();
  HideMoles();
}

void BoopAMoleDriver::ResetGame() {
  StopAllTasks();
  m_State = GameState::Start;
  m_ActiveMoles.clear();
  m_MovingMoles.clear();
  SetLights(false);
}

void BoopAMoleDriver::HideMoles() {
  for (Mole& mole : m_Moles) mole.SetLocalHeight(m_HiddenMoleHeight);
}

void BoopAMoleDriver::UpdateDriver() {
  switch (m_State) {
    case GameState::Start:
      return StartGame();
    case GameState::Draw:
      return DrawMoles();
    case GameState::Play:
      return MoveMoles();
    case GameState::Paused:
      if (Engine::Time::GetTime() >= m_ResumeTime) ResumeGame();
      return;
    case GameState::Win:
      return;
  }
}

void BoopAMoleDriver::StartGame() {
  for (Mole& mole : m_Moles) {
    mole.IsBooped = false;
    m_ActiveMoles.push_back(&mole);
  }
  m_State = GameState::Draw;
}

void BoopAMoleDriver::DrawMoles() {
  float chance = Random::Value();
  // The second limit is the sum of both chances. With 0.6 and 0.3, a value of 0.5 gives one mole,
  // 0.7 gives two and 0.95 gives three.
  size_t count = chance < m_Probability1Mole ? 1 : chance < m_Probability1Mole + m_Probability2Moles ? 2 : 3;
  // Starts from all moles not yet booped, so each of them gets a new look and its direction back,
  // also those that are not drawn.
  m_MovingMoles = m_ActiveMoles;
  for (const Ref<Mole>& mole : m_MovingMoles) {
    mole->IsMovingUp = true;
    mole->SwitchMole();
  }
  Utils::ListExtension::Shuffle(m_MovingMoles);
  // Shuffling and cutting draws no mole twice. The smaller number counts: with two moles left, a
  // draw of three gives two, where a larger resize would add empty references.
  m_MovingMoles.resize(std::min(count, m_MovingMoles.size()));
  for (const Ref<Mole>& mole : m_MovingMoles) mole->PlayAudio(true);
  m_State = GameState::Play;
}

void BoopAMoleDriver::MoveMoles() {
  // Empty once the drawn moles have all been booped. When no active mole is left either, the state
  // goes to and fro between Draw and Play until the light task sets Win.
  if (m_MovingMoles.empty()) m_State = GameState::Draw;
  for (const Ref<Mole>& mole : m_MovingMoles) {
    if (!mole->IsMovingUp) {
      if (Lower(*mole)) m_State = GameState::Draw;
      continue;
    }
    float height = mole->GetLocalHeight() + m_MoleSpeed;
    mole->SetLocalHeight(std::min(height, m_ActiveMoleHeight.Y));
    // Tests the height before it was cut off, so an overshoot counts as arrival. With the top at 2
    // and a speed of 0.3, a mole at 1.9 reaches 2.2, is put at 2 and turns.
    if (height < m_ActiveMoleHeight.Y) continue;
    mole->IsMovingUp = false;
    m_State = GameState::Paused;
    m_ResumeTime = Engine::Time::GetTime() + m_MolePauseTime;
  }
}

// Stops at the lower turning height, not at the hidden one. A mole that is already there answers
// true again, on which DescendMoles relies.
bool BoopAMoleDriver::Lower(Mole& mole) {
  float height = mole.GetLocalHeight() - m_MoleSpeed;
  mole.SetLocalHeight(std::max(height, m_ActiveMoleHeight.X));
  if (height > m_ActiveMoleHeight.X) return false;
  mole.IsMovingUp = true;
  return true;
}

void BoopAMoleDriver::ResumeGame() {
  m_State = GameState::Play;
  // Moles booped during the pause are off this list by now and make no sound of going down.
  for (const Ref<Mole>& mole : m_MovingMoles)
    if (!mole->IsMovingUp) mole->PlayAudio(false);
}

void BoopAMoleDriver::OnBoop(Mole& mole) {
  // The mole has already set its IsBooped, even if the boop is ignored here; StartGame clears it.
  if (m_State == GameState::Start || m_State == GameState::Win) return;
  std::erase(m_ActiveMoles, &mole);
  // Off this list, nothing moves the mole until the winning show, so it stays at the height where
  // it was touched.
  std::erase(m_MovingMoles, &mole);
  for (size_t i = 0; i < m_Moles.size(); ++i)
    if (m_Moles[i] == &mole) StartTask(TurnLightsOn(i));
}

void BoopAMoleDriver::SetLights(bool isOn) {
  for (const Ref<SceneObject>& light : m_Lights) light->SetActive(isOn);
}

void BoopAMoleDriver::Ding() const { KippoPlayset::Audio::AudioUtil::PlayAudio(m_DingAudio.Get()); }

FrameTask BoopAMoleDriver::TurnLightsOn(size_t moleIndex) {
  // Lights go by the mole's place in m_Moles: the mole at index 2 has lights 6, 7 and 8. If the
  // list is too short for all three, none is lit.
  if (size_t first = moleIndex * LightsPerMole; first + LightsPerMole <= m_Lights.size())
    for (size_t i = first; i < first + LightsPerMole; ++i) m_Lights[i]->SetActive(true);
  Ding();
  co_await Seconds(m_BoopLightDuration);
  bool isAllLit =
      std::ranges::all_of(m_Lights, [](const Ref<SceneObject>& light) { return light->IsActive(); });
  // Each boop has its own task, so several may wait at once. The first to find everything done
  // sets Win, and later ones leave because of it, so the show starts once.
  if (!m_ActiveMoles.empty() || !isAllLit || m_State == GameState::Win) co_return;
  m_State = GameState::Win;
  StartTask(WinningAnimation());
}

FrameTask BoopAMoleDriver::WinningAnimation() {
  co_await StartTask(ShowWinningLights());
  // The moles sink at the speed of the game just won, since the new one is set afterwards.
  // ResetGame must come last: it stops the tasks and opens the next game.
  co_await StartTask(DescendMoles());
  m_MoleSpeed = std::min(m_MoleSpeed + m_MoleSpeedIncreaseOnVictory, m_MoleSpeedRange.Y);
  m_MolePauseTime = std::max(m_MolePauseTime - m_MolePauseTimeDecreaseOnVictory, m_MolePauseRange.X);
  if (m_MusicDriver) m_MusicDriver->Win();
  ResetGame();
}

FrameTask BoopAMoleDriver::ShowWinningLights() {
  SetLights(false);
  const size_t count = m_Lights.size();
  // Lights go on from both ends towards the middle. Nine lights take five rounds, the last with
  // index 4 from both sides; six take four, the last going over the middle pair again. The check
  // for zero keeps the indices valid.
  for (size_t i = 0; count > 0 && i <= count / 2; ++i) {
    co_await Seconds(m_WinLightDelay);
    m_Lights[i]->SetActive(true);
    m_Lights[count - 1 - i]->SetActive(true);
    Ding();
  }
  if (auto player = KippoPlayset::Audio::AudioUtil::PlayAudio(m_PrizeAudio.Get()))
    player->GetSource().SetPitch(m_PrizePitch);
  // Raised after use, so the first win sounds at the lowest pitch.
  m_PrizePitch = std::min(m_PrizePitch + m_PitchIncreaseOnWin, m_PitchRange.Y);

  co_await Seconds(m_WinBlinkDelay);
  for (int blink = 0; blink < m_NumLightBlinksWin; ++blink) {
    SetLights(false);
    co_await Seconds(m_WinBlinkDuration);
    SetLights(true);
    Ding();
    co_await Seconds(m_WinBlinkDuration);
  }
  co_await Seconds(m_WinBlinkEndDuration);
}

// One mole in each frame, so they sink more slowly than in the game.
FrameTask BoopAMoleDriver::DescendMoles() {
  for (bool isDone = false; !isDone;) {
    isDone = true;
    for (size_t i = 0; i < m_Moles.size(); ++i) {
      if (!Lower(*m_Moles[i])) isDone = false;
      // Waits after every mole, also one that is down. With five moles, each moves in every fifth
      // frame.
      co_await NextFrame();
    }
  }
}

}  // namespace Glimmet::Spots::BoopAMole

ENGINE_CLASS(Glimmet::Spots::BoopAMole::BoopAMoleDriver)
