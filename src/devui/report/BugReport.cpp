/*
 * Joins the sections into a JSON object by hand; a comma leads each line but the first, so none
 * trails.
 */
#include "devui/report/BugReport.h"

#include "engine/core/Format.h"

using namespace Engine;

namespace KippoDebug {

std::string BugReport::ToJsonString() const {
  std::string sections;
  for (const auto& [key, record] : m_Sections.GetMembers())
    sections += Format("{0}{1} : {2}\n", sections.empty() ? "" : ",", Json(key).ToText(), record.ToText());
  return "{\n" + sections + "}\n";
}

}  // namespace KippoDebug
