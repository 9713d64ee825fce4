#pragma once

#include <concepts>
#include <cstddef>
#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>

namespace gh {

class Component;

// What the engine knows of one component class.
struct ComponentKind {
    const std::type_info& type;
    size_t size;
    std::unique_ptr<Component> (*make)();
    // A component costs a frame nothing in the steps that its class does not override.
    bool hasUpdate, hasPlayback, hasLateUpdate;
    size_t number = CountUp();                        // From 0 on.
    mutable const class FieldList* fields = nullptr;  // Gathered from the first component that is asked.

    template <class T>
    static const ComponentKind& Of();

    // The kind that templates name by this word, or none.
    static const ComponentKind* Named(std::string_view word);
    static void Register(std::string_view word, const ComponentKind& kind);

private:
    static size_t CountUp();
};

// A class's name as the source has it, without the namespace.
std::string ClassNameOf(const std::type_info& type);

// Lets templates name a component class. Stands in the class's .cpp file:
//     const TemplateComponent<ItemIcon> registered("ItemIcon");
template <class T>
struct TemplateComponent {
    explicit TemplateComponent(std::string_view word) { ComponentKind::Register(word, ComponentKind::Of<T>()); }
};

template <class T>
const ComponentKind& ComponentKind::Of() {
    using BaseHook = void (Component::*)();
    static constexpr bool kInheritsUpdate = requires {
        { &T::Update } -> std::same_as<BaseHook>;
    };
    static constexpr bool kInheritsPlayback = requires {
        { &T::Playback } -> std::same_as<BaseHook>;
    };
    static constexpr bool kInheritsLateUpdate = requires {
        { &T::LateUpdate } -> std::same_as<BaseHook>;
    };
    // No std::make_unique here and where the other kinds are registered: it is slow to compile for each of many
    // classes.
    static const ComponentKind kind{
        typeid(T),        sizeof(T),          [] { return std::unique_ptr<Component>(new T()); },
        !kInheritsUpdate, !kInheritsPlayback, !kInheritsLateUpdate};
    return kind;
}

}  // namespace gh
