// What the last stage of each dungeon of the story ends with.

#include "features/tutorials/Acts.h"

namespace gh::lessons {
namespace {

std::vector<LessonStep> Ending(EXPLAIN_STATE firstPage, EXPLAIN_STATE lastPage, TutorialType told) {
    std::vector<LessonStep> steps;
    int32_t number = 0;
    for (int page = static_cast<int>(firstPage); page <= static_cast<int>(lastPage); ++page)
        steps.push_back({++number, Explain(EXPLAIN_STATE{page})});
    steps.push_back({++number, Clear(told), StepOn});
    return steps;
}

const Lesson Dungeon1Process({.type = DungeonEvent1_2, .kind = Story, .total = 10},
                             Ending(DUNGEON_EVENT_1_CLEAR_1, DUNGEON_EVENT_1_CLEAR_9, DungeonEvent1_2));
const Lesson Dungeon2Process({.type = DungeonEvent2_2, .kind = Story, .total = 6},
                             Ending(DUNGEON_EVENT_2_CLEAR_1, DUNGEON_EVENT_2_CLEAR_5, DungeonEvent2_2));
const Lesson Dungeon3Process({.type = DungeonEvent3_2, .kind = Story, .total = 4},
                             Ending(DUNGEON_EVENT_3_CLEAR_1, DUNGEON_EVENT_3_CLEAR_3, DungeonEvent3_2));
const Lesson Dungeon4Process({.type = DungeonEvent4_2, .kind = Story, .total = 3},
                             Ending(DUNGEON_EVENT_4_CLEAR_1, DUNGEON_EVENT_4_CLEAR_2, DungeonEvent4_2));
const Lesson Dungeon5Process({.type = DungeonEvent5_2, .kind = Story, .total = 6},
                             Ending(DUNGEON_EVENT_5_CLEAR_1, DUNGEON_EVENT_5_CLEAR_5, DungeonEvent5_2));
const Lesson Dungeon6Process({.type = DungeonEvent6_2, .kind = Story, .total = 5},
                             Ending(DUNGEON_EVENT_6_CLEAR_1, DUNGEON_EVENT_6_CLEAR_4, DungeonEvent6_2));
const Lesson Dungeon7Process({.type = DungeonEvent7_2, .kind = Story, .total = 5},
                             Ending(DUNGEON_EVENT_7_CLEAR_1, DUNGEON_EVENT_7_CLEAR_4, DungeonEvent7_2));

}  // namespace
}  // namespace gh::lessons
