#pragma once

#include <concepts>
#include <cstddef>
#include <initializer_list>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/TemplateWord.h"
#include "engine/scene/TreeCopy.h"

namespace gh {

// The settings of a component class, listed once. Reading them from a template and copying them to an instance both
// follow from the list; whatever it does not name starts afresh in a copy.
//
//     void Gauge::Fields(FieldList& field) {
//         Sprite::Fields(field);
//         field("value", value_);                      // value=0.5
//         field("smooth", smooth_);                    // A bool: smooth, or smooth=false
//         field("side", side_, {"left", "right"});     // An enumeration, by the names of 0, 1 ...: side=right
//         field("label", label_);                      // A Ref or a vector of them, by path: label=../Caption
//         field.Copied(steps_);                        // Filled by ReadWords
//     }
//
// The list is gathered once a class, so it names direct members, and the same ones every time.
class FieldList {
public:
    struct Field {
        std::string_view name;
        ptrdiff_t offset = 0;
        void (*copy)(const void* from, void* to) = nullptr;
        void (*read)(const Field& field, std::string_view text, GameObject& owner, void* to) = nullptr;
        bool isFlag = false;
        bool isReference = false;  // Can be read only when the whole tree stands.
        std::vector<std::string_view> choices;
    };

    template <class T>
    void operator()(std::string_view name, T& member, std::initializer_list<std::string_view> choices = {}) {
        Add({name, 0, &CopyAs<T>, &ReadAs<T>, std::same_as<T, bool>, kIsReference<T>, choices}, &member);
    }

    template <class T>
    void Copied(T& member) {
        Add({{}, 0, &CopyAs<T>}, &member);
    }

    // --- For the engine

    static const FieldList& Of(Component& component);
    const Field* Named(std::string_view name) const;
    static void Read(const Field& field, std::string_view text, Component& to);
    void Copy(const Component& from, Component& to) const;

private:
    template <class T>
    static constexpr bool kIsReference = false;
    template <class T>
    static constexpr bool kIsReference<Ref<T>> = true;
    template <class T>
    static constexpr bool kIsReference<std::vector<Ref<T>>> = true;

    template <class T>
    static void CopyValue(const T& from, T& to) {
        to = from;
    }
    template <class T>
    static void CopyValue(const Ref<T>& from, Ref<T>& to) {
        to = static_cast<T*>(TreeCopy::CounterpartOf(from.get()));
    }
    template <class T>
    static void CopyValue(const std::vector<Ref<T>>& from, std::vector<Ref<T>>& to) {
        to.resize(from.size());
        for (size_t i = 0; i < from.size(); ++i) CopyValue(from[i], to[i]);
    }
    template <class T>
    static void CopyAs(const void* from, void* to) {
        CopyValue(*static_cast<const T*>(from), *static_cast<T*>(to));
    }

    template <class T>
    static void Resolve(std::string_view path, GameObject& owner, Ref<T>& to) {
        to = ObjectAt(path, owner).FindOptional<T>("");
        if (!to) RefuseTarget(path, typeid(T));
    }
    template <class T>
    static void Resolve(std::string_view paths, GameObject& owner, std::vector<Ref<T>>& to) {
        to.clear();
        for (const std::string_view path : ListEntries(paths)) Resolve(path, owner, to.emplace_back());
    }
    template <class T>
    static void ReadAs(const Field& field, std::string_view text, GameObject& owner, void* to) {
        T& member = *static_cast<T*>(to);
        if constexpr (kIsReference<T>) {
            Resolve(text, owner, member);
        } else if constexpr (std::is_enum_v<T>) {
            member = static_cast<T>(Choice(field, text));
        } else {
            ReadValue(text, member);
        }
    }

    static int Choice(const Field& field, std::string_view text);
    static GameObject& ObjectAt(std::string_view path, GameObject& owner);
    [[noreturn]] static void RefuseTarget(std::string_view path, const std::type_info& type);
    void Add(Field field, const void* member);

    const Component* gatheringFrom_ = nullptr;
    std::vector<Field> fields_;
};

}  // namespace gh
