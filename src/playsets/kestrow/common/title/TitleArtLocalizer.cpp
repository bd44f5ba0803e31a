#include "playsets/kestrow/common/title/TitleArtLocalizer.h"

#include "engine/core/Fields.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace Kestrow {

void TitleArtLocalizer::Declare(ClassBuilder& c) {
  c.Field("LocalizedTitleTemplates", &TitleArtLocalizer::m_LocalizedTitleTemplates);
}

void TitleArtLocalizer::OnStart() {
  if (m_LocalizedTitleTemplates) StartTask(AwaitRequestAsync());
}

FrameTask TitleArtLocalizer::AwaitRequestAsync() {
  auto request = m_LocalizedTitleTemplates->LoadAsync();
  co_await Until(*request);
  // It keeps its own placement, not that in the scene: the hub scales its doors to fit the screen.
  if (SceneObject* title = request->GetAsset())
    Clone(*title, &GetSceneObject()).GetTransform().SetLocalPosition({});
}

}  // namespace Kestrow

ENGINE_CLASS(Kestrow::TitleArtLocalizer)
