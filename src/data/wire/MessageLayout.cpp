/*
 * Turns the Fields functions of the message classes into a graph of MessageLayouts, starting from
 * GhRSC. Describer passes itself to Fields as the visitor; the static type of a member picks a
 * Classify overload, and a row, map or table makes Describe go down into its class before the
 * field is added. Layouts are kept by type, so a class met twice shares one layout. The static
 * Describer in Root owns them, which keeps the pointers between them valid.
 */
#include "data/wire/MessageLayout.h"

#include <algorithm>
#include <typeindex>
#include <unordered_map>

#include "data/wire/AnyMessage.h"
#include "data/wire/KnownTypes.h"

namespace gh {
namespace {

using Kind = FieldLayout::Kind;

// Walks the lists of fields, from one message down to all that it can hold.
class Describer {
public:
    template <class T>
    const MessageLayout* Describe() {
        // The lookup leaves an empty slot for a new type, which Begin fills before the fields are
        // walked. A class that holds itself, directly or further down, thus finds its own
        // unfinished layout here instead of recursing without end.
        if (const MessageLayout* known = layouts_[typeid(T)].get()) return known;
        MessageLayout* outer = Begin(typeid(T), kIncludeTagOf<T>);
        // A default instance will do, since the members serve only for their types.
        T().Fields(*this);
        return std::exchange(current_, outer);
    }

    template <class T>
    [[gnu::noinline]] void operator()(int tag, const char* name, const T& member) {
        FieldLayout field{tag, name};
        Classify(field, &member);
        // Classify may have described a nested message, but Describe has put current_ back by now.
        current_->fields.push_back(field);
    }

private:
    // Answers the layout that was being described before.
    MessageLayout* Begin(const std::type_info& type, int includeTag) {
        auto& layout = layouts_[type] = std::make_unique<MessageLayout>(ClassName(type), includeTag);
        return std::exchange(current_, layout.get());
    }

    // The pointers only choose the overload.
    template <class T>
    static constexpr const T* kOf = nullptr;

    void Classify(FieldLayout& field, const int64_t*) { field.kind = Kind::Int64; }
    void Classify(FieldLayout& field, const uint8_t*) { field.kind = Kind::Byte; }
    void Classify(FieldLayout& field, const bool*) { field.kind = Kind::Bool; }
    void Classify(FieldLayout& field, const float*) { field.kind = Kind::Float; }
    void Classify(FieldLayout& field, const std::string*) { field.kind = Kind::Text; }
    void Classify(FieldLayout& field, const Protected<int32_t>*) { field.kind = Kind::ProtectedInt; }
    void Classify(FieldLayout& field, const Protected<float>*) { field.kind = Kind::ProtectedFloat; }
    void Classify(FieldLayout& field, const Protected<std::vector<float>>*) {
        field.kind = Kind::ProtectedFloat;
        field.repeated = true;
    }

    template <class T>
    void Classify(FieldLayout& field, const T*) {
        if constexpr (std::is_class_v<T>) {
            field.kind = Kind::Row;
            field.message = Describe<T>();
        } else {
            static_assert(std::is_enum_v<T> || std::is_same_v<T, int32_t>);
            field.kind = Kind::Int32;
        }
    }

    template <class T>
    void Classify(FieldLayout& field, const std::optional<T>*) {
        Classify(field, kOf<T>);
    }

    template <class T>
    void Classify(FieldLayout& field, const std::vector<T>*) {
        field.repeated = true;
        Classify(field, kOf<T>);
    }

    template <class K, class V>
    void Classify(FieldLayout& field, const RowMap<K, V>*) {
        field.kind = Kind::Entry;
        field.repeated = true;
        // The value keeps its own repeated mark inside the entry: a map from int32_t to a vector
        // of float is a repeated Entry whose value is a repeated Float.
        field.message = Describe<MapEntry<K, V>>();
    }

    template <class T>
    void Classify(FieldLayout& field, const Table<T>*) {
        field.kind = Kind::Table;
        field.message = Describe<T>();
    }

    std::unordered_map<std::type_index, std::unique_ptr<MessageLayout>> layouts_;
    MessageLayout* current_ = nullptr;
};

}  // namespace

const MessageLayout& MessageLayout::Root() {
    static Describer describer;
    static const MessageLayout& root = *describer.Describe<GhRSC>();
    return root;
}

// Null if the message has no such tag.
const FieldLayout* MessageLayout::FindByTag(int tag) const {
    const auto found = std::ranges::find(fields, tag, &FieldLayout::tag);
    return found != fields.end() ? &*found : nullptr;
}

const FieldLayout* MessageLayout::FindByName(std::string_view fieldName) const {
    const auto found = std::ranges::find(fields, fieldName, &FieldLayout::name);
    return found != fields.end() ? &*found : nullptr;
}

}  // namespace gh
