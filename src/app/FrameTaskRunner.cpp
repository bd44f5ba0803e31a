#include "app/FrameTaskRunner.h"

ENGINE_CLASS(KippoApp::FrameTaskRunner)
