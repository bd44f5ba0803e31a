#pragma once

namespace Engine {
class RenderTexture;
class Transform;
}  // namespace Engine

namespace KippoPhoto {

// A kind of photo: its size in pixels, and what is drawn over the scene.
class IPhotoPreset {
 public:
  virtual ~IPhotoPreset() = default;
  // For a PhotoCamera to call. A texture of another size than the preset's gets a warning, and is drawn into
  // all the same.
  virtual void OnPostRender(Engine::RenderTexture& renderTexture, Engine::Transform& camera) = 0;
  virtual int GetPhotoHeight() const = 0;
  virtual void SetPhotoHeight(int height) = 0;
  virtual int GetPhotoWidth() const = 0;
  virtual void SetPhotoWidth(int width) = 0;
};

}  // namespace KippoPhoto
