#include "support/LessonTest.h"

#include <algorithm>

#include "data/schema/GhRSC.h"
#include "data/schema/QuestRows.h"
#include "engine/device/Screen.h"
#include "engine/input/Finger.h"
#include "engine/text/Format.h"
#include "features/tutorials/screens/DungeonGuidePopupState.h"
#include "features/tutorials/screens/ExplainPopupState.h"

namespace gh {

void LessonTest::LogInWithout(std::initializer_list<TutorialType> cleared) {
    ChangePlayer([=](StandIn::Player& player) {
        player.cleared_tutorials.clear();
        for (const auto& [id, row] : player.tables.tutorial->dic) {
            if (std::ranges::count(cleared, TutorialType{id}) == 0) player.cleared_tutorials.push_back(id);
        }
    });
}

void LessonTest::LogInAsNew(std::initializer_list<TutorialType> cleared) {
    ChangePlayer([=](StandIn::Player& player) {
        player.cleared_tutorials.clear();
        for (const TutorialType type : cleared) player.cleared_tutorials.push_back(static_cast<int32_t>(type));
    });
}

void LessonTest::ReadPage(EXPLAIN_STATE page) {
    const auto& popup = Game::Popup<ExplainPopupState>();
    if (!RunUntil([&] { return popup.IsTop() && popup.ExplainState() == page; }, 60))
        throw Error(Format("page {0} is not shown:\n{1}", static_cast<int>(page), ScreenText()));
    constexpr int kMostTaps = 60;
    for (int taps = 0; popup.IsOpen() && popup.ExplainState() == page; ++taps) {
        if (taps > kMostTaps) throw Error(Format("page {0} does not end", static_cast<int>(page)));
        Finger::TapAt(Screen::Size() / 2);
        RunFor(0.2);
    }
}

void LessonTest::TapPointer() {
    const auto& guide = Game::Popup<DungeonGuidePopupState>();
    if (!RunUntil([&] { return guide.IsTop(); }, 60)) throw Error("no arrow appears:\n" + ScreenText());
    const GameObject& target = guide.Get("TargetButton");
    const bool isAnywhere = !Finger::Look(target).point;
    if (isAnywhere)
        Finger::TapAt(Screen::Size() / 2);
    else
        Finger::Tap(target);
}

bool LessonTest::IsPointingAt(const GameObject* target) {
    const auto& guide = Game::Popup<DungeonGuidePopupState>();
    return guide.IsOpen() && target &&
           (Finger::PointOf(guide.Get("TargetButton")) - Finger::PointOf(*target)).Length() < 3;
}

}  // namespace gh
