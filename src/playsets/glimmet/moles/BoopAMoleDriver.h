#pragma once

#include "playset/core/spots/ISpotDriver.h"
#include "playsets/glimmet/moles/BoopAMoleMusicDriver.h"
#include "playsets/glimmet/moles/Mole.h"

namespace Glimmet::Spots::BoopAMole {

// A game that cannot be lost: moles pop up, one, two or three at a time, and one that is touched stays up and
// lights its three lights. When all are lit there is a show, and the next game is a little faster. There must
// be three lights for each mole.
class BoopAMoleDriver final : public Engine::Component, public virtual KippoPlayset::Spots::ISpotDriver {
 public:
  // Draw picks the moles that come up next, and takes one frame. Paused is their stay at the top.
  enum class GameState { Start, Draw, Play, Win, Paused };

  static void Declare(Engine::ClassBuilder& c);
  GameState GetState() const { return m_State; }

  void OnStart() override;
  void OnEnable() override;
  void OnDisable() override { HideMoles(); }
  void UpdateDriver() override;

 private:
  void ResetGame();
  void HideMoles();
  void StartGame();
  void DrawMoles();
  void MoveMoles();
  void ResumeGame();
  void OnBoop(Mole& mole);
  // True when it is down.
  bool Lower(Mole& mole);
  void SetLights(bool isOn);
  void Ding() const;
  Engine::FrameTask TurnLightsOn(size_t moleIndex);
  Engine::FrameTask WinningAnimation();
  Engine::FrameTask ShowWinningLights();
  Engine::FrameTask DescendMoles();

  Engine::AllInChildren<Mole> m_Moles{this};
  // Local heights: before the game; and where a mole turns, below and above.
  float m_HiddenMoleHeight = 0;
  Engine::Vector2 m_ActiveMoleHeight;
  // What is left is the chance of three.
  float m_Probability1Mole = 0.6f, m_Probability2Moles = 0.3f;
  // In units per step, and in seconds. The first game has the lowest speed and the longest pause.
  Engine::Vector2 m_MoleSpeedRange, m_MolePauseRange;
  float m_MoleSpeedIncreaseOnVictory = 0, m_MolePauseTimeDecreaseOnVictory = 0;

  std::vector<Engine::Ref<Engine::SceneObject>> m_Lights;
  // The times of the show, in seconds: from the last boop to its start; from one pair of lights to the next;
  // before, of each half of, and after the blinks.
  float m_BoopLightDuration = 0.6f, m_WinLightDelay = 0.15f;
  float m_WinBlinkDelay = 0.4f, m_WinBlinkDuration = 0.2f, m_WinBlinkEndDuration = 0.5f;
  int m_NumLightBlinksWin = 3;

  Engine::Ref<Engine::SceneObject> m_DingAudio, m_PrizeAudio;
  // Of the prize sound.
  Engine::Vector2 m_PitchRange{1, 1};
  float m_PitchIncreaseOnWin = 0;
  Engine::InChildren<BoopAMoleMusicDriver> m_MusicDriver{this};

  GameState m_State = GameState::Start;
  float m_MoleSpeed = 0, m_MolePauseTime = 0, m_PrizePitch = 1;
  // When the pause ends. No task, because the game runs all the time and must not allocate.
  float m_ResumeTime = 0;
  // Those not yet booped, and those of them that were drawn.
  std::vector<Engine::Ref<Mole>> m_ActiveMoles, m_MovingMoles;
};

}  // namespace Glimmet::Spots::BoopAMole
