/*
 * Gathers the settings of a class from one live component and applies them to others of that
 * class. Fields hands over references to members, Add turns each into an offset, and Read and Copy
 * add that offset to the component they are given. Enumeration names and object paths are resolved
 * here too, with a FormatError for text that fits nothing.
 */
#include "engine/scene/FieldList.h"

#include <algorithm>
#include <list>

#include "engine/base/Error.h"

namespace gh {
namespace {

const std::byte* AddressOf(const void* thing) {
    return static_cast<const std::byte*>(thing);
}

void* MemberOf(Component& component, ptrdiff_t offset) {
    return reinterpret_cast<std::byte*>(&component) + offset;
}

}  // namespace

const FieldList& FieldList::Of(Component& component) {
    // A list, because each kind keeps a pointer to its element, which must stay valid as more are
    // added.
    static std::list<FieldList> lists;
    const ComponentKind& kind = *component.kind_;
    if (!kind.fields) {
        FieldList list;
        list.gatheringFrom_ = &component;
        component.Fields(list);
        list.gatheringFrom_ = nullptr;
        kind.fields = &lists.emplace_back(std::move(list));
    }
    return *kind.fields;
}

void FieldList::Add(Field field, const void* member) {
    // The cast to void gives the start of the whole object, which can lie before its Component
    // part when a class has several bases.
    const std::byte* whole = AddressOf(dynamic_cast<const void*>(gatheringFrom_));
    if (std::less()(AddressOf(member), whole) || !std::less()(AddressOf(member), whole + gatheringFrom_->kind_->size)) {
        throw ArgumentError(gatheringFrom_->ClassName() + " lists a field that is not its member");
    }
    // Measured from the Component part, because MemberOf adds it to a Component; it can therefore
    // be negative.
    field.offset = AddressOf(member) - AddressOf(gatheringFrom_);
    fields_.push_back(std::move(field));
}

const FieldList::Field* FieldList::Named(std::string_view name) const {
    const auto found = std::ranges::find(fields_, name, &Field::name);
    // Fields listed through Copied have no name, so an empty name must not find them.
    return name.empty() || found == fields_.end() ? nullptr : &*found;
}

void FieldList::Read(const Field& field, std::string_view text, Component& to) {
    field.read(field, text, to.Object(), MemberOf(to, field.offset));
}

void FieldList::Copy(const Component& from, Component& to) const {
    for (const Field& field : fields_) field.copy(AddressOf(&from) + field.offset, MemberOf(to, field.offset));
}

int FieldList::Choice(const Field& field, std::string_view text) {
    if (field.choices.empty()) {
        int number = 0;
        ReadValue(text, number);
        return number;
    }
    const auto found = std::ranges::find(field.choices, text);
    // The place in the list is the value: with "left", "right" as choices, "right" gives 1.
    if (found != field.choices.end()) return static_cast<int>(found - field.choices.begin());

    std::string message = std::string(field.name) + " cannot be \"" + std::string(text) + "\"; choose one of:";
    for (const std::string_view choice : field.choices) message.append(" ").append(choice);
    throw FormatError(message);
}

// "." is the owner itself, and each leading "../" goes up one parent.
GameObject& FieldList::ObjectAt(std::string_view path, GameObject& owner) {
    GameObject* from = &owner;
    std::string_view rest = path == "." ? "" : path;
    while (from && (rest == ".." || rest.starts_with("../"))) {
        from = from->Parent();
        // Drops three characters for "../" but two for a final "..": "../../Caption" climbs twice
        // and leaves "Caption".
        rest.remove_prefix(std::min<size_t>(3, rest.size()));
    }
    GameObject* found = from ? from->FindOptional(rest) : nullptr;
    if (!found) throw FormatError("there is no object at \"" + std::string(path) + "\"");
    return *found;
}

void FieldList::RefuseTarget(std::string_view path, const std::type_info& type) {
    throw FormatError("there is no " + ClassNameOf(type) + " at \"" + std::string(path) + "\"");
}

}  // namespace gh
