#pragma once

#include <cstdint>
#include <memory>
#include <memory_resource>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Routine.h"

namespace gh {

class Component;

// Frame times do not add up exactly; without this margin half a second would sometimes take 31 frames.
inline constexpr double kClockTolerance = 1e-5;

struct RoutineTask {
    enum class State { Running, Finished, Stopped };

    State state = State::Running;
    Wait wait;
    int64_t waitFrame = 0;
    double due = 0;
    std::shared_ptr<RoutineTask> awaited;
    bool isAwaited = false;
    Component* host = nullptr;
    std::string name;
    Routine routine;
};

// Steps the routines of a run. The engine's own; the game uses Component::StartRoutine and its relatives.
class RoutineScheduler {
public:
    static std::pmr::memory_resource& Memory();  // Of routines and their tasks.

    RoutineHandle Start(Component& host, Routine routine, std::string_view name);
    void Stop(RoutineTask& task);
    void StopAll(const Component& host);
    void StopNamed(const Component& host, std::string_view name);
    void StopOrphans();  // The member routines of destroyed components.

    // Both answer whether the routine goes on without being suspended.
    bool BeginWait(RoutineTask& task, const Wait& wait);
    bool BeginWait(RoutineTask& task, const RoutineHandle& other);

    void ResumeDue();
    void ResumeAtEndOfFrame();
    // Frees the routines that have ended. Only while none is being stepped.
    void Sweep();

private:
    bool GoesOn(RoutineTask& task);
    void Resume(RoutineTask& task);
    void End(RoutineTask& task, RoutineTask::State state);
    bool IsDue(RoutineTask& task, double gameTime, double realTime);

    std::vector<std::shared_ptr<RoutineTask>> tasks_;
    bool anyEnded_ = false;
};

}  // namespace gh
