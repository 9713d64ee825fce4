#include "engine/base/PerRun.h"

#include <vector>

namespace gh {
namespace {

using Actions = std::vector<std::function<void()>>;

// Never freed: they are used while other statics are made and destroyed.
Actions& ActionsOfThisRun() {
    static auto* actions = new Actions;
    return *actions;
}

Actions& FirstActionsOfThisRun() {
    static auto* actions = new Actions;
    return *actions;
}

// A destructor may touch other state of the run and so make it again; go on until nothing is left.
void RunActions() {
    while (true) {
        auto& actions = FirstActionsOfThisRun().empty() ? ActionsOfThisRun() : FirstActionsOfThisRun();
        if (actions.empty()) return;
        const auto action = std::move(actions.back());
        actions.pop_back();
        action();
    }
}

}  // namespace

void EndRun() {
    RunActions();
    for (const auto& field : ResetAtRunEnd::Fields()) field.reset();
    RunActions();
}

void BeforeRunEnd(std::function<void()> action) {
    FirstActionsOfThisRun().push_back(std::move(action));
}

void AtRunEnd(std::function<void()> action) {
    ActionsOfThisRun().push_back(std::move(action));
}

std::vector<ResetAtRunEnd::Field>& ResetAtRunEnd::Fields() {
    static auto* fields = new std::vector<Field>;
    return *fields;
}

}  // namespace gh
