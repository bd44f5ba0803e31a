/*
 * Shows the state of each download item as text and lets two buttons act on all items. OnStart
 * fetches the items once from the ContentDownloader, for the playsets that ProjectInfo gives, and
 * asks for a refresh. From then on OnFrame builds the whole text anew from those same items, so
 * the label follows them without any events.
 */
#include "demo/downloads/DownloadBoard.h"

#include "content/NameOf.h"
#include "project/ProjectInfo.h"
#include "project/downloads/ContentDownloader.h"

using namespace Engine;
using KippoApp::ContentDownloader::ContentDownloader;
using KippoApp::ContentDownloader::ContentDownloadState;
using KippoApp::Project::ProjectInfo;
using KippoCore::NameOf;

namespace Demo {

void DownloadBoard::Declare(ClassBuilder& c) {
  c.Field("Label", &DownloadBoard::m_Label);
  c.Field("DownloadButton", &DownloadBoard::m_DownloadButton);
  c.Field("CancelButton", &DownloadBoard::m_CancelButton);
}

void DownloadBoard::OnStart() {
  ContentDownloader& downloader = *ContentDownloader::GetInstance();
  m_Items = downloader.GetContentDownloadItems(ProjectInfo::GetInstance()->GetContentInfo());
  downloader.RequestRefresh(m_Items);
  m_DownloadButton->OnClick.Add<&DownloadBoard::Download>(*this);
  m_CancelButton->OnClick.Add<&DownloadBoard::Cancel>(*this);
}

void DownloadBoard::OnFrame() {
  std::string text;
  for (const auto& item : m_Items) {
    text += Format("{0}{1}: {2}, ", text.empty() ? "" : "\n", item->GetContentInfo()->GetSubmoduleName(),
                   NameOf(item->GetState()));
    // An item in the Error state shows the name of its error in place of its progress; otherwise a
    // progress of 0.42 reads "42 %".
    text += item->GetState() == ContentDownloadState::Error
                ? NameOf(item->GetError())
                : Format("{0:F0} %", item->GetDownloadProgress() * 100);
  }
  m_Label->SetText(std::move(text));
}

void DownloadBoard::Download() {
  for (const auto& item : m_Items) item->RequestDownload("board");
}

void DownloadBoard::Cancel() {
  for (const auto& item : m_Items) item->CancelDownload(false);
}

}  // namespace Demo

ENGINE_CLASS(Demo::DownloadBoard)
