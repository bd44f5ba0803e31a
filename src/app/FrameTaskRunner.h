#pragma once

#include "utils/components/FrameTaskRunnerBase.h"

namespace KippoApp {

class FrameTaskRunner final : public KippoUtils::FrameTaskRunnerBase<FrameTaskRunner> {};

}  // namespace KippoApp
