#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace gh {

// The whole body of an operation that is not built yet: it does nothing and counts itself under the operation's name.
// Arguments that the operation will use one day may follow the name.
void Pending(std::string_view operation);

template <class... Unused>
void Pending(std::string_view operation, const Unused&...) {
    Pending(operation);
}

// How often the operation was reached in this run.
int PendingCount(std::string_view operation);

// The pending operations reached since the last call, in order; the newest thousand at most.
std::vector<std::string> TakePendingCalls();

}  // namespace gh
