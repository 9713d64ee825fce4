#pragma once

#include <string>

namespace gh {

// What a component says of itself to those who read the screen instead of seeing it: people at a terminal, and tests.
// It speaks in place of all pictures and texts below its object, as a hero's icon does, which says who is shown. It is
// asked whenever its object can be seen, also before it has anything to show: then it says nothing.
class Told {
public:
    virtual std::string InWords() const = 0;  // Empty while what stands there speaks for itself.

protected:
    ~Told() = default;
};

}  // namespace gh
