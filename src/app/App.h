#pragma once

#include <string>

#include "engine/core/Fields.h"

namespace KippoApp {

// Another app, by the scheme of the links that open it.
struct App {
  static void Declare(Engine::ClassBuilder& c) {
    c.Field("UrlScheme", &App::UrlScheme);
    c.Field("Installed", &App::Installed);
  }

  std::string UrlScheme;
  bool Installed = false;
};

}  // namespace KippoApp
