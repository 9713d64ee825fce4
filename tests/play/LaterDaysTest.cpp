// A player whom the first lessons have left alone, on the days on which something opens.

#include <gmock/gmock.h>

#include "app/Game.h"
#include "data/schema/GhRSC.h"
#include "data/schema/PlayerRows.h"
#include "data/schema/QuestRows.h"
#include "engine/device/Screen.h"
#include "engine/input/Finger.h"
#include "engine/text/Format.h"
#include "features/tutorials/screens/DungeonGuidePopupState.h"
#include "features/tutorials/screens/ExplainPopupState.h"
#include "play/Ways.h"
#include "support/AsWritten.h"
#include "support/LessonTest.h"
#include "support/ScreenClips.h"
#include "support/StartupTest.h"

namespace gh {
namespace {

using enum EXPLAIN_STATE;

struct Day {
    int32_t level;
    LessonTest::Pages lessons;
    std::vector<std::string_view> visits = {};  // From the village, of what does not lead there by itself.
};

class LaterDaysTest : public StartupTest {
protected:
    LaterDaysTest() {
        Walk::GoTo("village");
        servers->game.WithPlayer([](StandIn::Player& player) {
            using enum TutorialType;
            constexpr TutorialType kOnFirstVisits[] = {GuildNoneMember, PetIntro, PetHatch, Pet, RuneParty};
            std::erase_if(player.cleared_tutorials, [&](int32_t id) {
                return player.tables.tutorial->dic.At(id).start_level > 0 ||
                       std::ranges::count(kOnFirstVisits, TutorialType{id}) > 0;
            });
        });
    }

    // Of the fights since the day before, only the last is fought.
    void LiveUntil(int32_t level) {
        servers->game.WithPlayer([=](StandIn::Player& player) {
            player.exp = player.tables.user_level->list.at(level - 1).exp_floor_this_level - 1;
        });
        Restart();
        if (level % 2 == 0) servers->game.SpeakPlainly(static_cast<uint32_t>(level));
        Walk::GoToBattle();
        StageTest::WinByForce();
        StageTest::ShowWholeResult();
    }

    // Does what the screen asks for, until it asks for nothing. Answers with the pages that were read.
    LessonTest::Pages FollowAll() {
        constexpr int kQuiet = 4, kMostTouches = 200;
        LessonTest::Pages pages;
        for (int touches = 0, quiet = 0; quiet < kQuiet; ++touches) {
            if (touches > kMostTouches) throw Error("the day does not end:\n" + ScreenText());
            const auto& page = Game::Popup<ExplainPopupState>();
            if (page.IsTop() && (pages.empty() || pages.back() != page.ExplainState()))
                pages.push_back(page.ExplainState());
            quiet = Touch() ? 0 : quiet + 1;
            RunFor(0.5);
            clips_.Read();
        }
        return pages;
    }

    ScreenClips clips_;

private:
    static bool Touch() {
        if (Game::Popup<DungeonGuidePopupState>().IsTop()) {
            LessonTest::TapPointer();
            return true;
        }
        if (Game::CountSubGameStateStack() == 0) return false;
        for (const std::string_view answer : {"X", "OK", "Go"}) {
            if (!CanTap(answer)) continue;
            Tap(answer);
            return true;
        }
        if (TopPopup() == Game::WORLD_MAP_UI_POPUP_STATE) return false;
        Finger::TapAt(Screen::Size() / 2);
        return true;
    }
};

TEST_F(LaterDaysTest, WhateverOpensIsExplainedOnItsDay) {
    const Day days[] = {
        {7,
         {TUTO_BLACK_MARKET, TUTO_POINT_MARKET},
         {"BlackmarketTutorialIcon/Button", "PointmarketTutorialIcon/Button"}},
        {8, {TUTO_EXPLORE_MENU_1, TUTO_EXPLORE_MENU_2, TUTO_EXPLORE_MENU_COMPLETED}},
        {9, {TUTO_ARENA_MENU, TUTO_ARENA_MENU_COMPLETED_1, TUTO_ARTIFACT_MENU}, {"ArtifactTutorialIcon/Button"}},
        {10, {TUTO_TREASURE_TOWER_MENU, TUTO_TREASURE_TOWER_MENU_COMPLETED}},
        {11, {TUTO_JEWEL_DUNGEON_MENU, TUTO_JEWEL_DUNGEON_MENU_COMPLETED}},
        {12,
         {TUTO_EQUIPMENT_DUNGEON_MENU, TUTO_EQUIPMENT_DUGGEON_MAP, TUTO_EQUIPMENT_DUNGEON_MENU_COMPLETED,
          DUNGEON_EVENT_1_AFTER}},
        {13, {TUTO_UNIT_MIX_RANDOM_1, TUTO_UNIT_MIX_RANDOM_2, TUTO_UNIT_MIX_RANDOM_COMPLETED}},
        {15, {PET_DUNGEON_INTRO, PET_DUNGEON_MENU}},
        {18,
         {TUTO_WORLDBOSS_MENU, TUTO_WORLDBOSS_MENU_COMPLETED_1, GUILD_INTRO_MENU_1, PET_MENU_1, PET_MENU_2, PET_MENU_3,
          PET_MENU_4, PET_MENU_5},
         {"05Guild", "06Pet"}},
        {25,
         {RUNE_DUNGEON_INTRO, RUNE_DUNGEON_MENU_1, RUNE_DUNGEON_MENU_2, RUNE_DUNGEON_PARTY_1, RUNE_DUNGEON_PARTY_2},
         {"01NormalDungeonButton"}},
        {30, {TUTO_CARD_MAKER_1, TUTO_CARD_MAKER_2, TUTO_CARD_MAKER_3, TUTO_CARD_MAKER_4}, {"CardTutorialIcon/Button"}},
        {35, {ADVANCE_DUNGEON_INTRO, ADVANCE_DUNGEON_MENU, ADVANCE_DUNGEON_PARTY}, {"01NormalDungeonButton"}},
        {40, {TUTO_WORLDRAID_MENU, TUTO_WORLDRAID_MENU_COMPLETED}},
    };
    for (const Day& day : days) {
        LiveUntil(day.level);
        LessonTest::Pages pages = FollowAll();
        if (CanTap("Village")) Tap("Village");
        RunToVillage();
        std::ranges::move(FollowAll(), std::back_inserter(pages));
        for (const std::string_view visit : day.visits) {
            Game::ClearSubGameState(true);
            RunFor(1);
            Tap(visit);
            RunFor(1);
            std::ranges::move(FollowAll(), std::back_inserter(pages));
        }
        EXPECT_EQ(pages, day.lessons) << "at level " << day.level << ":\n" << ScreenText();
    }
    ExpectAsWritten(clips_.Take());
}

}  // namespace
}  // namespace gh
