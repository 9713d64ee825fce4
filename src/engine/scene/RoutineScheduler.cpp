/*
 * Steps the coroutines of components from frame to frame. Start runs a routine up to its first
 * wait, BeginWait records what it waits for, and ResumeDue, ResumeAtEndOfFrame or the end of an
 * awaited routine steps it again. A listed task leaves the Running state through End, which only
 * marks it, since a coroutine must not be freed while it is being stepped. Sweep frees the marked
 * ones afterwards.
 */
#include "engine/scene/RoutineScheduler.h"

#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/scene/Component.h"

namespace gh {

using State = RoutineTask::State;

// The pool is never freed, since a static handle may outlive any other object. It would blind the address sanitizer.
std::pmr::memory_resource& RoutineScheduler::Memory() {
#if __has_feature(address_sanitizer)
    return *std::pmr::new_delete_resource();
#else
    static auto& pool = *new std::pmr::unsynchronized_pool_resource;
    return pool;
#endif
}

RoutineHandle RoutineScheduler::Start(Component& host, Routine routine, std::string_view name) {
    // All empty routines share this task. Its handle is non-empty but not running, so whoever
    // waits for it goes on at once.
    static const auto nothingToDo = std::make_shared<RoutineTask>(RoutineTask{State::Finished});
    if (!routine.coroutine_) return RoutineHandle(nothingToDo);

    const auto task = std::allocate_shared<RoutineTask>(std::pmr::polymorphic_allocator<>(&Memory()));
    if (routine.coroutine_.promise().IsOrphan()) {
        task->state = State::Stopped;
    } else if (host.IsDestroyed() || !host.Object().ActiveInHierarchy()) {
        Log::Warning("a routine cannot start on the inactive object " + host.Object().Path());
        task->state = State::Stopped;
    } else {
        // The promise must learn its task before the move, which leaves routine without a
        // coroutine.
        routine.coroutine_.promise().task_ = task.get();
        task->routine = std::move(routine);
        task->host = &host;
        task->name = name;
        ++host.routineCount_;
        // The task is counted and listed before its first step, because that step may already end
        // it, and End lowers the count and looks for waiters in the list.
        tasks_.push_back(task);
        Resume(*task);
    }
    return RoutineHandle(task);
}

void RoutineScheduler::Stop(RoutineTask& task) {
    End(task, State::Stopped);
}

void RoutineScheduler::StopAll(const Component& host) {
    // The count falls to 0 with the host's last running routine, which ends the walk early.
    // Stopping a task that has already ended does nothing.
    for (size_t i = 0; i < tasks_.size() && host.routineCount_ > 0; ++i) {
        if (tasks_[i]->host == &host) Stop(*tasks_[i]);
    }
}

void RoutineScheduler::StopNamed(const Component& host, std::string_view name) {
    for (const auto& task : tasks_) {
        if (task->host == &host && task->name == name) Stop(*task);
    }
}

void RoutineScheduler::StopOrphans() {
    // GoesOn is called for its side effect of stopping an orphan; the answer is not needed.
    for (const auto& task : tasks_) GoesOn(*task);
}

// Only components tell when they go. The routine of any other object is stopped here, before it can touch it.
bool RoutineScheduler::GoesOn(RoutineTask& task) {
    if (task.state == State::Running && task.routine.coroutine_.promise().IsOrphan()) Stop(task);
    return task.state == State::Running;
}

bool RoutineScheduler::BeginWait(RoutineTask& task, const Wait& wait) {
    // A routine that was stopped during its own step is suspended here and never resumed; Sweep
    // then frees it.
    if (task.state != State::Running) return false;
    task.wait = wait;
    task.waitFrame = Time::FrameCount();
    const double now = wait.kind == Wait::Kind::RealSeconds ? Time::ExactRealtime() : Time::ExactGameTime();
    // Half a second begun at 10.0 is due at 10.49999, so a frame at 10.499995 already counts.
    task.due = now + wait.seconds - kClockTolerance;
    return wait.kind == Wait::Kind::Condition && wait.holds(wait.condition);
}

bool RoutineScheduler::BeginWait(RoutineTask& task, const RoutineHandle& other) {
    // Stopping the waiter changes its state, so the next line suspends it for good. An empty
    // handle or a finished routine lets the waiter go on.
    if (other && other.task_->state == State::Stopped) Stop(task);
    if (task.state != State::Running) return false;
    if (!other.IsRunning()) return true;
    task.wait = {Wait::Kind::Routine};
    task.awaited = other.task_;
    task.awaited->isAwaited = true;
    return false;
}

void RoutineScheduler::ResumeDue() {
    const int64_t frame = Time::FrameCount();
    const double gameTime = Time::ExactGameTime(), realTime = Time::ExactRealtime();
    // A step may start routines and so make the list reallocate, hence the index. The count is
    // taken beforehand, as new routines have already had their first step in Start.
    for (size_t i = 0, count = tasks_.size(); i < count; ++i) {
        RoutineTask& task = *tasks_[i];
        if (GoesOn(task) && task.waitFrame < frame && IsDue(task, gameTime, realTime)) Resume(task);
    }
}

void RoutineScheduler::ResumeAtEndOfFrame() {
    for (size_t i = 0, count = tasks_.size(); i < count; ++i) {
        RoutineTask& task = *tasks_[i];
        // The frame of the wait is not compared here: a wait begun in this frame ends with it.
        if (task.wait.kind == Wait::Kind::EndOfFrame && GoesOn(task)) Resume(task);
    }
}

void RoutineScheduler::Sweep() {
    // Freeing a routine runs the destructors of its locals, which may start or stop others.
    while (std::exchange(anyEnded_, false)) {
        for (size_t i = 0; i < tasks_.size(); ++i) {
            if (tasks_[i]->state != State::Running) tasks_[i]->routine = {};
        }
        // Entries are erased only after the destructors have run, because those may add to the
        // list. One that ended meanwhile but still has its coroutine stays for the next round.
        std::erase_if(tasks_, [](const auto& task) { return !task->routine.coroutine_; });
    }
}

bool RoutineScheduler::IsDue(RoutineTask& task, double gameTime, double realTime) {
    switch (task.wait.kind) {
        case Wait::Kind::NextFrame: return true;
        case Wait::Kind::GameSeconds: return gameTime >= task.due;
        case Wait::Kind::RealSeconds: return realTime >= task.due;
        case Wait::Kind::Condition: {
            bool holds = false;
            if (!Guarded("the condition of a routine", [&] { holds = task.wait.holds(task.wait.condition); }))
                Stop(task);
            // The test itself may have stopped the routine, so its state is checked again.
            return holds && task.state == State::Running;
        }
        // These are resumed elsewhere, by ResumeAtEndOfFrame and by End.
        case Wait::Kind::EndOfFrame:
        case Wait::Kind::Routine: return false;
    }
    return false;
}

void RoutineScheduler::Resume(RoutineTask& task) {
    task.awaited = nullptr;
    task.routine.coroutine_.resume();
    if (task.routine.coroutine_.done()) End(task, State::Finished);
}

// Those that wait for the routine go on in the same step when it has finished, and share its fate when it was stopped.
void RoutineScheduler::End(RoutineTask& task, State state) {
    if (task.state != State::Running) return;
    task.state = state;
    task.awaited = nullptr;
    --task.host->routineCount_;
    anyEnded_ = true;
    if (!task.isAwaited) return;
    for (size_t i = 0; i < tasks_.size(); ++i) {
        RoutineTask& waiter = *tasks_[i];
        if (waiter.awaited.get() != &task) continue;
        // If A waits for B and B for C, the end of C resumes B, and should B finish in that step,
        // A goes on within the same call. A waiter that GoesOn has just stopped passes through
        // Stop without effect.
        state == State::Finished&& GoesOn(waiter) ? Resume(waiter) : Stop(waiter);
    }
}

}  // namespace gh
