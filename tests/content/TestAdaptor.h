/*
 * An adaptor with no bundle behind it, which is done from the start, gives back the name and error
 * it was built with and keeps its progress at 1 even when there is an error.
 */
#pragma once

#include "content/bundles/adaptors/IAssetBundleAdaptor.h"

// Answers at once, with an error or without.
class TestAdaptor final : public virtual KippoCore::AssetBundles::IAssetBundleAdaptor {
 public:
  TestAdaptor(std::string name, std::string error) : m_Name(std::move(name)), m_Error(std::move(error)) {}
  std::shared_ptr<Engine::AssetBundle> GetAssetBundle() const override { return nullptr; }
  const std::string& GetAssetBundleName() const override { return m_Name; }
  const std::string& GetError() const override { return m_Error; }
  float GetProgress() const override { return 1; }
  bool IsDone() override { return true; }
  void Dispose() override {}

 private:
  std::string m_Name, m_Error;
};
