#pragma once

#include <string>

#include "engine/assets/Asset.h"
#include "utils/storage/AESHasher.h"

namespace KippoUtils {

// What the key of the store's file is made from. A file can only be read with the pass phrase and the salt
// that it was written with. Both stay inside this class, so that they get into no log.
class AndroidStorageSettings final : public Engine::Asset {
 public:
  static constexpr char ResourceName[] = "AndroidStorageSettings";

  static void Declare(Engine::ClassBuilder& c);
  void OnLoaded() override;

  AESHasher::Key DeriveKey() const { return AESHasher::GetHashKey(m_PassPhrase, m_Salt); }

 private:
  std::string m_PassPhrase, m_Salt;
};

}  // namespace KippoUtils
