/*
 * Asks the active scene, the sounds, the labels and the asset store for their state at the moment
 * of the call, and puts it into lines of text that a script can search.
 */
#include "engine/app/FrameReport.h"

#include "engine/assets/AssetStore.h"
#include "engine/core/Format.h"
#include "engine/device/MemoryUse.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Transform.h"
#include "engine/sound/AudioSource.h"
#include "engine/ui/Label.h"

namespace Engine {

std::string MakeFrameReport(uint64_t frame) {
  // Measured first, so that the text of the report itself does not count.
  const size_t bytes = MemoryUse::Measure().Allocated;
  std::string report = Format("{0} scene {1}\n", frame, Scenes::GetActive().GetPath());
  for (const AudioSource* source : FindComponents<AudioSource>())
    if (source->IsPlaying())
      report +=
          Format("{0} sound {1} {2:F2}\n", frame, source->GetClip()->GetName(), source->GetHeardVolume());
  for (const Label* label : FindComponents<Label>())
    if (label->IsEnabled()) report += Format("{0} text {1}\n", frame, label->GetText());
  // Objects are counted by their Transforms.
  return report + Format("{0} objects {1}\n{0} assets {2}\n{0} memory {3}\n", frame,
                         FindComponents<Transform>(true).size(), AssetStore::Get().GetCount(), bytes);
}

}  // namespace Engine
