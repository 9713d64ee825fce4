#pragma once

namespace gh {

// Marks, in a list of fields, a number or a list of numbers that the file holds as value records (see SecProto.h).
// In memory it is the plain number.
template <class T>
struct Protected {
    T& value;
};

}  // namespace gh
