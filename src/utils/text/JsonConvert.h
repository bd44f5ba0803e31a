#pragma once

#include <string>
#include <string_view>

#include "engine/core/Fields.h"

namespace KippoUtils {

// Turns the app's records into JSON text and back. Records list their members as components do, and may hold
// numbers, texts, lists, maps from text, std::optional for what may be null, and further records:
//
//   struct App {
//     static void Declare(ClassBuilder& c) { c.Field("BundleId", &App::BundleId); }
//     std::string BundleId;
//   };
//   JsonConvert::SerializeObject(apps, Formatting::None, Settings::ObjectToJson)  // [{"bundle_id":"..."}]
//
// A Json value serves as a map to anything, in its own order.
class JsonConvert {
 public:
  enum class Formatting { None = 0, Indented = 1 };
  // None keeps all names. The others turn the names of members and the keys of maps from PascalCase into
  // underscore_lower_case: in what is written, and in what is expected when reading.
  enum class Settings { None = 0, ObjectToJson = 1, JsonToObject = 2 };

  template <class T>
  static std::string SerializeObject(const T& value, Formatting formatting = Formatting::None,
                                     Settings settings = Settings::None) {
    return Write(Engine::FieldKind<T>::Write(value), formatting, settings);
  }
  // Members that the text lacks or gives as null stay as the record makes them; those that the record lacks
  // are skipped. Throws when the text is no JSON or holds values of other types.
  template <class T>
  static T DeserializeObject(std::string_view text, Settings settings = Settings::None) {
    T value{};
    Reader reader(text, settings);
    Engine::FieldKind<T>::Read(reader.GetJson(), value, reader);
    return value;
  }

 private:
  class Reader final : public Engine::FieldReader {
   public:
    Reader(std::string_view text, Settings settings);
    const Engine::Json& GetJson() const { return m_Json; }

    [[noreturn]] void Fail(std::string_view problem) override;
    const Engine::FieldInfo* FindField(std::span<const Engine::FieldInfo> fields, std::string_view name,
                                       const Engine::Json& value) override;
    // Records are plain: there is nothing they could refer to.
    Engine::Object* FindObject(std::string_view path) override { Fail(path); }
    Engine::Object* FindAsset(std::string_view name, const Engine::ClassInfo&) override { Fail(name); }
    int FindLayer(std::string_view name) override { Fail(name); }

   private:
    Engine::Json m_Json;
    Settings m_Settings;
  };

  static std::string Write(Engine::Json json, Formatting formatting, Settings settings);
};

}  // namespace KippoUtils
