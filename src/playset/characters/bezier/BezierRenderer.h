#pragma once

#include <array>
#include <vector>

#include "engine/core/Curve.h"
#include "engine/core/Fields.h"
#include "engine/core/Gradient.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/scene/Transform.h"

namespace KippoPlayset::Bezier {

// Draws a flat tube along the cubic Bezier curve of four objects, and tells the points of that curve. The
// tube is a child called "Mesh". An update allocates nothing.
class BezierRenderer : public Engine::Component {
 public:
  // A Manual one is only a path. One that is built Once is refreshed by ManualUpdate alone.
  enum class UpdateMode { Manual, Once, Continuous };
  enum class ThicknessMode { Constant, Linear, Curve };
  enum class ColourMode { None, Constant, Gradient };

  static void Declare(Engine::ClassBuilder& c);

  // It has all four control points, and at least two samples. Else it draws nothing.
  bool IsCurveInputValid() const { return m_SampleCount > 1 && HasControlPoints(); }
  // In its own space, for t from 0 to 1; zero while a control point is missing. The tangent has any length.
  Engine::Vector3 PointAt(float t) const;
  Engine::Vector3 TangentAt(float t) const;
  // That many points, evenly spaced in t over a part of the curve. Without a count, as many as it has
  // samples.
  std::vector<Engine::Vector3> GetPointsEnumerator(int count, Engine::Vector2 range = {0, 1}) const;
  std::vector<Engine::Vector3> GetPointsEnumerator() const { return GetPointsEnumerator(m_SampleCount); }

  void RebuildMesh();
  // Moves the tube to where the control points are now.
  void ManualUpdate();

  void OnStart() override;
  void OnFrame() override { ManualUpdate(); }

 protected:
  // Both append to a list that is empty.
  virtual void AddVertices(std::vector<Engine::Vector3>& vertices) const;
  virtual void AddTriangles(std::vector<uint32_t>& indices) const;
  // The place on the curve whose colour a vertex has.
  virtual float GetColourProgress(size_t vertex) const { return GetProgress(vertex / 2); }

  size_t GetBuiltSampleCount() const { return m_BuiltSampleCount; }
  float GetProgress(size_t sample) const { return float(sample) / float(m_BuiltSampleCount - 1); }
  Engine::Vector3 GetSamplePoint(size_t sample) const { return m_CurvePoints[sample]; }
  float GetHalfWidth(size_t sample) const;
  // A quarter turn clockwise, of length 1.
  static Engine::Vector3 GetNormal(Engine::Vector3 direction);
  static void AddQuad(std::vector<uint32_t>& indices, uint32_t first);

 private:
  bool HasControlPoints() const { return m_StartPoint && m_StartControl && m_EndControl && m_EndPoint; }
  std::array<Engine::Vector3, 4> GetControlPoints() const;
  void UpdateMesh(bool withColours);

  UpdateMode m_UpdateMode = UpdateMode::Continuous;
  int m_SampleCount = 24;
  Engine::Ref<Engine::Transform> m_StartPoint, m_StartControl, m_EndControl, m_EndPoint;
  ThicknessMode m_ThicknessMode = ThicknessMode::Constant;
  // Whole widths; the linear one at the start and at the end. The curve gives half the width.
  float m_ConstantThickness = 0.25f;
  Engine::Vector2 m_LinearThickness{0.1f, 0.2f};
  Engine::Curve m_ThicknessCurve = Engine::Curve::Linear(0, 0.1f, 1, 0.2f);
  Engine::AssetHandle<Engine::Material> m_SharedMaterial;
  ColourMode m_ColourMode = ColourMode::Constant;
  Engine::Color m_ConstantColour{1, 0, 0};
  Engine::Gradient m_ColourGradient;
  // Colours are written at every update, and not only when it is built.
  bool m_ColourIsDynamic = false;
  // A field, so that a copy takes over the copied tube. A scene may name one, to draw it behind other
  // children.
  Engine::Ref<Engine::MeshRenderer> m_MeshRenderer;

  size_t m_BuiltSampleCount = 0;
  std::vector<Engine::Vector3> m_CurvePoints, m_CurveTangents, m_MeshVertices;
  std::vector<Engine::Color32> m_MeshColours;
  std::vector<uint32_t> m_MeshIndices;
};

}  // namespace KippoPlayset::Bezier
