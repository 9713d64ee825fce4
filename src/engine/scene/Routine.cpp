/*
 * Ties coroutines to the scheduler of the World. Each await inside a routine becomes a BeginWait,
 * whose answer tells the coroutine whether to go on at once or to suspend.
 */
#include "engine/scene/Routine.h"

#include "engine/base/Log.h"
#include "engine/scene/Component.h"
#include "engine/scene/World.h"

namespace gh {

bool RoutineHandle::IsRunning() const {
    return task_ && task_->state == RoutineTask::State::Running;
}

void RoutineHandle::Stop() const {
    if (IsRunning()) World::Get().routines.Stop(*task_);
}

Routine::Routine(Routine&& other) noexcept
    : coroutine_(std::exchange(other.coroutine_, nullptr)), lambda_(std::move(other.lambda_)) {}

Routine& Routine::operator=(Routine other) noexcept {
    std::swap(lambda_, other.lambda_);
    std::swap(coroutine_, other.coroutine_);
    return *this;
}

Routine::~Routine() {
    // This body runs before the members go, so the frame is destroyed while the lambda whose
    // captures it may use still exists.
    if (coroutine_) coroutine_.destroy();
}

void* Routine::promise_type::operator new(size_t size) {
    return RoutineScheduler::Memory().allocate(size);
}

void Routine::promise_type::operator delete(void* frame, size_t size) {
    RoutineScheduler::Memory().deallocate(frame, size);
}

void Routine::promise_type::unhandled_exception() {
    Guarded("a routine on " + task_->host->Object().Path(), [] { throw; });
    // The task is stopped before the coroutine reaches its final suspension, so the Finished that
    // Resume then reports has no effect and waiting routines are stopped, not resumed.
    World::Get().routines.Stop(*task_);
}

auto Routine::promise_type::await_transform(Routine inner) -> Awaiter {
    // The inner routine runs to its first wait before the outer one begins to wait for it.
    return await_transform(task_->host->StartRoutine(std::move(inner)));
}

auto Routine::promise_type::await_transform(const RoutineHandle& other) -> Awaiter {
    return {World::Get().routines.BeginWait(*task_, other)};
}

auto Routine::promise_type::Begin(const Wait& wait) -> Awaiter {
    return {World::Get().routines.BeginWait(*task_, wait)};
}

}  // namespace gh
