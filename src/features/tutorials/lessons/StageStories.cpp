// The story that the third to the sixth stage tell while they are fought.

#include "features/tutorials/Acts.h"
#include "features/tutorials/TutorialManager.h"

namespace gh::lessons {
namespace {

// A page at the first wave, which is told once, and one at the end of the stage. The waves and pages between them each
// take a step.
std::vector<LessonStep> StageStory(TutorialType begun, EXPLAIN_STATE firstPage, int32_t secondStep,
                                   EXPLAIN_STATE secondPage, TutorialType told) {
    const auto skipFirstPage = [begun](AbstractTutorialProcess& story) {
        if (!TutorialManager::IsTutorialCleared(begun)) return true;
        story.Step = 2;
        return false;
    };
    return {{1, skipFirstPage, Explain(firstPage)},
            {2, Clear(begun)},
            {secondStep, Explain(secondPage)},
            {secondStep + 1, Clear(told), StepOn}};
}

const Lesson ThirdStageProcess({.type = Third_Clear, .kind = Story, .total = 6},
                               StageStory(Third_1Wave, TUTO_DUNGEON_3_1_1, 5, TUTO_DUNGEON_CLEAR_3, Third_Clear));
const Lesson FourthStageProcess({.type = Fourth_Clear, .kind = Story, .total = 6},
                                StageStory(Fourth_1Wave, TUTO_DUNGEON_4_1_1, 5, TUTO_DUNGEON_CLEAR_4, Fourth_Clear));
const Lesson FifthStageProcess({.type = Fifth_Clear, .kind = Story, .total = 6},
                               StageStory(Fifth_1Wave, TUTO_DUNGEON_5_1_1, 5, TUTO_DUNGEON_CLEAR_5, Fifth_Clear));
// This one ends with its third wave.
const Lesson SixthStageProcess({.type = Sixth_Clear, .kind = Story, .total = 5},
                               StageStory(Sixth_1Wave, TUTO_DUNGEON_6_1_1, 4, TUTO_DUNGEON_6_3_1, Sixth_Clear));

}  // namespace
}  // namespace gh::lessons
