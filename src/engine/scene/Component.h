#pragma once

#include <concepts>
#include <cstddef>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/Routine.h"

namespace gh {

class FieldList;
class MethodList;
struct TemplateWord;

// Behaviour on a scene object. A component belongs to one object for life, and needs a default constructor, in which
// it does not know its object yet. Frame.h tells the order of the steps.
class Component : public Referable {
public:
    virtual ~Component() = default;

    // --- Hooks. An error in one ends that hook only.

    // Its object is known and active or not: the place to add the components that it cannot do without. Not called for
    // copies, which get those from their original.
    virtual void OnAdded() {}
    virtual void Awake() {}  // Once, inside the call that first puts it on an active object.
    virtual void OnEnable() {}
    virtual void Start() {}  // Once, before its first Update; never inside the call that added it.
    virtual void Update() {}
    virtual void Playback() {}
    virtual void LateUpdate() {}
    virtual void OnApplicationPause(bool /*paused*/) {}
    virtual void OnDisable() {}
    virtual void OnDestroy() {}  // Only when it was awake.
    virtual bool UpdatesFirst() const { return false; }

    // --- What content can say about it. Overrides call their base class.

    // Its settings: what a template may set and what a copy takes over (FieldList.h).
    virtual void Fields(FieldList& /*field*/) {}
    // The words that follow its name in a template and are no field, such as a size or a text (TemplateWord.h).
    virtual void ReadWords(std::span<const TemplateWord> words);
    // What clip events, timers and the phone may call by name (MethodList.h).
    virtual void Methods(MethodList& /*method*/) {}

    // This component as one of a class, base class or interface; none when it is no such. Far faster than a cast.
    template <class T>
    T* As() const;

    // --- Its object

    GameObject& Object() const { return *object_; }
    std::string ClassName() const;

    template <class T>
    T* GetComponent() const {
        return object_->GetComponent<T>();
    }
    template <class T = GameObject>
    T* Find(std::string_view path) const {
        return object_->Find<T>(path);
    }
    template <class T = GameObject>
    T& Get(std::string_view path) const {
        return object_->Get<T>(path);
    }

    // --- Its life

    bool Enabled() const { return enabled_; }
    void SetEnabled(bool enabled);
    bool IsActiveAndEnabled() const { return running_; }
    bool IsAwake() const { return awake_; }
    bool IsDestroyed() const { return destroyed_; }
    void DestroyComponent();  // At the end of the frame; its object stays.
    void DestroyComponentImmediate();

    // --- Routines. They go on while the component is disabled and end when its object is deactivated or destroyed.

    // The first step runs inside this call. On an inactive object nothing starts.
    RoutineHandle StartRoutine(Routine routine, std::string_view name = {});
    // For a lambda that is a routine: pass the lambda, not its result, so that its captures live as long as it runs.
    template <std::invocable Lambda>
    RoutineHandle StartRoutine(Lambda lambda, std::string_view name = {}) {
        return StartRoutine(Routine::From(std::move(lambda)), name);
    }
    void StopRoutines(std::string_view name);
    void StopAllRoutines();

    // --- Calls by method name, in game time. They go on until they are cancelled or the component is destroyed.

    bool CallMethod(std::string_view method, const MethodArgument& argument = {});  // Answers whether it has it.
    void Invoke(std::string_view method, float delay);
    void InvokeRepeating(std::string_view method, float delay, float period);
    void CancelInvoke(std::string_view method = {});  // Without a name: all.
    bool IsInvoking(std::string_view method = {}) const;

private:
    friend class FieldList;
    friend class GameObject;
    friend class RoutineScheduler;
    friend class TemplateReader;
    friend class TreeCopy;
    friend class World;

    GameObject* object_ = nullptr;
    const ComponentKind* kind_ = nullptr;
    int routineCount_ = 0;
    size_t playbackPlace_ = 0;  // In the frame's order, if it is awake and has a Playback.
    double restsSince_ = -1;    // In game time; below 0 while its Playback is run in every frame.
    bool enabled_ = true;
    bool awake_ = false;
    bool started_ = false;
    bool running_ = false;  // Between OnEnable and OnDisable.
    bool destroyed_ = false;
};

// Where in its components a class has that part is found out once.
template <class T>
T* Component::As() const {
    constexpr std::ptrdiff_t kUnknown = -1, kNone = -2;
    static std::vector<std::ptrdiff_t> places;
    if (kind_->number >= places.size()) places.resize(kind_->number + 1, kUnknown);
    std::ptrdiff_t& place = places[kind_->number];
    auto* self = reinterpret_cast<std::byte*>(const_cast<Component*>(this));
    if (place == kUnknown) {
        auto* part = dynamic_cast<T*>(const_cast<Component*>(this));
        place = part ? reinterpret_cast<std::byte*>(part) - self : kNone;
    }
    return place == kNone ? nullptr : reinterpret_cast<T*>(self + place);
}

}  // namespace gh
