#include "net/RequestKind.h"

#include <algorithm>
#include <map>

#include "engine/base/Error.h"
#include "engine/scene/ComponentKind.h"
#include "engine/text/Format.h"

namespace gh {
namespace {

// Filled before main and the same in every run.
std::map<std::string, RequestKind, std::less<>>& Registry() {
    static std::map<std::string, RequestKind, std::less<>> kinds;
    return kinds;
}

bool Holds(JSONRef record, std::string_view path) {
    const size_t dot = path.find('.');
    const JSONRef member = record[path.substr(0, dot)];
    if (dot == std::string_view::npos) return !member.IsNull();
    const auto holdsRest = [rest = path.substr(dot + 1)](JSONRef next) { return next.IsNull() || Holds(next, rest); };
    if (!member->IsArray()) return holdsRest(member);
    return member.Count() == 0 || std::ranges::any_of(member.begin(), member.end(), holdsRest);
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

void RequestKind::CheckReply(JSONRef data) const {
    for (const std::string_view path : needs) {
        if (!Holds(data, path)) throw FormatError(Format("the reply lacks \"{0}\"", path));
    }
}

std::vector<const RequestKind*> RequestKind::All() {
    std::vector<const RequestKind*> kinds;
    for (const auto& [name, kind] : Registry()) kinds.push_back(&kind);
    return kinds;
}

}  // namespace gh
