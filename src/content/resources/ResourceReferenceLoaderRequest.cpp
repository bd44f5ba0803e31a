/*
 * Chooses the adaptor while a request is being constructed: one for a bundle, one for a built-in
 * asset, or an ErrorAdaptor when there is nothing to load from. A std::exception thrown on the way
 * becomes an ErrorAdaptor too, so the caller finds problems in one place, the request's error.
 */
#include "content/resources/ResourceReferenceLoaderRequest.h"

#include "content/resources/AssetBundleAdaptor.h"
#include "content/resources/ErrorAdaptor.h"
#include "content/resources/ResourcesAdaptor.h"
#include "engine/core/Format.h"

using namespace Engine;

namespace KippoCore::Resources {
namespace {

std::shared_ptr<IResourceReferenceAdaptor> CreateAdaptor(const IResourceReference* reference,
                                                         const ClassInfo& type, bool isAsync) {
  auto fail = [](std::string error) { return std::make_shared<ErrorAdaptor>(std::move(error)); };
  try {
    if (!reference) return fail(Format("Invalid resource reference: {0}", nullptr));
    std::string guid = reference->GetGuid();
    if (guid.empty()) return fail(Format("Invalid resource reference: guid = {0}", guid));
    // The bundle is asked for first, so an asset that had both a bundle and a resource path would
    // come from the bundle.
    if (!reference->GetAssetBundleName().empty()) return AssetBundleAdaptor::Start(*reference, type, isAsync);
    if (!reference->GetResourcePath().empty()) return ResourcesAdaptor::Start(*reference, type, isAsync);
    return fail("The referenced asset is not in an asset bundle or resources folder.");
  } catch (const std::exception& exception) {
    // A missing resource map ends up here when a ResourceReference asks for its bundle name.
    return fail(Format("Could not create adaptor: {0}", exception.what()));
  }
}

}  // namespace

ResourceReferenceLoaderRequest::ResourceReferenceLoaderRequest(const IResourceReference* reference,
                                                               const ClassInfo& type, bool isAsync)
    : m_Adaptor(CreateAdaptor(reference, type, isAsync)) {}

}  // namespace KippoCore::Resources
