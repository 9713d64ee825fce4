#include <gmock/gmock.h>

#include "battle/setup/BattleInfo.h"
#include "core/RefreshInstanceManager.h"
#include "data/GeneralData.h"
#include "data/RowTexts.h"
#include "data/schema/GhRSC.h"
#include "engine/controls/ScrollList.h"
#include "engine/device/Screen.h"
#include "engine/input/Finger.h"
#include "features/events/EventDB.h"
#include "features/guild/GuildDataManager.h"
#include "features/secret/SecretDB.h"
#include "features/stages/DungeonDB.h"
#include "features/stages/StoryPlace.h"
#include "features/stages/screens/DungeonGetRewardPopupState.h"
#include "features/stages/screens/UIDungeonClearReward.h"
#include "features/stages/screens/UIStageList.h"
#include "features/stages/screens/WorldMapUIPopupState.h"
#include "features/stages/screens/buttons/UIFeatureDungeon.h"
#include "features/stages/screens/buttons/UINormalDungeon.h"
#include "net/ServerReturnCodes.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "standin/player/Player.h"
#include "standin/rules/Guild.h"
#include "support/PlayerTest.h"
#include "ui/GameUI.h"
#include "ui/rows/RecordView.h"

namespace gh {
namespace {

using testing::AllOf;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;

template <class Account>
class OnTheMap : public Account {
protected:
    static WorldMapUIPopupState& Map() { return Game::Popup<WorldMapUIPopupState>(); }

