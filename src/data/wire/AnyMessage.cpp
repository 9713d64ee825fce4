/*
 * Turns type information into readable class names and checks the class behind a MessageRef, so
 * that a wrong cast ends in an error that names both classes.
 */
#include "data/wire/AnyMessage.h"

#include <cxxabi.h>

#include <cstdlib>

#include "engine/base/Error.h"

namespace gh {

std::string ClassName(const std::type_info& type) {
    // The demangler allocates its result with malloc, so it must be released with free, not
    // delete. It returns null when it fails, and the raw name is used then.
    const std::unique_ptr<char, decltype(&std::free)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr),
                                                           std::free);
    return name ? name.get() : type.name();
}

// A reference to an ActiveSkillProtocol passes for that class and for MetaInfo, but not for
// another table. An empty reference has the type void, so it fails for any message class.
void MessageRef::Demand(const std::type_info& type) const {
    if (type == *type_ || (isMetaInfo_ && type == typeid(MetaInfo))) return;
    throw InvalidCastError("Found " + ClassName(*type_) + " in place of " + ClassName(type));
}

}  // namespace gh
