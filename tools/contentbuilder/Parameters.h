#pragma once

#include "tools/contentbuilder/Sources.h"
#include "tools/contentbuilder/YamlValue.h"

namespace Content {

// Puts arguments, or else defaults, in place of a file's parameters, and takes its "Parameters" away:
//
//   Parameters: {Drawing: required, Size: 1, Hit: $Drawing#hit}
//
// "$Size" alone stands for any value, which keeps the location where it was written. Inside a text or a name
// it stands for its text. `with` holds the arguments and may be null; `useLocation` is blamed for missing
// ones. Throws ContentError.
void ApplyParameters(YamlValue& file, const YamlValue* with, int64_t useLocation, const Sources& sources);

// Whether a parameter has no default. Such a template is no asset by itself.
bool NeedsArguments(const YamlValue& file);

}  // namespace Content
