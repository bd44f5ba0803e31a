#pragma once

#include <deque>
#include <functional>
#include <vector>

#include "devui/stats/GraphFormat.h"
#include "engine/core/PerWorld.h"
#include "engine/scene/Component.h"

namespace KippoDebug {

// Plots series of samples as lines or bars, in a window over the app that can be dragged. Samples are evenly
// spaced, the newest at the right.
//
//   object.AddComponent<Graph>().AddSeries("Speed", [car] { return car->GetSpeed(); });
class Graph final : public Engine::Component {
 public:
  static constexpr int DefaultMaxSamples = 500;

  struct Series {
    SeriesFormatParams Format;
    // Asked once a frame. May be empty.
    std::function<float()> AutoSampleCallback;
    std::deque<Engine::Vector2> Data{};
  };
  // How the samples fit a plot.
  struct Layout {
    int PixelsPerPoint, BarWidth;
    size_t VisibleSamples;
    // It always includes 0.
    GraphFormatParams::Range Range;
  };

  // Only the first call counts; without one, the graph is named after its object. 0 samples is no limit.
  void Init(std::string title, std::string xAxisName, std::string yAxisName, int maxSamples);
  GraphFormatParams& GetFormat() { return m_Format; }
  void SetYAxisRange(float minY, float maxY) { m_Format.ManualYAxisRange = {minY, maxY}; }
  void SetAutoYAxisRange() { m_Format.ManualYAxisRange.reset(); }

  // Answers its index. Without a colour it gets the next of twelve.
  int AddSeries(std::string name, std::function<float()> sampleCallback = {},
                GraphStyle style = GraphStyle::Line, std::optional<Engine::Color32> color = {});
  int GetSeriesCount() const { return static_cast<int>(m_SeriesList.size()); }
  // To read or change it. Null for an index out of range; for such an index, the next three do nothing.
  Series* FindSeries(int index);
  void RemoveSeries(int index);
  // A series keeps one point more than its limit.
  void AddPoint(int seriesIndex, Engine::Vector2 point);
  // At the present game time.
  void AddPoint(int seriesIndex, float y);

  Layout GetLayout(float plotWidth) const;

  void OnStart() override;
  void OnEnable() override;
  void OnDisable() override;
  void OnLateFrame() override;

 private:
  void OnGui();
  void DrawPlot(Engine::Rect plot) const;

  inline static Engine::PerWorld<float> s_NextWindowStartY{0};
  inline static Engine::PerWorld<Engine::Ref<Graph>> s_Focused{nullptr};

  bool m_IsInitialized = false;
  int m_MaxSamples = DefaultMaxSamples;
  GraphFormatParams m_Format;
  std::vector<Series> m_SeriesList;
  Engine::Rect m_GuiRect;
};

}  // namespace KippoDebug
