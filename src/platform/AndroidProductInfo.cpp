/*
 * Declares the fields that Android adds to the product info, and puts the URL scheme for Amazon in
 * lower case.
 */
#include "platform/AndroidProductInfo.h"

using namespace Engine;

namespace KippoPlatform {

void AndroidProductInfo::Declare(ClassBuilder& c) {
  ProductInfo::Declare(c);
  c.Field("TargetSdkVersion", &AndroidProductInfo::m_TargetSdkVersion);
  c.Field("MinSdkVersion", &AndroidProductInfo::m_MinSdkVersion);
  c.Field("UrlScheme", &AndroidProductInfo::m_UrlScheme);
}

// Works on a copy, so the stored scheme keeps its case. Only A to Z change: "MyApp2" reads as
// "myapp2".
std::string AmazonProductInfo::GetUrlScheme() const {
  std::string scheme = AndroidProductInfo::GetUrlScheme();
  for (char& letter : scheme)
    if (letter >= 'A' && letter <= 'Z') letter = static_cast<char>(letter - 'A' + 'a');
  return scheme;
}

}  // namespace KippoPlatform

ENGINE_CLASS(KippoPlatform::AndroidProductInfo)
ENGINE_CLASS(KippoPlatform::GooglePlayProductInfo)
ENGINE_CLASS(KippoPlatform::AmazonProductInfo)
