/*
 * Carries out a component's wishes about its own life, routines and timed calls by handing them to
 * the one World, together with the component they belong to. Calls by method name are answered on
 * the spot instead, from what the class lists in Methods.
 */
#include "engine/scene/Component.h"

#include "engine/base/Log.h"
#include "engine/scene/MethodList.h"
#include "engine/scene/TemplateWord.h"
#include "engine/scene/World.h"

namespace gh {

void Component::ReadWords(std::span<const TemplateWord> words) {
    // The base class takes no words, so the first one is refused; an empty span passes.
    if (!words.empty()) words.front().Refuse();
}

std::string Component::ClassName() const {
    return ClassNameOf(kind_->type);
}

void Component::SetEnabled(bool enabled) {
    // The new value is stored before Settle looks at the component, and setting the value that it
    // already has ends here.
    if (std::exchange(enabled_, enabled) != enabled) World::Get().Settle(*this);
}

void Component::DestroyComponent() {
    World::Get().DestroyAtEndOfFrame(*this);
}

void Component::DestroyComponentImmediate() {
    World::Get().DestroyNow(*this);
}

RoutineHandle Component::StartRoutine(Routine routine, std::string_view name) {
    return World::Get().routines.Start(*this, std::move(routine), name);
}

void Component::StopRoutines(std::string_view name) {
    World::Get().routines.StopNamed(*this, name);
}

void Component::StopAllRoutines() {
    World::Get().routines.StopAll(*this);
}

bool Component::CallMethod(std::string_view method, const MethodArgument& argument) {
    if (destroyed_) return false;
    MethodList call(*this, method, argument);
    // The list carries the name and argument through the class's Methods, and Found then tells
    // whether the name was among them.
    Guarded(method, [&] { Methods(call); });
    return call.Found();
}

void Component::Invoke(std::string_view method, float delay) {
    World::Get().timers.Add(*this, method, delay, std::nullopt);
}

void Component::InvokeRepeating(std::string_view method, float delay, float period) {
    World::Get().timers.Add(*this, method, delay, period);
}

void Component::CancelInvoke(std::string_view method) {
    World::Get().timers.Cancel(*this, method);
}

bool Component::IsInvoking(std::string_view method) const {
    return World::Get().timers.IsWaiting(*this, method);
}

}  // namespace gh
