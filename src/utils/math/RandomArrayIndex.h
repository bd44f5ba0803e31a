#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Engine {
class ClassBuilder;
}

namespace KippoUtils {

// Hands out the numbers from 0 up to a count in shuffled order, one pass after another, and never the same
// one twice in a row: for sounds and pictures that should seem to come at random.
class RandomArrayIndex {
 public:
  // What is stored of it.
  struct Json {
    static void Declare(Engine::ClassBuilder& c);
    int current = 0;
    std::vector<int> indices;
  };
  // Whether new numbers count as handed out in the present pass.
  enum class ResizeExtrasMode { Used = 1, Unused = 2, Random = 3 };

  explicit RandomArrayIndex(int count = 0);

  int GetCount() const { return static_cast<int>(m_Indices.size()); }
  // The order of the present pass, and where it is in it.
  const std::vector<int>& GetIndices() const { return m_Indices; }
  int GetCurrentIndex() const { return m_CurrentIndex; }

  // These three throw when the count is 0.
  int GetCurrent() const;
  operator int() const { return GetCurrent(); }
  // Steps on, and answers where it is then.
  int Next();
  // Answers where it is, then steps on.
  int Advance();
  void Increment();

  // Keeps the order of those that remain.
  void Resize(int newCount, ResizeExtrasMode extrasHandling);

  Json ToJson() const { return {m_CurrentIndex, m_Indices}; }
  std::string ToJsonString(bool prettyPrint = false) const;
  // Mends what does not fit. The text form throws when it is no JSON.
  static RandomArrayIndex FromJson(const Json& json);
  static RandomArrayIndex FromJson(std::string_view jsonString);

 private:
  void Shuffle();
  void Validate();

  std::vector<int> m_Indices;
  int m_CurrentIndex = 0;
};

}  // namespace KippoUtils
