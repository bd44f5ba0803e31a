#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "project/settings/ContentInfo.h"

namespace KippoApp {

// Lists the playsets of an app that was built with only some of them. The app itself does not read it.
class DedicatedBuild final : public Engine::Component {
 public:
  using Contents = std::vector<Engine::AssetHandle<Content::ContentInfo>>;

  static void Declare(Engine::ClassBuilder& c) { c.Field("ContentInfo", &DedicatedBuild::m_ContentInfo); }

  const Contents& GetContentInfo() const { return m_ContentInfo; }
  void SetContentInfo(Contents contents) { m_ContentInfo = std::move(contents); }

 private:
  Contents m_ContentInfo;
};

}  // namespace KippoApp
