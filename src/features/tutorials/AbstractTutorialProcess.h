#pragma once

namespace gh {

// Base of the tutorials, which lead the player step by step.
class AbstractTutorialProcess {
public:
    virtual ~AbstractTutorialProcess() = default;
};

}  // namespace gh
