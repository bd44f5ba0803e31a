#include "app/SubmoduleInfo.h"

ENGINE_CLASS(KippoApp::SubmoduleInfo)
