#pragma once

#include <string>
#include <vector>

namespace gh {

// Watches the static variables of the client, which the program's table of symbols names. What one run leaves in them
// would meet the next.
class Statics {
public:
    Statics();

    // The names of those that have changed since the last call, and that neither a ResetAtRunEnd nor an AtLogout
    // resets.
    std::vector<std::string> TakeChanged();

private:
    struct Variable {
        const char* symbol;
        const char* place;
        std::string bytes;
    };
    std::vector<Variable> variables_;
};

}  // namespace gh
