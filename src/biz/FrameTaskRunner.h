#pragma once

#include "utils/components/FrameTaskRunnerBase.h"

namespace KippoBiz {

// Runs the tasks of the business services whose own objects may be inactive. It hangs below the Controller.
class FrameTaskRunner final : public KippoUtils::FrameTaskRunnerBase<FrameTaskRunner> {
 public:
  void OnCreate() override;
};

}  // namespace KippoBiz
