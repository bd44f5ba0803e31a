#include "biz/title/Promo.h"

#include "biz/Controller.h"
#include "biz/Settings.h"
#include "biz/native/Native.h"
#include "biz/title/Service.h"
#include "engine/assets/AssetStore.h"
#include "engine/device/Device.h"
#include "engine/drawing/Quad.h"
#include "engine/scene/Transform.h"
#include "layout/Artboard.h"
#include "layout/ScreenUtility.h"

using namespace Engine;

namespace KippoBiz {
namespace {

std::string FindImageUrl() {
  const Controller* controller = Controller::GetInstance();
  const Service* service = controller ? controller->GetService() : nullptr;
  return service && service->GetPromoData() ? service->GetPromoData()->ImageUrl : "";
}

Native* FindNative() {
  const Controller* controller = Controller::GetInstance();
  return controller ? controller->GetNative() : nullptr;
}

}  // namespace

void Promo::OnCreate() {
  if (auto* artboard = GetComponentInChildren<KippoLayout::Artboard>(WithInactive))
    artboard->SetSize(KippoLayout::ScreenUtility::GetSize());
}

void Promo::Clear() {
  LoadingComponent::Clear();
  m_Content->Clear();
  Destroy(m_Image.Get());
  m_Image = nullptr;
}

FrameTask Promo::LoadAsync() {
  WebRequest request(FindImageUrl(), Settings::Get().RequestOptions);
  co_await Until(request);
  if (!request.GetError().empty())
    co_return Fail(Format("Could not download image: {0}", request.GetError()));

  const std::string& bytes = request.GetBody();
  Texture& image = AssetStore::Get().Create<Texture>("Promotion");
  if (!image.ReadPicture({reinterpret_cast<const uint8_t*>(bytes.data()), bytes.size()},
                         std::min(Screen::GetWidth(), Screen::GetHeight()) / 2)) {
    Destroy(&image);
    co_return Fail("Could not load image into texture: it is damaged or too large");
  }
  m_Image = &image;
  ShowImage();
  // A tile without a page to open would be of no use.
  if (Native* native = FindNative()) {
    native->OnPromoWebViewReadyToShow();
    if (!native->PromoWebViewError.empty()) co_return Fail(native->PromoWebViewError);
  }
  Complete();
}

void Promo::ShowImage() {
  Vector2 size(static_cast<float>(m_Image->GetWidth()), static_cast<float>(m_Image->GetHeight()));
  m_Sprite->SetMesh(&GetQuad());
  m_Sprite->GetOwnMaterial().SetShader("Textured");
  m_Sprite->GetOverrides().SetTexture("Texture", m_Image);
  // The pivot is its bottom right corner.
  m_Sprite->GetTransform().SetLocalScale({size.X, size.Y, 1});
  m_Sprite->GetTransform().SetLocalPosition({-size.X / 2, size.Y / 2, 0});
}

}  // namespace KippoBiz

ENGINE_CLASS(KippoBiz::Promo)
