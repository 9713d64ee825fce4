#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <utility>
#include <vector>

#include "features/tutorials/AbstractTutorialProcess.h"

namespace gh {

// One thing that a step does. The acts of a step follow one another; one that waits holds up the rest. A function or a
// lambda is an act: it may take the tutorial, and may answer false to end the step. Acts.h has those of most lessons.
struct LessonAct {
    using Next = std::function<void()>;

    template <class F>
    LessonAct(F act) {
        if constexpr (std::invocable<const F&, AbstractTutorialProcess&, Next>) {
            run = std::move(act);
        } else {
            run = [act = std::move(act)](AbstractTutorialProcess& lesson, const Next& next) {
                const auto call = [&] {
                    if constexpr (std::invocable<const F&, AbstractTutorialProcess&>)
                        return act(lesson);
                    else
                        return act();
                };
                if constexpr (std::same_as<decltype(call()), bool>) {
                    if (!call()) return;
                } else {
                    call();
                }
                next();
            };
        }
    }

    std::function<void(AbstractTutorialProcess& lesson, const Next& next)> run;
};

struct LessonStep {
    LessonStep(int32_t number, auto... parts) : number(number) { (Add(std::move(parts)), ...); }
    void Add(LessonAct act) { acts.push_back(std::move(act)); }
    void Add(std::vector<LessonAct> several) { acts.insert(acts.end(), several.begin(), several.end()); }

    int32_t number;
    std::vector<LessonAct> acts;
};

// A tutorial: a row that says what it is, and the steps that do something. Others know steps by their numbers, and a
// number without a step is one that only waits. It stands in lessons/, in a file of its own:
//
//     const Lesson JewelDungeonProcess({.type = JewelDungeon, .kind = Forced, .total = 7, .start = FromResult},
//                                      {{6, Lock, AwaitTop(JEWEL_DUNGEON_POPUP_STATE), Explain(TUTO_...)},
//                                       {7, Clear(JewelDungeon), StepOn}});
class Lesson {
public:
    struct Row {
        TutorialType type;
        TutorialProcessType kind;
        int32_t total;
        int32_t (*start)() = [] { return 1; };
        std::optional<TutorialType> last{};   // What it records last, unless that is its type. It begins past its end
                                              // when that is cleared.
        std::vector<TutorialType> skipped{};  // The village's skip button records these, and ends all lessons.
    };

    Lesson(Row row, std::vector<LessonStep> steps);
    Lesson(Row row, std::vector<LessonStep> opening, std::vector<LessonStep> steps);  // The opening is a shared one.
    Lesson(const Lesson&) = delete;

    static std::shared_ptr<AbstractTutorialProcess> Begin(TutorialType type);  // None for one that is only recorded.

    const Row row;
    const LessonStep* StepAt(int32_t number) const;

private:
    std::vector<LessonStep> steps_;
};

}  // namespace gh
