#pragma once

#include "platform/ProductInfo.h"

namespace KippoPlatform {

// What the store for iOS wants to know as well.
class iOSProductInfo final : public ProductInfo {
 public:
  static void Declare(Engine::ClassBuilder& c);

  std::string AppStoreProvisioningProfile, UrlScheme, AppStoreId;
};

// The same for tvOS.
class tvOSProductInfo final : public ProductInfo {
 public:
  static void Declare(Engine::ClassBuilder& c);

  std::string AppStoreProvisioningProfile, UrlScheme;
};

}  // namespace KippoPlatform
