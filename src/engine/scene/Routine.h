#pragma once

#include <concepts>
#include <coroutine>
#include <memory>
#include <optional>
#include <utility>

#include "engine/base/Ref.h"

namespace gh {

// A routine is a function that is stepped across frames on a host component (Component::StartRoutine):
//
//     Routine Door::Open(float seconds) {        // Take parameters by value: the caller's may be gone after a wait.
//         co_await Until([this] { return unlocked_; });
//         co_await Seconds(seconds);
//         co_await Creak();                      // Another routine, started on the same host.
//     }
//
// A stopped routine runs on to its next wait and is then dropped. An error ends the routine that raised it. One that
// waits for a stopped or failed routine is never resumed.
//
// A component's member routine stops when the component is destroyed, whichever host it runs on. What must outlive a
// component is a static routine, and a lambda on another host captures a Ref, never `this`.

struct RoutineTask;

// What a suspended routine waits for.
struct Wait {
    enum class Kind { NextFrame, GameSeconds, RealSeconds, Condition, EndOfFrame, Routine };

    Kind kind = Kind::NextFrame;
    double seconds = 0;
    bool (*holds)(void* condition) = nullptr;
    void* condition = nullptr;
};

// A routine that was started. Empty by default; it stays non-empty after the routine's end, until its keeper clears it.
class RoutineHandle {
public:
    RoutineHandle() = default;
    RoutineHandle(std::nullptr_t) {}

    explicit operator bool() const { return task_ != nullptr; }
    bool operator==(const RoutineHandle&) const = default;
    bool IsRunning() const;
    // Stops this routine alone; an inner one that it waits for is a routine of its own and goes on.
    void Stop() const;

private:
    friend class RoutineScheduler;
    explicit RoutineHandle(std::shared_ptr<RoutineTask> task) : task_(std::move(task)) {}

    std::shared_ptr<RoutineTask> task_;
};

// A routine that has not been started yet.
class [[nodiscard]] Routine {
public:
    class promise_type;
    using Coroutine = std::coroutine_handle<promise_type>;

    Routine() = default;  // Does nothing and ends at once.
    Routine(Routine&& other) noexcept;
    Routine& operator=(Routine other) noexcept;
    ~Routine();

    // The routine of a lambda, together with the lambda, whose captures would otherwise be gone at the first wait.
    template <std::invocable Lambda>
    static Routine From(Lambda lambda) {
        auto kept = std::make_shared<Lambda>(std::move(lambda));
        Routine routine = (*kept)();
        if (!routine.lambda_) routine.lambda_ = std::move(kept);
        return routine;
    }

private:
    friend class RoutineScheduler;
    explicit Routine(Coroutine coroutine) : coroutine_(coroutine) {}

    Coroutine coroutine_;
    std::shared_ptr<void> lambda_;
};

// The waits. Those for time go on in the first later frame at or after their time.
struct NextFrame {};
struct EndOfFrame {};

struct Seconds {  // Game time: stands still at time scale 0.
    float seconds = 0;
};

struct RealSeconds {
    float seconds = 0;
};

// Goes on at once when the condition holds; otherwise tests it once a frame.
template <std::predicate Condition>
struct Until {
    explicit Until(Condition test) : condition(std::move(test)) {}
    Condition condition;
};

class Routine::promise_type {
    struct Awaiter {
        bool goesOn = false;
        bool await_ready() const { return goesOn; }
        void await_suspend(std::coroutine_handle<>) const {}
        void await_resume() const {}
    };

public:
    promise_type() = default;
    // The compiler takes this one for a member routine of a component.
    promise_type(const Referable& self, const auto&...) : self_(self) {}

    // The memory of ended routines serves the next, so that a frame that starts one allocates nothing.
    static void* operator new(size_t size);
    static void operator delete(void* frame, size_t size);

    Routine get_return_object() { return Routine(Coroutine::from_promise(*this)); }
    std::suspend_always initial_suspend() { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception();

    Awaiter await_transform(NextFrame) { return Begin({Wait::Kind::NextFrame}); }
    Awaiter await_transform(EndOfFrame) { return Begin({Wait::Kind::EndOfFrame}); }
    Awaiter await_transform(Seconds wait) { return Begin({Wait::Kind::GameSeconds, wait.seconds}); }
    Awaiter await_transform(RealSeconds wait) { return Begin({Wait::Kind::RealSeconds, wait.seconds}); }
    Awaiter await_transform(Routine inner);
    Awaiter await_transform(const RoutineHandle& other);

    // The Until lives in the routine's frame for as long as the wait lasts.
    template <class Condition>
    Awaiter await_transform(Until<Condition>&& until) {
        const auto holds = [](void* condition) -> bool { return (*static_cast<Condition*>(condition))(); };
        return Begin({Wait::Kind::Condition, 0, holds, &until.condition});
    }

private:
    friend class RoutineScheduler;
    Awaiter Begin(const Wait& wait);
    bool IsOrphan() const { return self_ && !*self_; }

    RoutineTask* task_ = nullptr;
    std::optional<Ref<const Referable>> self_;
};

}  // namespace gh
