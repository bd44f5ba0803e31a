#include "app/DedicatedBuild.h"

ENGINE_CLASS(KippoApp::DedicatedBuild)
