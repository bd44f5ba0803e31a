#pragma once

#include <functional>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/app/play/IPlayGuide.h"
#include "engine/core/Ref.h"

namespace Engine {

class SceneObject;

// The running app as a play sees it: it lets frames pass, and keeps what the play has named, noted and heard.
class Stage {
 public:
  // Whether something holds, and what is there instead, or what makes it hold.
  struct Finding {
    bool Holds;
    std::string Seen;
  };
  using Condition = std::function<Finding(Stage&)>;

  // In seconds.
  static constexpr double DefaultTimeOut = 10;

  // runFrame answers false when the app has ended.
  Stage(IPlayGuide& guide, std::function<bool()> runFrame)
      : m_Guide(guide), m_RunFrame(std::move(runFrame)) {}

  IPlayGuide& GetGuide() const { return m_Guide; }

  // ---- Time. These throw a PlayFailure when the app ends, an invariant breaks or the time is up. ----

  static int ToFrames(double seconds);
  void RunFrames(int count);
  void WaitFor(const Condition& condition, double timeOut = DefaultTimeOut);
  // It is checked after every frame from now on.
  void AddInvariant(std::string text, Condition condition);

  // ---- Objects ----

  // An ObjectQuery, which may begin with a name that the play gave.
  std::vector<SceneObject*> Find(const std::string& query, bool includeInactive = false) const;
  // The first that is on the screen, else the first. Null when none is active.
  SceneObject* FindOne(const std::string& query) const;
  // For messages: where the first few are, or that there are none.
  std::string Describe(const std::string& query) const;
  void Name(const std::string& name, SceneObject& object);

  // Numbers that the play has noted, by their names.
  std::map<std::string, double> Notes;
  // The sounds that have played since a finger last went down.
  std::set<std::string> Heard;

 private:
  IPlayGuide& m_Guide;
  std::function<bool()> m_RunFrame;
  std::map<std::string, Ref<SceneObject>> m_Names;
  std::vector<std::pair<std::string, Condition>> m_Invariants;
};

}  // namespace Engine
