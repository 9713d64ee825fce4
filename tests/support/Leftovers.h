#pragma once

#include <string>
#include <vector>

namespace gh {

// Finds the static fields that still know something of an account after its logout. Made at the title, before anybody
// has logged in:
//
//     const Leftovers leftovers;
//     ...
//     EXPECT_THAT(leftovers.Find(), IsEmpty());  // At the title again.
class Leftovers {
public:
    Leftovers();

    std::vector<std::string> Find() const;

private:
    std::vector<const void*> changedByStart_;
};

}  // namespace gh
