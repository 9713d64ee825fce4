#pragma once

#include <optional>
#include <span>
#include <typeinfo>

#include "data/wire/AnyMessage.h"

// What the files of the serializer share. Each of its three parts visits every message type, and has a source file of
// its own so that they compile side by side.

namespace gh {

class WireReader;
class WireWriter;

// TypeRegistry.cpp

struct KnownType {
    const std::type_info* type;
    int includeTag;  // 0 unless it is the root or a table
    AnyMessage (*create)();
};

std::span<const KnownType> KnownTypes();
std::optional<int> PositionOf(const std::type_info& type);
std::optional<int> PositionOfIncludeTag(int tag);
[[noreturn]] void ThrowUnexpectedSubType(const std::type_info& type);

// The fields of a message that is known to be of the type at this position: ReadDispatch.cpp, WriteDispatch.cpp.
void ReadBody(int position, AnyMessage& message, WireReader& in);
void WriteBody(int position, MessageRef message, WireWriter& out);

}  // namespace gh
