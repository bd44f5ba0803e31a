/*
 * Declares by name the fields that iOS and tvOS each add to the product info.
 */
#include "platform/AppStoreProductInfos.h"

using namespace Engine;

namespace KippoPlatform {

// The call to the base brings in the shared fields; without it only the three named here would be
// declared.
void iOSProductInfo::Declare(ClassBuilder& c) {
  ProductInfo::Declare(c);
  c.Field("AppStoreProvisioningProfile", &iOSProductInfo::AppStoreProvisioningProfile);
  c.Field("UrlScheme", &iOSProductInfo::UrlScheme);
  c.Field("AppStoreId", &iOSProductInfo::AppStoreId);
}

void tvOSProductInfo::Declare(ClassBuilder& c) {
  ProductInfo::Declare(c);
  c.Field("AppStoreProvisioningProfile", &tvOSProductInfo::AppStoreProvisioningProfile);
  c.Field("UrlScheme", &tvOSProductInfo::UrlScheme);
}

}  // namespace KippoPlatform

ENGINE_CLASS(KippoPlatform::iOSProductInfo)
ENGINE_CLASS(KippoPlatform::tvOSProductInfo)
