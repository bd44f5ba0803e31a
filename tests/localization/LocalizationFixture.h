#pragma once

#include <utility>
#include <vector>

#include "engine/assets/Resources.h"
#include "localization/Locale.h"
#include "tests/content/ContentFixture.h"

// A running world in which tests make up resources for some languages.
struct LocalizationFixture : ContentFixture {
  // The resource map's entries.
  std::string resources;

  void SetUp() override {
    Add(*builtIn, "KippoCore.Resources.ResourceMap", Guid('0'), "resources", "ResourceMap",
        "{\"Values\": [" + resources + "]}");
  }

  // A text that is built into the app; its identifier is made of one digit.
  void AddResource(char digit, const std::string& name, const std::string& text) {
    AddText(name, text);
    AddToMap(digit, name);
  }
  void AddToMap(char digit, const std::string& name) {
    resources += (resources.empty() ? "" : ", ") + ("{\"Guid\": \"" + Guid(digit)) +
                 "\", \"ResourcePath\": \"" + name + "\"}";
  }

  // A reference to one resource for each language. The digit "-" stands for none.
  template <class T>
  T& MakeReference(const std::string& name, const std::vector<std::pair<std::string, char>>& languages) {
    Json identifiers = Json::MakeArray(), guids = Json::MakeArray(), fields;
    for (const auto& [language, digit] : languages) {
      identifiers.Append(language);
      guids.Append(digit == '-' ? Json() : Json(Guid(digit)));
    }
    fields.Set("Identifiers", identifiers);
    fields.Set("Guids", guids);
    return LoadReference<T>(name, fields.ToText());
  }
  template <class T>
  T& LoadReference(const std::string& name, const std::string& fields) {
    Add(*builtIn, Engine::ClassInfo::Of<T>().GetFullName(), name, name, name, fields);
    return *Engine::Resources::Load<T>(name);
  }
};
