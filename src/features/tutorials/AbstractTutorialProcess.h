#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "features/tutorials/TutorialType.h"

namespace gh {

enum class TutorialProcessType { Story, Non_Forced, Forced };

// A tutorial while it runs. Step 0 waits for its first event, and a step above the last one means that it is over.
// A step does one thing and then waits; whoever brings the awaited event advances the step and calls Process.
// Nearly all tutorials are Lessons.
class AbstractTutorialProcess : public std::enable_shared_from_this<AbstractTutorialProcess> {
public:
    virtual ~AbstractTutorialProcess() { LetGo(Until::End); }

    virtual void Init() = 0;  // Also sets the first step, by what the player has cleared and where he is.
    virtual bool CanBeSkipped() const { return false; }
    virtual void OnClickedSkipButton() {}
    virtual void Process(int index);  // Overrides run their step and then call this, which ends a finished tutorial.

    void StepProcess() { ++Step; }
    void End();  // Whatever its step.

    // Keeps something from the player: calls this with true now, and with false once the step has done all it does, or
    // as the next or the last step begins. However the tutorial ends, all is free again.
    enum class Until { StepIsDone, NextStep, LastStep, End };
    using Holder = std::function<void(bool isHeld)>;
    void Hold(const Holder& hold, Until until = Until::NextStep);

    bool IsDone() const { return Step >= 1 && total_step >= 1 && Step > total_step; }
    TutorialProcessType ProcessType() const { return process_type; }
    gh::TutorialType TutorialType() const { return tutorial_type; }

    int32_t Step = 0;

protected:
    void LetGo(Until reached);

    TutorialProcessType process_type{};
    gh::TutorialType tutorial_type{};
    int32_t total_step = 0;

private:
    std::vector<std::pair<Until, Holder>> held_;
    bool hasEnded_ = false;
};

}  // namespace gh