    void OpenMap() {
        if (Game::GameState != Game::PLAY_STATE) this->Enter(Game::PLAY_STATE);
        FillRowTexts(Game::RSC(), "ENG");
        UserDataManager::CurrentUserData()->shownEventNoticeWorldMap.Set(2);  // Shown.
        Game::Push<WorldMapUIPopupState>();
        this->RunFor(1.2);
    }
    void TapAndWait(std::string_view control) {
        this->Tap(control);
        this->RunFor(1.2);
    }
    void TapDungeon(DUNGEON_CATEGORY category, int index = 0) {
        const UIDungeon* button = UIDungeon::Of(category, index);
        Map().MovePositionDungeon(button, true);
        this->RunFor(1.2);
        TapAndWait(button->Object().name + "/Dungeon");
    }
    void Choose(std::string_view choice) {
        Map().OnDifficultButton();
        TapAndWait(choice);
    }
    static int32_t SelectedDungeon() {
        return UIDungeon::DungeonSelected() ? UIDungeon::DungeonSelected()->Dungeon()->dungeon_id : 0;
    }
};

using NewWorldMapTest = OnTheMap<PlayerTest>;
using SeasonedWorldMapTest = OnTheMap<SeasonedTest>;

TEST_F(NewWorldMapTest, WhatIsLockedSaysWhyAndBackClosesTheListAndThenTheMap) {
    OpenMap();
    TapDungeon(DUNGEON_CATEGORY::NORMAL, 1);
    EXPECT_EQ(ToastText(), "Clear Bramble Vale first.");
    TapDungeon(DUNGEON_CATEGORY::TOWER_OF_TREASURE);
    EXPECT_THAT(ToastText(), HasSubstr("10"));
    Choose("Button/02");
    EXPECT_EQ(ToastText(), "Clear Lantern Keep in Normal mode first.");
    EXPECT_EQ(SelectedDungeon(), 0);
    PressBackKey();  // Closes the choices alone.

    TapDungeon(DUNGEON_CATEGORY::NORMAL, 0);
    EXPECT_TRUE(UIDungeon::StageList()->ShowStageAt(0)->FindOptional("GuideArrow"));
    Tap("1/DungeonList");
    EXPECT_EQ(ToastText(), "Clear the stage before it first.");
    UserStat::MyStat().SetEnergy(2);
    TapAndWait("0/DungeonList");
    EXPECT_EQ(TopPopup(), Game::MESSAGE_TWOBUTTON_POPUP);
    TapAndWait("No");

    PressBackKey();
    EXPECT_THAT(ScreenTexts(), Not(Contains("The Mill Road")));
    EXPECT_TRUE(Map().IsOpen());
    PressBackKey();
    EXPECT_FALSE(Map().IsOpen());
}

TEST_F(NewWorldMapTest, ADifficultyThatIsNotOpenNamesItsGateAndABrokenSavedOneIsNormal) {
    Enter(Game::PLAY_STATE);
    UserDataManager::CurrentUserData()->shownEventNoticeWorldMap.Set(2);  // Shown.
    UserDataManager::CurrentUserData()->currentNormalMode.Set(9);
    OpenMap();
    EXPECT_EQ(Map().currentDifficult, DungeonDifficult::Normal);
    Map().Close();

    WorldMapUIPopupState::OpenPopupWithDiff(DungeonDifficult::Hard);
    UINormalDungeon::At(StoryPlace::Of(11))->OnDungeonButton();
    EXPECT_EQ(ToastText(), "Clear Lantern Keep first.");
}

TEST_F(NewWorldMapTest, TheMapComesBackFromBeyondItsEndWhenTheListClosesEvenOnTheWay) {
    OpenMap();
    const auto& list = Map().Get<ScrollList>("ScrollList");
    for (const double watched : {1.2, 0.1}) {
        Map().MovePositionDungeon(UIDungeon::Of(DUNGEON_CATEGORY::NORMAL, 3), true);
        RunFor(1.2);
        UIDungeon::Of(DUNGEON_CATEGORY::NORMAL)->Select();
        RunFor(watched);
        EXPECT_EQ(list.ScrollPosition() < 0, watched > 1);
        PressBackKey();
        RunFor(1.2);
        EXPECT_EQ(list.ScrollPosition(), 0);
    }
}

TEST_F(SeasonedWorldMapTest, TheWholeNameOfADungeonTakesATouch) {
    OpenMap();
    UIDungeon* const story = UIDungeon::Of(DUNGEON_CATEGORY::NORMAL, 14);
    for (const auto& [button, half] : {std::pair{story, 190}, {UIDungeon::Of(DUNGEON_CATEGORY::RUNE), 145}}) {
        for (const int end : {-half, half}) {
            Map().MovePositionDungeon(button, true);
            RunFor(1.2);
            const Vector2 sign = Finger::PointOf(button->Get("Title/Title"));
            Finger::TapAt({sign.x + static_cast<float>(end * Screen::Height() / 960), sign.y});
            RunFor(1.2);
            EXPECT_EQ(UIDungeon::DungeonSelected(), button) << button->Object().name << " at " << end;
            while (!Map().IsTop()) Game::PopSubGameState();
            button->Deselect(true);
            UIDungeon::DungeonSelectedClear();
        }
    }
}

TEST_F(SeasonedWorldMapTest, OpenedDungeonsAreAnnouncedOneByOneAndLedTo) {
    OpenMap();
    Choose("Button/02");
    Map().Close();
    BattleInfo::CurrentDungeon = StoryPlace::Of(17).Row();
    DungeonDB::Instance().dungeonSet.newDungeonNameAlertQueue = {12, 21};
    OpenMap();

    for (const auto& [sentence, dungeon] :
         {std::pair{"The road to Mirror Fen (Hard) is open!", 12}, {"Hell mode is now open!", 21}}) {
        RunFor(1.5);
        EXPECT_THAT(ScreenTexts(), Contains(sentence));
        Finger::TapAt({20, 300});
        RunFor(0.1);
        EXPECT_EQ(SelectedDungeon(), dungeon);
    }
    EXPECT_FALSE(GameUI::IsLockedInput());
}

TEST_F(SeasonedWorldMapTest, EachDifficultyShowsItsStarsAndRewardsAndBoostersComeBack) {
    ChangePlayer([](StandIn::Player& player) { player.Grant({StandIn::BOOSTER_GOLD, 1, 2}); });
    OpenMap();
    EXPECT_EQ(Map().currentDifficult, DungeonDifficult::Hell);
    EXPECT_THAT(ScreenTexts(), Contains("18/126"));
    Choose("Button/01");
    EXPECT_THAT(ScreenTexts(), Contains("123/126"));

    TapAndWait("RewardButton");
    EXPECT_TRUE(Map().IsOpenRewards());
    EXPECT_THAT(ScreenTexts(), Not(Contains("Gold X1.5")));
    Map().OpenRewards();
    EXPECT_EQ(
        UINormalDungeon::At({})->Get("DungeonClearRewardPreview/DungeonClearRewardPreview/RewardIcon").ChildCount(), 1);
    Choose("Button/02");
    EXPECT_THAT(ScreenTexts(), Contains("Gold X1.5"));

    const auto crystals = UserStat::MyStat().Crystal();
    TapAndWait("RewardButton");
    TapAndWait("Claim");
    EXPECT_EQ(TopPopup(), Game::ACHIEVEMENT_REWARD_POPUP);
    EXPECT_EQ(UserStat::MyStat().Crystal(), crystals + 600);
    EXPECT_FALSE(CanTap("Claim"));
    ExpectSameAfterLogin();
}

TEST_F(SeasonedWorldMapTest, AFeatureOpensItsScreenUnlessItsStateIsRefused) {
    const std::tuple<DUNGEON_CATEGORY, SUB_GAME_STATE, const char*> features[] = {
        {DUNGEON_CATEGORY::TOWER_OF_TREASURE, Game::TOWER_OF_TREASURE_UI_POPUP_STATE, "QFReqTowerState"},
        {DUNGEON_CATEGORY::PET, Game::PET_DUNGEON_POPUP_STATE, "QFReqFarmingPetState"},
        {DUNGEON_CATEGORY::RUNE, Game::RUNE_DUNGEON_POPUP_STATE, "QFReqFarmingRuneState"},
        {DUNGEON_CATEGORY::ADVANCE, Game::UNIT_ADVANCE_DUNGEON_POPUP_STATE, "QFReqFarmingAdvancesState"},
        {DUNGEON_CATEGORY::JEWEL, Game::JEWEL_DUNGEON_POPUP_STATE, "QFReqFarmingJewelState"},
        {DUNGEON_CATEGORY::EVENT, Game::EVENT_DUNGEON_SELECT_POPUP_STATE, "QFReqFarmingEventState"},
        {DUNGEON_CATEGORY::SECRET, Game::SECRET_DUNGEON_UI_POPUP_STATE, "QFReqSecretStageList"},
    };
    OpenMap();
    for (const auto& [category, popup, request] : features) {
        SCOPED_TRACE(request);
        for (const bool isRefused : {true, false}) {
            DungeonDB::Instance().AbstractDB::Init();
            SecretDB::Instance().SetNeedUpdate(SecretDB::SubDB::State);
            if (isRefused) server.FailNext(request, ServerReturnCodes::FAILURE_NOT_ENOUGH_GOLD);
            UIDungeon::Of(category)->Select();
            RunRequests();
            EXPECT_EQ(Game::IsStackedSubGameState(popup), !isRefused);
            while (!Map().IsTop()) Game::PopSubGameState();
        }
    }
}

TEST_F(SeasonedWorldMapTest, TheOtherFeaturesOpenTheirChoiceOrSayWhyNot) {
    OpenMap();
    EventDB::Instance().eventDic.Clear();
    const std::pair<DUNGEON_CATEGORY, SUB_GAME_STATE> features[] = {
        {DUNGEON_CATEGORY::EQUIPMENT, Game::EQUIPMENT_DUNGEUN_SELECT_POPUP_STATE},
        {DUNGEON_CATEGORY::WORLD_BOSS, Game::WORLD_BOSS_DUNGEON_SELECT_POPUP_STATE},
        {DUNGEON_CATEGORY::EVENT, Game::MESSAGE_POPUP},  // None is scheduled.
    };
    for (const auto& [category, popup] : features) {
        TapDungeon(category);
        EXPECT_EQ(TopPopup(), popup);
        Game::PopSubGameState();
    }

    auto& unreleased = UIDungeon::Of(DUNGEON_CATEGORY::RUNE)->Object().AddComponent<UICommingSoonDungeon>();
    unreleased.Init(*UIDungeon::Of(DUNGEON_CATEGORY::RUNE)->Dungeon());
    unreleased.OnDungeonButton();
    EXPECT_EQ(ToastText(), "This is not open yet.");
}

TEST_F(SeasonedWorldMapTest, TheGuildBattleShowsItsAttacksAndSendsAStrangerToTheGuilds) {
    ChangePlayer([](StandIn::Player& player) { player.Of<StandIn::OwnGuild>() = {}; });
    GuildDataManager::guildBattleMyInfo().OnResponse(
        JSONObject::Parse(R"({"guild_battle_guild": {"state_offence": 2, "state_defence": 2},
                              "guild_battle_member": {"offence_count": 2}})"));
    OpenMap();
    TapDungeon(DUNGEON_CATEGORY::GUILD);
    TapAndWait("Cancel");
    EXPECT_THAT(ScreenTexts(), Contains("Guild battle, attacks left 2/3"));

    TapDungeon(DUNGEON_CATEGORY::GUILD);
    TapAndWait("Find a guild");
    EXPECT_FALSE(Map().IsOpen());
    EXPECT_EQ(UIDungeon::PrevSelectedDungeon(), nullptr);
}

TEST_F(SeasonedWorldMapTest, TheArenaAsksForItsTimesIfTheyLackAndRepairsOnlyADefenceThatNeedsIt) {
    const auto requestsAtEntry = [this] {
        TakeSentApis();
        TapDungeon(DUNGEON_CATEGORY::PVP);
        EXPECT_TRUE(Game::IsStackedSubGameState(Game::ARENA_UI_POPUP_STATE));
        while (Game::TopSubGameState() != Game::WORLD_MAP_UI_POPUP_STATE) Game::PopSubGameState(true);
        RunFor(1);
        return TakeSentApis();
    };
    OpenMap();
    EXPECT_THAT(ScreenTexts(), Contains("Arena, battle points x10"));
    const std::string times = "QFReqAccountTimeInfo", repair = "QFReqPartyListSetting";
    EXPECT_THAT(requestsAtEntry(), AllOf(Not(Contains(times)), Contains(repair)));
    RefreshInstanceManager::Clear();
    EXPECT_THAT(requestsAtEntry(), AllOf(Contains(times), Not(Contains(repair))));
}

TEST_F(SeasonedWorldMapTest, TheFirstFullInventoryKeepsThePlayerFromAStageAndLeadsToItsPage) {
    const std::pair<int32_t StandIn::SlotTotals::*, const char*> inventories[] = {
        {&StandIn::SlotTotals::jewels, "Common_JewelIsFull"},
        {&StandIn::SlotTotals::equipment, "Common_EquipementIsFull"},
        {&StandIn::SlotTotals::heroes, "Common_InvenIsFullGotoPartyTab"},
    };
    for (const auto& [slots, question] : inventories) {
        ChangePlayer([slots](StandIn::Player& player) { player.slots.*slots = 1; });
        OpenMap();
        TapDungeon(DUNGEON_CATEGORY::NORMAL, 14);
        TapAndWait("0/DungeonList");
        EXPECT_THAT(ScreenTexts(), Contains(LocalizedText::Get(question)));
        TapAndWait("Yes");
        EXPECT_EQ(TopPopup(), Game::HERO_PUB_UI_POPUP_STATE);
        EXPECT_EQ(BattleInfo::CurrentStage, nullptr);
    }
}

TEST_F(SeasonedWorldMapTest, ATapOnAPreviewTellsOfItsReward) {
    using enum QFGoodsType::Type;
    const std::pair<QFGoodsType::Type, SUB_GAME_STATE> rewards[] = {
        {UNIT_TICKET, Game::ETC_INFO_POPUP_STATE},
        {UNIT_TICKET_FRAGMENT, Game::ETC_INFO_POPUP_STATE},
        {BOOSTER_EXPERIENCE, Game::ETC_INFO_POPUP_STATE},
        {UNIT_APPOINT_FIXED, Game::UNIT_INFO_POPUP_STATE},
        {EQUIPMENT_APPOINT_FIXED, Game::EQUIPMENT_INFO_EXTEND_POPUP_STATE},
        {JEWEL_APPOINT_FIXED, Game::JEWEL_INFO_POPUP_STATE},
        {GOLD, Game::WORLD_MAP_UI_POPUP_STATE},
    };
    OpenMap();
    for (const auto& [type, popup] : rewards) {
        Game::RSC().dungeon_clear_reward->tDic.At(22).list = {{static_cast<int32_t>(type), 1, 1}};
        TapDungeon(DUNGEON_CATEGORY::NORMAL, 15);
        TapAndWait("PopupFrame/Frame");
        EXPECT_EQ(TopPopup(), popup) << static_cast<int>(type);
        while (!Map().IsTop()) Game::PopSubGameState();
    }
}

TEST_F(SeasonedWorldMapTest, APreviewShowsTheRewardOfATowerStageAndClosesWithoutOne) {
    OpenMap();
    UIDungeonClearReward& preview = UINormalDungeon::At(StoryPlace::Of(22))->dungeonClearReward();
    preview.OnOpen(1101, 110102, false);
    RunFor(0.5);
    EXPECT_THAT(ScreenTexts(), Contains("Gold x1,400"));
    preview.OnOpen(1101, 110999, false);
    EXPECT_FALSE(preview.IsOpen());
}

TEST_F(SeasonedWorldMapTest, ComingBackFromAScreenReopensTheStageListOnce) {
    OpenMap();
    TapDungeon(DUNGEON_CATEGORY::NORMAL, 14);
    for (int visit = 0; visit < 3; ++visit) {
        Game::PushSubGameState(Game::TOWER_OF_TREASURE_UI_POPUP_STATE);
        Game::PopSubGameState();
    }
    RunFor(1.2);
    EXPECT_EQ(SelectedDungeon(), 21);
    EXPECT_EQ(UIDungeon::StageList()->ScrollList().Count(), 6);
    EXPECT_TRUE(CanTap("5/DungeonList"));
    EXPECT_THAT(ScreenText(), HasSubstr("The Mill Road, 3 of 3 stars, Energy x5, against Pebble Guard"));
}

TEST_F(SeasonedWorldMapTest, TheHelpOfTheStageListPaysOnlyOnce) {
    EnterVillage();
    OpenMap();
    TapDungeon(DUNGEON_CATEGORY::NORMAL, 14);
    EXPECT_THAT(ScreenText(), HasSubstr("Reading pays"));
    TapAndWait("Help");
    TapAndWait("Details");
    Game::PopSubGameState();
    RunFor(1.2);
    EXPECT_THAT(ScreenText(), AllOf(HasSubstr("The Mill Road"), Not(HasSubstr("Reading pays"))));
}

TEST_F(NewWorldMapTest, TheClearRewardSumsCurrenciesAndHandsBackOnceEvenWhenClosedEarly) {
    Enter(Game::PLAY_STATE);
    const auto reward = JSONObject::Parse(
        R"({"provision_type": 1, "gold": [{"qty": 100}, null, {}, {"qty": 50}], "crystal": [{"qty": 0}]})");
    int closings = 0;
    DungeonGetRewardPopupState::OpenPopup([&] { ++closings; }, reward, "Bramble Vale");
    EXPECT_FALSE(CanTap("Button_OK"));
    RunFor(1.5);
    EXPECT_EQ(Game::SubGameStateOBJECT()->Get("RewardFrame/Reward").ChildCount(), 1);
    EXPECT_THAT(ScreenText(), testing::AllOf(HasSubstr("150"), HasSubstr("mailbox")));
    Tap("Button_OK");
    EXPECT_EQ(closings, 1);

    DungeonGetRewardPopupState::OpenPopup([&] { ++closings; }, reward, "Bramble Vale");
    Game::PopSubGameState();
    RunFor(1.5);
    EXPECT_EQ(closings, 2);
}

}  // namespace

}  // namespace gh
