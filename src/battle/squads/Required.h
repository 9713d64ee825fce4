#pragma once

#include <string>

#include "engine/base/Error.h"

namespace gh {

// For what an action cannot do without: raises a NullReferenceError that names it.
template <class T>
T& Required(T* thing, const char* what) {
    if (!thing) throw NullReferenceError(std::string(what) + " is missing");
    return *thing;
}

}  // namespace gh
