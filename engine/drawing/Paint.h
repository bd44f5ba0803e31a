#pragma once

#include <string_view>

#include "engine/drawing/Renderer.h"

namespace Engine {

// What a mesh is drawn with: the shader, and where the values for it come from. It lasts for one call.
class Paint {
 public:
  Paint(const Renderer& renderer)
      : m_Material(renderer.GetMaterial()),
        m_Overrides(&renderer.GetOverrides()),
        m_Mask(renderer.GetMask()),
        m_Opacity(renderer.GetOpacity()) {}
  // The texture stands in for those that the material does not name. Both may be null.
  explicit Paint(const Material* material, const Texture* texture = nullptr)
      : m_Material(material), m_Texture(texture) {}

  std::string_view GetShader() const {
    if (m_Material) return m_Material->GetShader();
    return m_Texture ? "Textured" : "VertexColor";
  }
  BendKind GetBend() const { return m_Material ? m_Material->GetBend() : BendKind::None; }
  bool IsGradient() const { return m_Material && m_Material->IsGradient(); }
  const Renderer* GetMask() const { return m_Mask; }
  float GetOpacity() const { return m_Opacity; }
  const Color* FindColor(std::string_view name) const { return Find(name, &MaterialProperties::FindColor); }
  const float* FindFloat(std::string_view name) const { return Find(name, &MaterialProperties::FindFloat); }
  const Texture* FindTexture(std::string_view name) const {
    const AssetHandle<Texture>* texture = Find(name, &MaterialProperties::FindTexture);
    return texture ? texture->Get() : m_Texture;
  }

 private:
  // A renderer's own value, or else its material's.
  template <class T>
  const T* Find(std::string_view name, const T* (MaterialProperties::*find)(std::string_view) const) const {
    const T* value = m_Overrides ? (m_Overrides->*find)(name) : nullptr;
    return value || !m_Material ? value : (m_Material->GetProperties().*find)(name);
  }

  const Material* m_Material;
  const MaterialProperties* m_Overrides = nullptr;
  const Texture* m_Texture = nullptr;
  const Renderer* m_Mask = nullptr;
  float m_Opacity = 1;
};

}  // namespace Engine
