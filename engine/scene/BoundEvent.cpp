/*
 * Reads the calls that a scene file binds to an event, redirects them when objects are copied, and
 * runs them. ReadCall resolves the method name to a MethodInfo once, so Invoke looks up no names.
 * It sets Target only together with Method, so an entry that could not be resolved has no target
 * and Invoke passes over it.
 */
#include "engine/scene/BoundEvent.h"

#include "engine/core/Log.h"
#include "engine/scene/SceneObject.h"

namespace Engine {

void BoundEvent::Invoke() const {
  // A call may destroy or change who holds the event.
  std::vector<Call> calls = m_Calls;
  for (const Call& call : calls) {
    Object* target = call.Target.Get();
    if (!target) continue;
    try {
      call.Method->Call(*call.Method, *target, call.Argument);
    } catch (...) {
      // The target is fetched again, because the call may have destroyed it before throwing.
      Log::CurrentException(call.Target.Get());
    }
  }
}

namespace {

void ReadCall(const Json& json, BoundEvent::Call& call, FieldReader& reader) {
  for (const auto& [name, value] : json.GetMembers())
    if (name != "Target" && name != "Method" && name != "Argument")
      return reader.Fail("\"" + name + "\" is none of Target, Method, Argument");
  if (!json["Target"].IsText() || !json["Method"].IsText())
    return reader.Fail("record with Target, Method and perhaps Argument expected");
  Object* target = reader.FindObject(json["Target"].AsText());
  if (!target) return;
  const std::string& method = json["Method"].AsText();
  // The first match wins, and components are tried before the object itself. For SetActive on a
  // door whose components lack it, the loop finds nothing and the last look takes the object's own
  // method. A target that is no SceneObject is only searched itself.
  auto look = [&](Object& part) {
    if (!call.Method && (call.Method = part.GetClass()->FindMethod(method))) call.Target = &part;
  };
  if (const SceneObject* object = Cast<SceneObject>(target))
    for (const auto& component : object->GetComponentList()) look(*component);
  look(*target);
  if (!call.Method)
    return reader.Fail("\"" + json["Target"].AsText() + "\" has no component with the method \"" + method +
                       "\"");
  call.Argument = json["Argument"];
  if (!call.Method->Accepts(call.Argument)) reader.Fail("\"" + method + "\" takes another argument");
}

}  // namespace

void FieldKind<BoundEvent>::Read(const Json& json, BoundEvent& value, FieldReader& reader) {
  if (!json.IsArray()) return reader.Fail("list of calls expected");
  value.m_Calls.clear();
  for (size_t i = 0; i < json.Size(); ++i) {
    reader.Enter(std::to_string(i));
    ReadCall(json[i], value.m_Calls.emplace_back(), reader);
    reader.Leave();
  }
}

void FieldKind<BoundEvent>::Copy(const BoundEvent& from, BoundEvent& to, const CopyContext& context) {
  // The plain copy still points at the original's targets, so each live one is exchanged for its
  // counterpart. Method and Argument stay as they are.
  to = from;
  for (BoundEvent::Call& call : to.m_Calls)
    if (Object* target = call.Target.Get()) call.Target = context.Counterpart(target);
}

}  // namespace Engine
