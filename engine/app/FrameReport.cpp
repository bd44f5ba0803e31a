#include "engine/app/FrameReport.h"

#include <malloc.h>

#include "engine/assets/AssetStore.h"
#include "engine/core/Format.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Transform.h"
#include "engine/sound/AudioListener.h"
#include "engine/sound/AudioSource.h"
#include "engine/ui/Label.h"

#ifdef __SANITIZE_ADDRESS__
// The sanitizer has a heap of its own.
extern "C" size_t __sanitizer_get_current_allocated_bytes();
#endif

namespace Engine {
namespace {

size_t GetAllocatedBytes() {
#ifdef __SANITIZE_ADDRESS__
  return __sanitizer_get_current_allocated_bytes();
#else
  const struct mallinfo2 heap = mallinfo2();
  return heap.uordblks + heap.hblkhd;
#endif
}

}  // namespace

std::string MakeFrameReport(uint64_t frame) {
  const size_t bytes = GetAllocatedBytes();
  std::string report = Format("{0} scene {1}\n", frame, Scenes::GetActive().GetPath());
  for (const AudioSource* source : FindComponents<AudioSource>())
    if (source->IsPlaying())
      report += Format("{0} sound {1} {2:F2}\n", frame, source->GetClip()->GetName(),
                       source->GetVolume() * AudioListener::GetVolume());
  for (const Label* label : FindComponents<Label>())
    if (label->IsEnabled()) report += Format("{0} text {1}\n", frame, label->GetText());
  return report + Format("{0} objects {1}\n{0} assets {2}\n{0} memory {3}\n", frame,
                         FindComponents<Transform>(true).size(), AssetStore::Get().GetCount(), bytes);
}

}  // namespace Engine
