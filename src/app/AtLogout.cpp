#include "app/AtLogout.h"

#include <vector>

#include "engine/base/Log.h"

namespace gh {
namespace {

// Never freed: it is filled while other statics are made.
std::vector<std::function<void()>>& ForgettingSteps() {
    static auto* steps = new std::vector<std::function<void()>>;
    return *steps;
}

}  // namespace

void AtLogout::ForgetAll() {
    for (const auto& step : ForgettingSteps()) Guarded("the logout", step);
}

void AtLogout::Add(std::function<void()> step) {
    ForgettingSteps().push_back(std::move(step));
}

}  // namespace gh
