#pragma once

#include "engine/scene/Component.h"
#include "localization/references/LocalizedTemplateReference.h"

namespace Kestrow {

// At its start, loads the playset's picture for the device's language, and puts a copy below its object.
class TitleArtLocalizer final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void OnStart() override;

 private:
  Engine::FrameTask AwaitRequestAsync();

  Engine::AssetHandle<KippoLocalization::LocalizedTemplateReference> m_LocalizedTitleTemplates;
};

}  // namespace Kestrow
