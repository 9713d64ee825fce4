/*
 * Leads from a position in AllTypes to the MessageReader code for that class, through a table of
 * function pointers built at compile time. The position is used unchecked and must follow the
 * order of AllTypes.
 */
#include <array>

#include "data/wire/KnownTypes.h"
#include "data/wire/MessageReader.h"
#include "data/wire/TypeRegistry.h"

namespace gh {
namespace {

using Reader = void (*)(AnyMessage&, WireReader&);

template <class T>
void ReadAs(AnyMessage& message, WireReader& in) {
    if constexpr (!std::is_same_v<T, MetaInfo>) MessageReader(in).Read(message.As<T>());
}

template <class... T>
constexpr std::array<Reader, sizeof...(T)> ReadersOf(TypeList<T...>) {
    return {&ReadAs<T>...};
}

constexpr auto kReaders = ReadersOf(AllTypes());

}  // namespace

void ReadBody(int position, AnyMessage& message, WireReader& in) {
    kReaders[position](message, in);
}

}  // namespace gh
