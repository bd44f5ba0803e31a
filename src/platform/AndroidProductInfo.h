#pragma once

#include "platform/ProductInfo.h"

namespace KippoPlatform {

// What all stores for Android want to know as well.
class AndroidProductInfo : public ProductInfo {
 public:
  static void Declare(Engine::ClassBuilder& c);

  int GetTargetSdkVersion() const { return m_TargetSdkVersion; }
  void SetTargetSdkVersion(int version) { m_TargetSdkVersion = version; }
  int GetMinSdkVersion() const { return m_MinSdkVersion; }
  void SetMinSdkVersion(int version) { m_MinSdkVersion = version; }
  // Of the links that open the app.
  virtual std::string GetUrlScheme() const { return m_UrlScheme; }
  virtual void SetUrlScheme(std::string scheme) { m_UrlScheme = std::move(scheme); }

 private:
  int m_TargetSdkVersion = 0, m_MinSdkVersion = 0;
  std::string m_UrlScheme;
};

class GooglePlayProductInfo final : public AndroidProductInfo {};

// Its scheme is in lower case, however it was set or written in its file.
class AmazonProductInfo final : public AndroidProductInfo {
 public:
  std::string GetUrlScheme() const override;
};

}  // namespace KippoPlatform
