#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/scene/Component.h"

namespace KippoUtils {

// The system's keychain, for the app alone or shared by a group of apps. This platform has none: nothing is
// kept and nothing is found.
class KeychainStoreUtil final : public Engine::Component {
 public:
  using Text = std::string_view;

  static bool SetStringInKeychain(Text /*key*/, Text /*value*/, bool /*synchronized*/) { return false; }
  static std::optional<std::string> GetStringFromKeychain(Text /*key*/, bool /*synchronized*/) { return {}; }
  static void DeleteStringFromKeychain(Text /*key*/, bool /*synchronized*/) {}
  static bool KeychainContainsKey(Text /*key*/, bool /*synchronized*/) { return false; }

  static bool SetStringInSharedKeychain(Text /*key*/, Text /*value*/, Text /*service*/, Text /*group*/,
                                        bool /*synchronized*/) {
    return false;
  }
  static std::optional<std::string> GetStringFromSharedKeychain(Text /*key*/, Text /*service*/,
                                                                Text /*group*/, bool /*synchronized*/) {
    return {};
  }
  static void DeleteStringFromSharedKeychain(Text /*key*/, Text /*service*/, Text /*group*/,
                                             bool /*synchronized*/) {}
  static bool SharedKeychainContainsKey(Text /*key*/, Text /*service*/, Text /*group*/,
                                        bool /*synchronized*/) {
    return false;
  }
};

}  // namespace KippoUtils
