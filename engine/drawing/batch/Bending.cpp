/*
 * Bends a mesh by formula: the constructor reads the paint's numbers once, and Apply, GetBounds
 * and GetSliceCount work from those copies. An arc turns points about the origin; otherwise a sine
 * wave runs along x, which a flag also scales, shifts and ties down at x = 0.
 */
#include "engine/drawing/batch/Bending.h"

#include <bit>

#include "engine/drawing/Paint.h"

namespace Engine {

Bending::Bending(const Paint& paint, const Bounds& box) : m_Kind(paint.GetBend()), m_Box(box) {
  auto read = [&](std::string_view name, float otherwise = 0) {
    const float* value = paint.FindFloat(name);
    // NaN and infinity count as missing, or they would spread into the vertices.
    return value && std::isfinite(*value) ? *value : otherwise;
  };
  if (m_Kind == BendKind::Arc) {
    m_RadiansPerUnit = read("_Bend") * DegreesToRadians;
    return;
  }
  // A wavelength of 0 is not divided by; the amplitude then stays 0, so there is no wave.
  if (float wavelength = read("_Wavelength"); wavelength != 0) {
    m_RadiansPerUnit = 2 * Pi / wavelength;
    m_Amplitude = read("_Amplitude");
    // Whole turns change nothing: a phase of 3.25 becomes a quarter turn.
    m_Phase = 2 * Pi * std::fmod(read("_Phase"), 1.0f);
  }
  if (m_Kind == BendKind::Flag) {
    m_Scale = read("_Scale", 1);
    m_Offset = read("_XOffset");
    m_Reach = (std::abs(box.Center.X) + box.Extents.X) * std::abs(m_Scale);
  }
}

Vector3 Bending::Apply(Vector3 point) const {
  if (m_Kind == BendKind::Arc) {
    float angle = point.Y * m_RadiansPerUnit, sine = std::sin(angle), cosine = std::cos(angle);
    return {point.X * cosine - point.Y * sine, point.X * sine + point.Y * cosine, point.Z};
  }
  float x = point.X * m_Scale;
  // For a flag from x = 0 to 4, a point at 1 has a quarter of the freedom. Without a reach it is
  // full everywhere.
  float freedom = m_Reach > 0 ? std::abs(x) / m_Reach : 1;
  float lift = m_Amplitude * freedom * std::sin(x * m_RadiansPerUnit - m_Phase);
  return {x + m_Offset, point.Y * m_Scale + lift, point.Z};
}

Bounds Bending::GetBounds() const {
  if (m_Kind == BendKind::Arc) return GetArcBounds();
  float scale = std::abs(m_Scale);
  return {m_Box.Center * Vector3(m_Scale, m_Scale, 1) + Vector3(m_Offset, 0),
          m_Box.Extents * Vector3(scale, scale, 1) + Vector3(0, std::abs(m_Amplitude))};
}

Bounds Bending::GetArcBounds() const {
  // Each row of the box stays straight, so its left and right side decide.
  constexpr int steps = 8;
  Vector3 low = m_Box.Min(), size = m_Box.Size();
  float step = size.Y / steps;
  Bounds bounds{Apply(low), {}};
  for (int i = 0; i <= steps; ++i)
    for (float x : {0.0f, size.X}) bounds.Encapsulate(Apply(low + Vector3(x, step * static_cast<float>(i))));
  // The most by which a side can bulge between two of those points.
  float turn = std::abs(m_RadiansPerUnit), radius = m_Box.Center.XY().Length() + m_Box.Extents.XY().Length();
  // A chord strays from its curve by at most step * step / 8 times the second derivative, which is
  // at most the bracket here.
  float bulge = step * step / 8 * (2 * turn + turn * turn * radius);
  return {{bounds.Center.XY(), m_Box.Center.Z},
          {bounds.Extents.XY() + Vector2(bulge, bulge), m_Box.Extents.Z}};
}

int Bending::GetSliceCount() const {
  if (m_Kind == BendKind::Arc) return 16;
  // Sixteen slices to a wave: 3 waves ask for 48 and get 64.
  float waves = std::abs(m_Box.Size().X * m_Scale * m_RadiansPerUnit) / (2 * Pi);
  // A power of two, so that a changing wavelength seldom asks for a new cut.
  return static_cast<int>(std::bit_ceil(static_cast<unsigned>(std::clamp(waves * 16, 16.0f, 512.0f))));
}

}  // namespace Engine
