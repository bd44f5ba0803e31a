/*
 * Holds an error text given at construction and is done from the start, so a caller that waits on
 * it goes on at once and finds the error.
 */
#pragma once

#include <string>

#include "content/resources/IResourceReferenceAdaptor.h"

namespace KippoCore::Resources {

// The answer when a load cannot even begin.
class ErrorAdaptor final : public virtual IResourceReferenceAdaptor {
 public:
  explicit ErrorAdaptor(std::string error) : m_Error(std::move(error)) {}

  Engine::Object* GetAsset() const override { return nullptr; }
  const std::string& GetError() const override { return m_Error; }
  bool IsDone() override { return true; }

 private:
  std::string m_Error;
};

}  // namespace KippoCore::Resources
