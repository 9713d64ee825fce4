#include "net/RequestKind.h"

#include <map>

#include "engine/base/Error.h"
#include "engine/scene/ComponentKind.h"

namespace gh {
namespace {

// Filled before main and the same in every run.
std::map<std::string, RequestKind, std::less<>>& Registry() {
    static std::map<std::string, RequestKind, std::less<>> kinds;
    return kinds;
}

}  // namespace

const RequestKind& RequestKind::Register(const std::type_info& type, RequestKind kind) {
    kind.name = ClassNameOf(type);
    return Registry().emplace(kind.name, kind).first->second;
}

const RequestKind& RequestKind::Named(std::string_view name) {
    const auto found = Registry().find(name);
    if (found == Registry().end()) throw ArgumentError("There is no request " + std::string(name));
    return found->second;
}

std::vector<const RequestKind*> RequestKind::All() {
    std::vector<const RequestKind*> kinds;
    for (const auto& [name, kind] : Registry()) kinds.push_back(&kind);
    return kinds;
}

}  // namespace gh
