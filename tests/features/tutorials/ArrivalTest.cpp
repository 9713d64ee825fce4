// The first minutes in the village.

#include <gmock/gmock.h>

#include "app/Game.h"
#include "features/chat/QFChatUI.h"
#include "features/events/AttendanceDB.h"
#include "features/heroes/UnitManager.h"
#include "features/parties/PartyDB.h"
#include "features/tutorials/TutorialManager.h"
#include "player/PlayerInfo.h"
#include "player/UserStat.h"
#include "player/screens/NicknamePopupState.h"
#include "standin/rules/Attendance.h"
#include "support/LessonTest.h"

namespace gh {
namespace {

class ArrivalTest : public LessonTest {
protected:
    ArrivalTest() : LessonTest("new") {
        LogInAsNew({Prologue, BeforeMaxLevelBattle, MaxLevelBattle, AfterMaxLevelBattle, First_1Wave, First_Clear,
                    Second_1Wave, Second_PartySetting, Second_Clear});
        ChangePlayer([](StandIn::Player& player) { player.Of<StandIn::Attendance>().special = {}; });
        EnterVillage();
    }

    static bool IsNameless() { return !Game::Popup<NicknamePopupState>().IsTop(); }
    static int Heroes() { return UnitManager::GetUnitDic(UserStat::MyStat().Userid)->Count(); }
};

TEST_F(ArrivalTest, TheVillageGivesAHeroANameAndALegendWhoJoinTheNextFight) {
    const int heroes = Heroes();
    EXPECT_EQ(Follow(IsNameless), (Pages{BEGINNER_PACK_POPUP_1, NICKNAME_SETTING_1}));
    EXPECT_EQ(Heroes(), heroes + 1);

    EXPECT_FALSE(QFChatUI::IsChatPopupUI()) << "Strangers' news can wait.";
    EnterName("Maple");
    RunFor(1);
    EXPECT_EQ(ErrorDialogText(), "That nickname is taken.");
    TakePicture();
    ConfirmErrorDialog();
    EnterName("Mira");
    RunFor(1);
    Tap("OK");
    Game::attendanceDB().GetAttendanceInfoByType(ATTENDANCE_TYPE::DAILY)->Clear();  // As after a midnight.
    EXPECT_EQ(Follow(), (Pages{ONEYEAR_ANNIVERSARY_EVENT_1, ONEYEAR_ANNIVERSARY_EVENT_2, ONEYEAR_ANNIVERSARY_EVENT_3,
                               ONEYEAR_ANNIVERSARY_EVENT_4, ONEYEAR_ANNIVERSARY_EVENT_5}));
    ASSERT_TRUE(RunUntil(IsLedOn)) << ScreenText();
    EXPECT_EQ(Follow(), (Pages{DUNGEON_CLEAR_REWARD_1, DUNGEON_CLEAR_REWARD_2}));
    ASSERT_TRUE(RunUntil(IsLedOn)) << ScreenText();
    EXPECT_EQ(Follow(), (Pages{TUTO_PARTY_MANAGEMENT_1, TUTO_PARTY_MANAGEMENT_2}));
    EXPECT_EQ(PlayerInfo::username, "Mira");
    EXPECT_EQ(Heroes(), heroes + 2);
    EXPECT_EQ(PartyDB::Instance().partySet.CurParty().MemberCount(), heroes + 2);
    ExpectSameAfterLogin();
    for (const TutorialType lesson : {NicknameSetting, OneYearEvent, DungeonClearReward, PartyManagement})
        EXPECT_TRUE(TutorialManager::IsTutorialCleared(lesson)) << static_cast<int>(lesson);
}

}  // namespace
}  // namespace gh
