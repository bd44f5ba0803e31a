/*
 * Hatches or closes the egg on new touches within the crop of "Wobble". Hatch loads and plays in
 * one task, and OnFrame ignores taps while it runs; after that, m_IsOpen decides what the next tap
 * does.
 */
#include "demo/flipbooks/Egg.h"

#include "demo/choir/Touches.h"
#include "engine/core/Log.h"

using namespace Engine;
using KippoEngine::MeshAnimator;
using KippoEngine::MeshSet;

namespace Demo {

void Egg::OnFrame() {
  Bounds crop = Ref<MeshAnimator>(m_Set->FindAnimator("Wobble"))->GetCrop();
  for (const SceneTouch& touch : GetTouches()) {
    // A touch has no depth, so it is given that of the crop's centre, and only X and Y decide.
    if (!touch.IsNew || m_Hatching.IsRunning() ||
        !crop.Contains({touch.Position.X, touch.Position.Y, crop.Center.Z}))
      continue;
    if (m_IsOpen)
      Close();
    else
      m_Hatching = StartTask(Hatch());
  }
}

FrameTask Egg::Hatch() {
  Ref<MeshAnimator> hatch = m_Set->FindAnimator("Hatch"), chick = m_Set->FindAnimator("Chick");
  // The chick has time to load while the shell flies off.
  TaskHandle hatchLoad = hatch->Load(1), chickLoad = chick->Load();
  co_await hatchLoad;
  // When this load fails, m_IsOpen is still false, so the next tap tries to hatch again. After a
  // failed chick it is true, and the next tap closes the egg.
  if (!hatch->IsLoaded()) co_return;
  m_IsOpen = true;
  m_Set->Play("Hatch", 0);
  while (hatch->IsPlaying()) co_await NextFrame();
  co_await chickLoad;
  if (!chick->IsLoaded()) co_return;
  m_Set->Play("Chick", 0);
  Log::Message(this, "{0} has hatched", GetName());
}

void Egg::Close() {
  m_IsOpen = false;
  m_Set->Play("Wobble", 0);
  m_Set->Each([](const KippoEngine::MeshSetElement& element) { element.Animator->Unload(); });
  Log::Message(this, "{0} has closed", GetName());
}

}  // namespace Demo

ENGINE_CLASS(Demo::Egg)
