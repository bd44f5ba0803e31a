/*
 * Turns the present step and its own progress into one fraction of the whole navigation.
 */
#include "project/ProgressReport.h"

#include <algorithm>

#include "navigation/SceneNavigator.h"

namespace KippoApp::Project {

float LoadAssetBundleProgressReportItem::GetProgress() const {
  return m_AssetBundleReference ? m_AssetBundleReference->GetProgress() : 0;
}

float LoadSceneProgressReportItem::GetProgress() const {
  const auto* navigator = KippoNavigation::SceneNavigator::GetInstance();
  return navigator ? navigator->GetSceneLoadProgress(m_SceneReference) : 0;
}

float ProgressReport::GetTotalProgress() const {
  // Covers the reset state, where both are -1, and a division by zero.
  if (Count <= 0 || Index < 0) return 0;
  auto share = [&](float steps) { return std::clamp(steps / static_cast<float>(Count), 0.0f, 1.0f); };
  // With Count 3, Index 1 and a half-done item: 1/3 + 0.5/3 = 0.5.
  return share(static_cast<float>(Index)) + share(Item ? Item->GetProgress() : 0);
}

}  // namespace KippoApp::Project
