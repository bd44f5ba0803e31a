/*
 * Lets frames pass for a play, and finds the objects that it speaks of. Waiting goes through
 * RunFrames, so sounds are collected and invariants checked whichever step spends the time.
 * Whatever goes wrong there is thrown as a PlayFailure and ends the play.
 */
#include "engine/app/play/Stage.h"

#include <cmath>

#include "engine/app/play/ObjectQuery.h"
#include "engine/app/play/PlayLine.h"
#include "engine/app/play/Whereabouts.h"
#include "engine/core/Format.h"
#include "engine/frame/Clock.h"
#include "engine/scene/SceneObject.h"
#include "engine/sound/AudioSource.h"

namespace Engine {

int Stage::ToFrames(double seconds) { return static_cast<int>(std::lround(seconds * Time::GetFrameRate())); }

void Stage::RunFrames(int count) {
  for (; count > 0; --count) {
    if (!m_RunFrame()) throw PlayFailure("the app has ended");
    // Sounds come before the invariants, so that an invariant about Heard already knows those of
    // this frame.
    for (const AudioSource* source : FindComponents<AudioSource>())
      if (source->IsPlaying()) Heard.insert(source->GetClip()->GetName());
    for (const auto& [text, condition] : m_Invariants)
      if (const Finding finding = condition(*this); !finding.Holds)
        throw PlayFailure("\"" + text + "\" holds no longer: " + finding.Seen);
  }
}

void Stage::WaitFor(const Condition& condition, double timeOut) {
  // The condition is tried before the first frame and after each one: 10 seconds at 60 frames a
  // second make 600 frames and up to 601 tries.
  for (int frames = ToFrames(timeOut);; --frames) {
    const Finding finding = condition(*this);
    if (finding.Holds) return;
    if (frames <= 0)
      throw PlayFailure(timeOut > 0 ? Format("after {0} seconds, {1}", timeOut, finding.Seen) : finding.Seen);
    RunFrames(1);
  }
}

void Stage::AddInvariant(std::string text, Condition condition) {
  m_Invariants.emplace_back(std::move(text), std::move(condition));
}

std::vector<SceneObject*> Stage::Find(const std::string& query, bool includeInactive) const {
  const std::string first = query.substr(0, query.find('/'));
  // A name that the play gave goes before objects of the same name in the scene. Once its object
  // is gone or inactive, nothing is found, rather than something else.
  const auto named = m_Names.find(first);
  if (named == m_Names.end()) return ObjectQuery::Find(query, includeInactive);
  SceneObject* object = named->second.Get();
  if (!object || !(includeInactive || object->IsActive())) return {};
  // With "hero" named, "hero/Seat" becomes "Seat" below that object. For "hero" alone, min keeps
  // substr from starting past the end, which would throw.
  return ObjectQuery::Find(query.substr(std::min(first.size() + 1, query.size())), includeInactive, object);
}

SceneObject* Stage::FindOne(const std::string& query) const {
  const std::vector<SceneObject*> found = Find(query);
  for (SceneObject* object : found)
    if (Whereabouts::IsOnScreen(Whereabouts::GetScreenPoint(*object))) return object;
  return found.empty() ? nullptr : found.front();
}

std::string Stage::Describe(const std::string& query) const {
  constexpr size_t MaxNames = 4;
  std::vector<SceneObject*> found = Find(query);
  // Inactive objects are a second choice, so that the message can say that the object exists but
  // is switched off.
  if (found.empty()) found = Find(query, true);
  if (found.empty()) return "there is no " + query;
  std::string text = "there is ";
  for (size_t i = 0; i < std::min(found.size(), MaxNames); ++i)
    text += (i > 0 ? ", " : "") + Whereabouts::Describe(*found[i]);
  return found.size() > MaxNames ? Format("{0} and {1} more", text, found.size() - MaxNames) : text;
}

void Stage::Name(const std::string& name, SceneObject& object) { m_Names[name] = &object; }

}  // namespace Engine
