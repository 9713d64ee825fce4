#pragma once

#include <cstdint>
#include "engine/base/Pending.h"
#include "features/tutorials/TutorialType.h"

namespace gh {

// Base of the tutorials, which lead the player step by step.
class AbstractTutorialProcess {
public:
    virtual ~AbstractTutorialProcess() = default;

    gh::TutorialType TutorialType() const {
        Pending("AbstractTutorialProcess::TutorialType");
        return {};
    }
    void StepProcess() { Pending("AbstractTutorialProcess::StepProcess"); }
    virtual void Process(int index) { Pending("AbstractTutorialProcess::Process", index); }
    virtual void Init() { Pending("AbstractTutorialProcess::Init"); }
    int32_t Step = 0;
};

}  // namespace gh
