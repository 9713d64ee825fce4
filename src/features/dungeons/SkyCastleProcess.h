#pragma once

#include "features/tutorials/AbstractTutorialProcess.h"

namespace gh {

// Explains the sky castle, page by page.
class SkyCastleProcess : public AbstractTutorialProcess {
public:
    static constexpr int32_t kTotalSteps = 17;

    SkyCastleProcess() { total_step = kTotalSteps; }
    void Init() override { Step = kTotalSteps + 1; }  // It waits until somebody sets it back.
    void Process(int index) override;
};

}  // namespace gh
