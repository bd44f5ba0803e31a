/*
 * Keeps a material's named values in one small list per kind of value, reads them from JSON and
 * makes copies. Lookups and writes go through Find and Set, which drop a leading underscore, so
 * both spellings of a name reach the same entry. Reading picks the list by the form of the JSON
 * value, and a field check reports a material whose shader ShaderSource cannot find.
 */
#include "engine/drawing/Material.h"

#include "engine/assets/AssetStore.h"
#include "engine/assets/FieldCheck.h"
#include "engine/drawing/ShaderSource.h"

namespace Engine {
namespace {

// The bool counts as 0 or 1, so one underscore at most goes: "__Color" becomes "_Color".
std::string_view GetKey(std::string_view name) { return name.substr(name.starts_with('_')); }

template <class T>
const T* Find(const std::vector<std::pair<std::string, T>>& values, std::string_view name) {
  for (const auto& [key, value] : values)
    if (key == GetKey(name)) return &value;
  return nullptr;
}

template <class T>
void Set(std::vector<std::pair<std::string, T>>& values, std::string_view name, T value) {
  // The cast is sound because the list came in as non-const. Adding a name may move the entries,
  // so pointers from Find do not outlast it.
  if (const T* found = Find(values, name))
    const_cast<T&>(*found) = std::move(value);
  else
    values.emplace_back(GetKey(name), std::move(value));
}

const FieldCheck s_ShaderIsKnown([](Object& object, const Json&, FieldReader& reader) {
  const Material* material = Cast<Material>(&object);
  if (!material || ShaderSource::Find(material->GetShader())) return;
  reader.Enter("Shader");
  reader.Fail("there is no shader \"" + material->GetShader() + "\"");
  reader.Leave();
});

}  // namespace

void MaterialProperties::SetColor(std::string_view name, Color value) { Set(m_Colors, name, value); }
void MaterialProperties::SetFloat(std::string_view name, float value) { Set(m_Floats, name, value); }
void MaterialProperties::SetTexture(std::string_view name, AssetHandle<Texture> value) {
  Set(m_Textures, name, std::move(value));
}

const Color* MaterialProperties::FindColor(std::string_view name) const { return Find(m_Colors, name); }
const float* MaterialProperties::FindFloat(std::string_view name) const { return Find(m_Floats, name); }
const AssetHandle<Texture>* MaterialProperties::FindTexture(std::string_view name) const {
  return Find(m_Textures, name);
}

void MaterialProperties::Clear() {
  m_Colors.clear();
  m_Floats.clear();
  m_Textures.clear();
}

void FieldKind<MaterialProperties>::Read(const Json& json, MaterialProperties& value, FieldReader& reader) {
  if (!json.IsObject()) return reader.Fail("record expected");
  // Adds to what is there: names that the record lacks keep their values.
  for (const auto& [name, property] : json.GetMembers()) {
    reader.Enter(name);
    // Text without a leading '#', and whatever else is left over, goes to the texture's reader.
    if (property.IsNumber()) {
      value.SetFloat(name, static_cast<float>(property.AsNumber()));
    } else if (property.IsArray() || (property.IsText() && property.AsText().starts_with('#'))) {
      Color color;
      FieldKind<Color>::Read(property, color, reader);
      value.SetColor(name, color);
    } else {
      AssetHandle<Texture> texture;
      FieldKind<AssetHandle<Texture>>::Read(property, texture, reader);
      value.SetTexture(name, texture);
    }
    reader.Leave();
  }
}

void Material::Declare(ClassBuilder& c) {
  c.Field("Shader", &Material::m_Shader);
  c.Field("Bend", &Material::m_Bend);
  c.Field("IsGradient", &Material::m_IsGradient);
  c.Field("Properties", &Material::m_Properties);
}

bool Material::HasProperty(std::string_view name) const {
  // "Color" counts even when it was not set, as GetColor then gives a default Color.
  return GetKey(name) == "Color" || m_Properties.FindColor(name) || m_Properties.FindFloat(name) ||
         m_Properties.FindTexture(name);
}

Color Material::GetColor(std::string_view name) const {
  const Color* color = m_Properties.FindColor(name);
  return color ? *color : Color();
}

Material& Material::MakeCopy() const {
  // A field added to Material must be copied here too, or copies fall back to its default.
  Material& copy = AssetStore::Get().Create<Material>(GetName());
  copy.m_Shader = m_Shader;
  copy.m_Bend = m_Bend;
  copy.m_IsGradient = m_IsGradient;
  copy.m_Properties = m_Properties;
  return copy;
}

}  // namespace Engine

ENGINE_CLASS(Engine::Material)
