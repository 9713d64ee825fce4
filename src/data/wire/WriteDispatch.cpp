/*
 * Picks the writer for a message by its position in AllTypes, through a table of function pointers
 * made at compile time.
 */
#include <array>

#include "data/wire/KnownTypes.h"
#include "data/wire/MessageWriter.h"
#include "data/wire/TypeRegistry.h"

namespace gh {
namespace {

using Writer = void (*)(MessageRef, WireWriter&);

template <class T>
void WriteAs(MessageRef message, WireWriter& out) {
    // MetaInfo writes nothing here but keeps its entry, so that positions match those of the type
    // registry.
    if constexpr (!std::is_same_v<T, MetaInfo>) MessageWriter(out).Write(message.As<T>());
}

template <class... T>
constexpr std::array<Writer, sizeof...(T)> WritersOf(TypeList<T...>) {
    return {&WriteAs<T>...};
}

constexpr auto kWriters = WritersOf(AllTypes());

}  // namespace

void WriteBody(int position, MessageRef message, WireWriter& out) {
    kWriters[position](message, out);
}

}  // namespace gh
