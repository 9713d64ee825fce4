/*
 * Keeps the map from template words to component kinds, hands out the kinds' numbers and shortens
 * class names.
 */
#include "engine/scene/ComponentKind.h"

#include <cxxabi.h>

#include <cstdlib>
#include <map>

#include "engine/base/Error.h"

namespace gh {
namespace {

auto& KindsByWord() {
    // Made at first use, since TemplateComponent objects in other .cpp files register during
    // static initialisation, whose order between files is not fixed.
    static std::map<std::string, const ComponentKind*, std::less<>> kinds;
    return kinds;
}

}  // namespace

const ComponentKind* ComponentKind::Named(std::string_view word) {
    const auto found = KindsByWord().find(word);
    return found == KindsByWord().end() ? nullptr : found->second;
}

void ComponentKind::Register(std::string_view word, const ComponentKind& kind) {
    if (!KindsByWord().emplace(word, &kind).second)
        throw ArgumentError("two components are named " + std::string(word));
}

size_t ComponentKind::CountUp() {
    static size_t count = 0;
    return count++;
}

std::string ClassNameOf(const std::type_info& type) {
    const std::unique_ptr<char, decltype(&std::free)> readable(
        abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), &std::free);
    const std::string_view name = readable ? readable.get() : type.name();
    // In gh::ItemIcon the last colon is at 3, so the name starts at 4; without a colon, npos + 1
    // wraps to 0 and keeps it whole.
    return std::string(name.substr(name.rfind(':') + 1));
}

}  // namespace gh
