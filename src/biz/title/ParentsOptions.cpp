#include "biz/title/ParentsOptions.h"

#include "biz/Settings.h"
#include "biz/Version.h"
#include "biz/native/Native.h"
#include "biz/native/PromoWebView.h"
#include "platform/PlatformUtil.h"
#include "platform/ProductInfo.h"

using namespace Engine;

namespace KippoBiz {

void ParentsOptions::Declare(ClassBuilder& c) { c.Field("Mode", &ParentsOptions::m_Mode); }

std::string ParentsOptions::GetAppUrl() const {
  const auto* product = KippoPlatform::PlatformUtil::GetSettings<KippoPlatform::ProductInfo>();
  if (m_Mode == ParentsMode::Disabled || !product || product->GetAppCode().empty()) return {};
  std::string url = Settings::MakeUrl(
      Settings::Get().ParentsHost, Format("/view?language={0}&platform={1}&app={2}&kippobiz_sdk_version={3}",
                                          WebRequest::Escape(Native::GetLanguage()), Native::GetPlatform(),
                                          WebRequest::Escape(product->GetAppCode()), Version::Current));
  return url.empty() ? PromoWebView::BuiltInPageUrl : url;
}

}  // namespace KippoBiz

ENGINE_CLASS(KippoBiz::ParentsOptions)
