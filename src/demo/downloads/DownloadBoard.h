#pragma once

#include <vector>

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "project/downloads/AbstractContentDownloader.h"

namespace Demo {

// Tells what the content downloader knows of each playset. Its buttons ask for all of them, and cancel them.
class DownloadBoard final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void OnStart() override;
  void OnFrame() override;

 private:
  void Download();
  void Cancel();

  Engine::Ref<Engine::Label> m_Label;
  Engine::Ref<Engine::Button> m_DownloadButton, m_CancelButton;
  std::vector<KippoApp::ContentDownloader::AbstractContentDownloader::Item> m_Items;
};

}  // namespace Demo
