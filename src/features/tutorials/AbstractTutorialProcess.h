#pragma once

#include "engine/base/Pending.h"

namespace gh {

// Base of the tutorials, which lead the player step by step.
class AbstractTutorialProcess {
public:
    virtual ~AbstractTutorialProcess() = default;

    void StepProcess() { Pending("AbstractTutorialProcess::StepProcess"); }
    virtual void Process(int index) { Pending("AbstractTutorialProcess::Process", index); }
};

}  // namespace gh
