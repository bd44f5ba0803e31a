// The shaders that paint a shape with more than its own colours. Draw the shape white.
#include "engine/drawing/ShaderSource.h"

namespace Engine {
namespace {

// Each column of the texture is a gradient from the bottom up; the progress goes from the first to the last.
const ShaderSource s_Ramp("Ramp", R"(
uniform sampler2D _MainTex;
uniform float _Progress;
vec4 GetColor() {
  vec2 size = vec2(textureSize(_MainTex, 0));
  vec4 color = textureLod(_MainTex, (vec2(_Progress, TextureCoordinate.y) * (size - 1.0) + 0.5) / size, 0.0);
  return MeshColor * vec4(color.rgb / max(color.a, 0.001), color.a);
}
)");

// Two beams back to back from the middle of the shape, in three steps of brightness. At a scale of 0.5 they
// reach its edge.
const ShaderSource s_Beacon("Beacon", R"(
uniform float _Scale, _Radians;
vec4 GetColor() {
  vec2 point = TextureCoordinate - 0.5, beam = vec2(cos(_Radians), sin(_Radians));
  float pixel = length(vec2(dFdx(point.x), dFdy(point.x))) + 1e-6;
  float beside = abs(dot(point, vec2(-beam.y, beam.x))) * 0.91 - abs(dot(point, beam)) * 0.41;
  vec3 rings = clamp((_Scale * vec3(0.45, 0.72, 1.0) - length(point)) / pixel, 0.0, 1.0);
  return vec4(MeshColor.rgb, MeshColor.a * clamp(0.5 - beside / pixel, 0.0, 1.0) * dot(rings, vec3(0.25)));
}
)");

}  // namespace
}  // namespace Engine
