#include "features/tutorials/Lesson.h"

#include <algorithm>
#include <iterator>
#include <map>
#include <span>

#include "app/Game.h"
#include "engine/base/Log.h"
#include "engine/text/Format.h"
#include "features/tutorials/TutorialManager.h"

namespace gh {
namespace {

std::vector<const Lesson*>& AllLessons() {
    static std::vector<const Lesson*> lessons;
    return lessons;
}

using Acts = std::span<const LessonAct>;

class LessonProcess : public AbstractTutorialProcess {
public:
    explicit LessonProcess(const Lesson& lesson) : lesson_(lesson) {
        process_type = lesson.row.kind;
        tutorial_type = lesson.row.type;
        total_step = lesson.row.total;
    }

    void Init() override {
        const bool isOver = TutorialManager::IsTutorialCleared(lesson_.row.last.value_or(tutorial_type));
        Step = isOver ? total_step + 1 : lesson_.row.start();
    }

    void Process(int index) override {
        const auto kept = shared_from_this();
        if (const LessonStep* step = lesson_.StepAt(Step)) {
            current_ = step;
            const int run = ++runs_[step];
            LetGo(Step < total_step ? Until::NextStep : Until::LastStep);
            RunActs(*step, run, step->acts);
        }
        AbstractTutorialProcess::Process(index);
    }

    bool CanBeSkipped() const override { return !lesson_.row.skipped.empty(); }

    void OnClickedSkipButton() override {
        for (const gh::TutorialType type : lesson_.row.skipped) TutorialManager::SetTutorialClear(type);
        End();
        Game::ClearSubGameState(false);
        TutorialManager::ClearProcessQueue();
        TutorialManager::ClearProcessList();
    }

private:
    // A step that begins anew, as when its screen opens a second time, leaves what it still waited for. Whoever drops a
    // lesson leaves its waits behind, which must not act for it any more.
    void RunActs(const LessonStep& step, int run, Acts acts) {
        if (runs_[&step] != run) return;
        if (acts.empty()) {
            if (current_ == &step) LetGo(Until::StepIsDone);
            return;
        }
        const auto self = std::static_pointer_cast<LessonProcess>(shared_from_this());
        const auto next = [lesson = std::weak_ptr(self), &step, run, rest = acts.subspan(1)] {
            if (const auto kept = lesson.lock()) kept->RunActs(step, run, rest);
        };
        const std::string where = Format("step {0} of lesson {1}", step.number, static_cast<int>(tutorial_type));
        // What it needs may be gone, as when the server has refused a request and its screen has closed. Nobody waits
        // for the rest; it is due again at the next start.
        if (!Guarded(where, [&] { acts.front().run(*this, next); })) End();
    }

    const Lesson& lesson_;
    std::map<const LessonStep*, int> runs_;  // How often each has begun.
    const LessonStep* current_ = nullptr;    // The last that has begun.
};

}  // namespace

Lesson::Lesson(Row row, std::vector<LessonStep> steps) : row(std::move(row)), steps_(std::move(steps)) {
    AllLessons().push_back(this);
}

Lesson::Lesson(Row row, std::vector<LessonStep> opening, std::vector<LessonStep> steps)
    : Lesson(std::move(row), std::move(opening)) {
    std::ranges::move(steps, std::back_inserter(steps_));
}

const LessonStep* Lesson::StepAt(int32_t number) const {
    const auto step = std::ranges::find(steps_, number, &LessonStep::number);
    return step == steps_.end() ? nullptr : &*step;
}

std::shared_ptr<AbstractTutorialProcess> Lesson::Begin(TutorialType type) {
    const auto lesson = std::ranges::find(AllLessons(), type, [](const Lesson* each) { return each->row.type; });
    return lesson == AllLessons().end() ? nullptr : std::make_shared<LessonProcess>(**lesson);
}

}  // namespace gh
