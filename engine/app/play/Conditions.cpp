/*
 * Turns the words of a play's line into conditions and measures, which are functions that are
 * asked later about the running world. Read picks the condition by the first words, and
 * ReadMeasure does the same for a value alone. Words are taken off the line while it is read, so
 * most mistakes in them throw a PlayFailure at once. The functions keep copies of the names and
 * look objects up anew each time they are asked. An answer is a Finding: whether it holds, and a
 * text of what was seen instead or in proof.
 */
#include "engine/app/play/Conditions.h"

#include <fnmatch.h>

#include <algorithm>
#include <cmath>
#include <memory>

#include "engine/app/play/PlayFunction.h"
#include "engine/app/play/Whereabouts.h"
#include "engine/core/Format.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/ObjectPath.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Transform.h"
#include "engine/sound/AudioSource.h"
#include "engine/ui/Label.h"

namespace Engine::Conditions {
namespace {

using Condition = Stage::Condition;
using Finding = Stage::Finding;
using Names = std::set<std::string>;

// Shell patterns: "frog-*" fits "frog-hop". Without flags a * also runs across slashes, which
// IsScene relies on.
bool Fits(const std::string& pattern, const std::string& name) {
  return fnmatch(pattern.c_str(), name.c_str(), 0) == 0;
}

// The text lists all the names, not just those that fit, so that a failure shows what was there.
// As a set they come sorted and without repeats.
Finding FindAmong(const std::string& pattern, const Names& names, std::string_view what) {
  std::string list;
  for (const std::string& name : names) list += (list.empty() ? "" : ", ") + name;
  return {std::ranges::any_of(names, [&](const std::string& name) { return Fits(pattern, name); }),
          Format("{0}: {1}", what, list.empty() ? "none" : list)};
}

// Compares the objects themselves, so only the direct carrier counts, not a carrier of the
// carrier.
bool IsCarriedBy(const SceneObject& object, const SceneObject& carrier) {
  const auto* body = object.GetComponent<RigidBody>();
  return body && body->GetCarrier() && &body->GetCarrier()->GetSceneObject() == &carrier;
}

// ---- The app as a whole ----

Condition IsScene(std::string name) {
  return [name](Stage& stage) -> Finding {
    const std::string& path = Scenes::GetActive().GetPath();
    const bool isReady = stage.GetGuide().IsReady();
    // "title" fits "content/scenes/title.yaml". While scenes change, the condition does not hold
    // even if the path fits already.
    return {isReady && Fits("*/" + name + ".yaml", path),
            "the scene is " + path + (isReady ? "" : ", and a change of scenes is going on")};
  };
}

Condition IsPlaying(std::string name) {
  return [name](Stage&) {
    Names names;
    for (const AudioSource* source : FindComponents<AudioSource>())
      if (source->IsPlaying()) names.insert(source->GetClip()->GetName());
    return FindAmong(name, names, "the sounds that play are");
  };
}

Condition IsShown(std::string text) {
  return [text](Stage&) {
    Names texts;
    for (const Label* label : FindComponents<Label>())
      if (label->IsEnabled()) texts.insert(label->GetText());
    return FindAmong(text, texts, "the texts are");
  };
}

// ---- Objects ----

// It holds when the test does for any of the objects.
Condition ForAny(std::string query, std::function<bool(SceneObject&)> test) {
  // Stops at the first object that passes, and describes that one; if none does, it describes the
  // query.
  return [=](Stage& stage) -> Finding {
    for (SceneObject* object : stage.Find(query))
      if (test(*object)) return {true, "there is " + Whereabouts::Describe(*object)};
    return {false, stage.Describe(query)};
  };
}

// An object is never its own partner, so the same query may stand on both sides: "Frog near Frog"
// needs two of them. The inner function may hold references, since it is called on the spot.
Condition ForAnyPair(std::string query, std::string other,
                     std::function<bool(SceneObject&, SceneObject&)> test) {
  return [=](Stage& stage) -> Finding {
    const std::vector<SceneObject*> others = stage.Find(other);
    const Finding finding = ForAny(query, [&](SceneObject& object) {
      return std::ranges::any_of(others,
                                 [&](SceneObject* one) { return one != &object && test(object, *one); });
    })(stage);
    return {finding.Holds, finding.Seen + "; " + stage.Describe(other)};
  };
}

Vector2 GetPosition(const SceneObject& object) { return object.GetTransform().GetPosition().XY(); }

// It must be asked in each frame, as waiting does.
Condition IsStill(std::string query) {
  // Where the object was when the count began, and for how many askings it has stayed there.
  struct Watch {
    Vector2 InScene, OnScreen;
    float Angle = 0;
    int Frames = 0;
  };
  // The watch is shared, so copies of this condition go on with the same count.
  return [query, watch = std::make_shared<Watch>()](Stage& stage) -> Finding {
    const SceneObject* object = stage.FindOne(query);
    if (!object) return {false, stage.Describe(query)};
    const Watch now{GetPosition(*object), Whereabouts::GetScreenPoint(*object),
                    object->GetTransform().GetAngle()};
    // Compared with where the count began, not with the frame before, so a slow drift adds up and
    // starts it over. The remainder makes 359.8 and 0.1 degrees only 0.3 apart.
    if ((now.InScene - watch->InScene).Length() > 0.01f || (now.OnScreen - watch->OnScreen).Length() > 1 ||
        std::abs(std::remainder(now.Angle - watch->Angle, 360.0f)) > 0.5f)
      *watch = now;
    // The asking that starts the count is number one. If a quarter of a second were 15 frames, the
    // object would rest from the 16th asking on.
    const bool isStill = ++watch->Frames > Stage::ToFrames(0.25);
    return {isStill, Whereabouts::Describe(*object) + (isStill ? " rests" : " moves")};
  };
}

// ---- Values ----

Json ReadField(const SceneObject& object, const std::string& name) {
  // The last dot parts the class from the field. MeasureObject lets no name without a dot come
  // here.
  const size_t dot = name.rfind('.');
  const Component* component = FindComponentByName(object, name.substr(0, dot));
  if (!component) throw PlayFailure(object.GetPath() + " has no " + name.substr(0, dot));
  // Asked of the component itself, before its declared fields are searched.
  if (name.ends_with(".Enabled")) return component->IsEnabled();
  const FieldInfo* field = component->GetClass()->FindField(name.substr(dot + 1));
  if (!field || !field->Write) throw PlayFailure(name + " is no declared field of a plain value");
  return field->Write(*field, static_cast<const Object*>(component));
}

Measure MeasureObject(const std::string& query, const std::string& name) {
  using Whereabouts::GetScreenPoint, Whereabouts::GetScreenSize;
  using Object = const SceneObject&;
  // The map is static because the function returned below keeps an iterator into it. The remainder
  // brings an angle between -180 and 180, so 350 is measured as -10.
  static const std::map<std::string, float (*)(Object)> s_Quantities = {
      {"x", [](Object object) { return GetPosition(object).X; }},
      {"y", [](Object object) { return GetPosition(object).Y; }},
      {"angle", [](Object object) { return std::remainder(object.GetTransform().GetAngle(), 360.0f); }},
      {"scale", [](Object object) { return object.GetTransform().GetScale().Y; }},
      {"screen-x", [](Object object) { return GetScreenPoint(object).X / GetScreenSize().X; }},
      {"screen-y", [](Object object) { return GetScreenPoint(object).Y / GetScreenSize().Y; }}};
  const std::string text = query + " " + name;
  // Comes before the others because it has an answer without any object, namely 0, while they need
  // one to measure.
  if (name == "count") return {text, [=](Stage& stage) { return Json(std::ssize(stage.Find(query))); }};
  const auto quantity = s_Quantities.find(name);
  if (quantity == s_Quantities.end() && name.find('.') == name.npos)
    throw PlayFailure("\"" + name +
                      "\" is none of in, near, on-screen, still, count, x, y, angle, scale, "
                      "screen-x, screen-y, Class.Field");
  return {text, [=](Stage& stage) -> Json {
            const SceneObject* object = stage.FindOne(query);
            if (!object) return {};
            return quantity == s_Quantities.end() ? ReadField(*object, name)
                                                  : Json(quantity->second(*object));
          }};
}

// The loudest of the playing sources that fit; 0 when none plays, so silence can be compared like
// any other volume.
Measure MeasureVolume(const std::string& sound) {
  return {"the volume of " + sound, [sound](Stage&) {
            float volume = 0;
            for (const AudioSource* source : FindComponents<AudioSource>())
              if (source->IsPlaying() && Fits(sound, source->GetClip()->GetName()))
                volume = std::max(volume, source->GetHeardVolume());
            return Json(volume);
          }};
}

// Takes the sign, the value and perhaps a shift off the line at once, but measures only when
// asked. With 2 noted as "start", "Frog y > start + 0.5" wants more than 2.5.
Condition Compare(Measure measure, PlayLine& line) {
  const std::string sign = line.Take("a comparison");
  if (!Names{"=", "!=", "<", "<=", ">", ">="}.contains(sign))
    throw PlayFailure("\"" + sign + "\" is none of =, !=, <, <=, >, >=");
  const std::string wanted = line.Take("a value");
  const double shift = line.TakeIf("+") ? line.TakeNumber("+") : line.TakeIf("-") ? -line.TakeNumber("-") : 0;
  return [=](Stage& stage) -> Finding {
    const Json value = measure.Take(stage);
    if (value.IsNull()) return {false, "there is no " + measure.Text};
    if (!value.IsNumber()) {
      const std::string text = value.IsText() ? value.AsText() : value.ToText();
      // Texts have no order here; they can only be equal or not, letter by letter.
      if (sign != "=" && sign != "!=")
        throw PlayFailure(measure.Text + " is " + text + ", which is no number");
      return {(text == wanted) == (sign == "="), measure.Text + " is " + text};
    }
    // Looked up at each asking, so the note may be taken after this line was read. A noted name
    // goes before a plain number.
    const auto noted = stage.Notes.find(wanted);
    const std::optional<double> number =
        noted != stage.Notes.end() ? noted->second : PlayLine::ToNumber(wanted);
    if (!number) throw PlayFailure("\"" + wanted + "\" is no number, and none was noted so");
    // Floats are seldom exact.
    const double difference = value.AsNumber() - (*number + shift);
    // Differences below 0.001 count as equal, so 1.9995 is not less than 2.
    const char order = std::abs(difference) < 0.001 ? '=' : difference < 0 ? '<' : '>';
    // The sign holds when it contains the order found: "<=" has both < and =. "!=" contains = as
    // well and so needs its own case.
    return {sign == "!=" ? order != '=' : sign.find(order) != sign.npos,
            Format("{0} is {1:0.###} against {2:0.###}", measure.Text, value.AsNumber(), *number + shift)};
  };
}

}  // namespace

Stage::Condition ReadCall(PlayLine& line) {
  const std::string name = line.Take("the name of a function");
  const PlayFunction::Function function = PlayFunction::Find(name);
  if (!function) throw PlayFailure("there is no PlayFunction \"" + name + "\"");
  // The function is found while the line is read, so a wrong name fails early. It gets the rest of
  // the line, runs at each asking, and returns an empty text when nothing is wrong.
  return [function, arguments = line.TakeRest()](Stage&) -> Finding {
    const std::string problem = function(arguments);
    return {problem.empty(), problem.empty() ? "it finds nothing wrong" : problem};
  };
}

Measure ReadMeasure(PlayLine& line) {
  if (line.TakeIf("volume")) return MeasureVolume(line.Take("a sound"));
  const std::string query = line.Take("an object");
  return MeasureObject(query, line.Take("what to measure"));
}

// The fixed words are tried first, and whatever else comes first is taken as a query for objects.
// What follows the query then decides between a test and a comparison.
Stage::Condition Read(PlayLine& line) {
  if (line.TakeIf("not"))
    return [inner = Read(line)](Stage& stage) {
      // Only the result is turned round; what was seen stays true. It negates all that follows:
      // "not Frog near Pond" holds when no such pair is near.
      Finding finding = inner(stage);
      finding.Holds = !finding.Holds;
      return finding;
    };
  if (line.TakeIf("scene")) return IsScene(line.Take("a scene"));
  if (line.TakeIf("sound")) return IsPlaying(line.Take("a sound"));
  // Unlike "sound", which asks what plays at this moment, this goes by the names that the stage
  // has collected.
  if (line.TakeIf("heard"))
    return [name = line.Take("a sound")](Stage& stage) { return FindAmong(name, stage.Heard, "heard were"); };
  if (line.TakeIf("text")) return IsShown(line.Take("a text"));
  if (line.TakeIf("check")) return ReadCall(line);
  // Only peeks, since ReadMeasure takes the word itself.
  if (line.Peek() == "volume") return Compare(ReadMeasure(line), line);

  const std::string query = line.Take("a condition");
  // A query alone asks whether there is such an object.
  if (line.IsAtEnd()) return ForAny(query, [](SceneObject&) { return true; });
  if (line.TakeIf("still")) return IsStill(query);
  if (line.TakeIf("on-screen"))
    return ForAny(query,
                  [](SceneObject& one) { return Whereabouts::IsOnScreen(Whereabouts::GetScreenPoint(one)); });
  // Inside means below it in the tree of objects, or carried by it as a body.
  if (line.TakeIf("in"))
    return ForAnyPair(query, line.Take("an object"),
                      [](SceneObject& a, SceneObject& b) { return a.IsBelow(b) || IsCarriedBy(a, b); });
  if (line.TakeIf("near")) {
    const std::string other = line.Take("an object");
    // Measured between the positions of the two objects, not their edges; a distance of just 0.5
    // still counts as near.
    const double reach = line.IsAtEnd() ? 0.5 : line.TakeNumber("a distance");
    return ForAnyPair(query, other, [=](SceneObject& a, SceneObject& b) {
      return (GetPosition(a) - GetPosition(b)).Length() <= reach;
    });
  }
  // The quantity is taken before Compare starts, which expects the sign as the next word.
  return Compare(MeasureObject(query, line.Take("what to measure")), line);
}

}  // namespace Engine::Conditions
