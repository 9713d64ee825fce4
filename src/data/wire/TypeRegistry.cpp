/*
 * Lays out the message types in one compile-time table, in the order of AllTypes, so that a
 * position stands for the same type in other tables built from that list. PositionOf finds the
 * position through a hash map, PositionOfIncludeTag through a binary search in the entries before
 * MetaInfo.
 */
#include "data/wire/TypeRegistry.h"

#include <algorithm>
#include <array>
#include <typeindex>
#include <unordered_map>

#include "data/wire/GhRSCProtocol.h"
#include "data/wire/KnownTypes.h"

namespace gh {
namespace {

template <class... T>
constexpr std::array<KnownType, sizeof...(T)> Describe(TypeList<T...>) {
    return {KnownType{&typeid(T), kIncludeTagOf<T>, &AnyMessage::New<T>}...};
}

constexpr auto kTypes = Describe(AllTypes());
constexpr auto kSubTypes = std::span(kTypes).first(GhRSCProtocol::kMetaInfoKey);

static_assert(kTypes[GhRSCProtocol::kMetaInfoKey].type == &typeid(MetaInfo));
// greater_equal also catches equal neighbours: the tags 3, 5, 5 would not compile. The search in
// PositionOfIncludeTag needs this order.
static_assert(std::ranges::adjacent_find(kSubTypes, std::greater_equal(), &KnownType::includeTag) == kSubTypes.end(),
              "The tables must stand in the order of their include tags");

}  // namespace

std::span<const KnownType> KnownTypes() {
    return kTypes;
}

std::optional<int> PositionOf(const std::type_info& type) {
    static const auto knownTypes = [] {
        std::unordered_map<std::type_index, int> positions(kTypes.size());
        for (int position = 0; const KnownType& known : kTypes) positions.emplace(*known.type, position++);
        return positions;
    }();
    const auto found = knownTypes.find(type);
    return found != knownTypes.end() ? std::optional(found->second) : std::nullopt;
}

std::optional<int> PositionOfIncludeTag(int tag) {
    const auto found = std::ranges::lower_bound(kSubTypes, tag, {}, &KnownType::includeTag);
    // lower_bound answers the first tag that is not smaller: with 3, 5 and 9, a search for 6 stops
    // at 9 and must be turned down.
    if (found == kSubTypes.end() || found->includeTag != tag) return std::nullopt;
    return static_cast<int>(found - kSubTypes.begin());
}

void ThrowUnexpectedSubType(const std::type_info& type) {
    throw InvalidOperationError("Unexpected sub-type: " + ClassName(type));
}

}  // namespace gh
