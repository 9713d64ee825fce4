#pragma once

#include <stdexcept>

namespace gh {

// Base of all errors that the client raises. One that leaves a frame step, a routine, a timer or a handler ends that
// step only: the engine logs it and the frame goes on.
class Error : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

// Work on something that is not there: an expired reference, an absent JSON member, a demanded child.
class NullReferenceError : public Error {
public:
    using Error::Error;
};

// A text or bytes that do not have the expected form.
class FormatError : public Error {
public:
    using Error::Error;
};

// A number that does not fit its type.
class OverflowError : public Error {
public:
    using Error::Error;
};

// An argument that the operation cannot take: an index out of range, a key twice, a cipher key of the wrong length.
class ArgumentError : public Error {
public:
    using Error::Error;
};

// An object of another class than the one that was asked for.
class InvalidCastError : public Error {
public:
    using Error::Error;
};

// An operation that the object cannot carry out as it is.
class InvalidOperationError : public Error {
public:
    using Error::Error;
};

// Data that ends in the middle of a value.
class EndOfDataError : public Error {
public:
    using Error::Error;
};

}  // namespace gh
