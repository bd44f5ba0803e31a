#pragma once

#include <memory>

#include "content/bundles/AssetBundleReferenceBase.h"
#include "content/scenes/SceneReference.h"

namespace KippoApp::Project {

// One step of a navigation, which knows how far it has come: from 0 to 1.
class ProgressReportItem {
 public:
  virtual ~ProgressReportItem() = default;
  virtual float GetProgress() const = 0;
};

// A bundle is fetched.
class LoadAssetBundleProgressReportItem final : public ProgressReportItem {
 public:
  using Pointer = std::shared_ptr<const KippoCore::AssetBundles::AssetBundleReferenceBase>;
  explicit LoadAssetBundleProgressReportItem(Pointer assetBundleReference)
      : m_AssetBundleReference(std::move(assetBundleReference)) {}
  float GetProgress() const override;

 private:
  Pointer m_AssetBundleReference;
};

// A scene is loaded.
class LoadSceneProgressReportItem final : public ProgressReportItem {
 public:
  explicit LoadSceneProgressReportItem(KippoCore::Scenes::SceneReference sceneReference)
      : m_SceneReference(std::move(sceneReference)) {}
  float GetProgress() const override;

 private:
  KippoCore::Scenes::SceneReference m_SceneReference;
};

// How far a navigation of several steps has come.
struct ProgressReport {
  // -1 while no step has begun.
  int Count = -1;
  // The present step, from 0.
  int Index = -1;
  std::unique_ptr<ProgressReportItem> Item;

  // From 0 to 1.
  float GetTotalProgress() const;
  void Reset() { *this = {}; }
};

}  // namespace KippoApp::Project
