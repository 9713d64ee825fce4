#include <gmock/gmock.h>

#include <functional>

#include "app/AtLogout.h"
#include "app/PopupTable.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/setup/BattleInfo.h"
#include "core/QFDictionary.h"
#include "data/GeneralData.h"
#include "data/schema/DungeonRows.h"
#include "engine/controls/RadioButton.h"
#include "engine/text/Format.h"
#include "features/arena/screens/ArenaUIPopupState.h"
#include "features/growth/screens/GrowthSubTabPanel.h"
#include "features/growth/screens/HeroPowerupTabPanel.h"
#include "features/guides/BeginnerGuideInstance.h"
#include "features/guides/BeginnerGuideManager.h"
#include "features/guides/GuideQuestInstance.h"
#include "features/guides/GuideQuestManager.h"
#include "features/guides/QuestShortcuts.h"
#include "features/guides/screens/BeginnerGuideListItemContainer.h"
#include "features/guides/screens/BeginnerGuidePopupState.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/items/GoodsInfo.h"
#include "features/items/screens/StoreHousePopupState.h"
#include "features/social/PostDB.h"
#include "features/stages/DungeonDB.h"
#include "features/stages/screens/buttons/UIDungeon.h"
#include "features/tutorials/TutorialManager.h"
#include "features/tutorials/requests/QFReqTutorialState.h"
#include "lobby/BattleReturn.h"
#include "player/UserStat.h"
#include "support/AsWritten.h"
#include "support/LessonTest.h"
#include "support/PlayerTest.h"
#include "ui/GameUI.h"
#include "ui/PopupState.h"

namespace gh {
namespace {

using namespace StandIn;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;
using Guide = GuideQuest::QUEST_TYPE;
using Beginner = BeginnerQuest::QUEST_TYPE;
using Category = BeginnerQuest::CATEGORY;

// The rows are those of content/data/guide_quest.txt and beginner_quest.txt.
class QuestTest : public PlayerTest {
protected:
    explicit QuestTest(std::string_view player = "novice") : PlayerTest(player) { EnterVillage(); }

    void EnterVillage() {
        PlayerTest::EnterVillage();
        Settle();
        TakeSentApis();
    }
    static void Settle() {
        RunRequests();
        RunFor(3.2);
        RunRequests();
    }
    static void Open(Category tab) {
        Game::ClearSubGameState(true);
        BeginnerGuidePopupState::OpenPopup(tab);
        CloseExplanation();
    }
    static void CloseExplanation() {
        Step();
        if (TopPopup() == Game::EXPLAIN_POPUP) Game::PopSubGameState();
        Step();
    }
    // The open popups with their open tabs, the dungeon that is chosen on the map, and what a toast says.
    static std::string PlaceOnScreen() {
        std::string place;
        for (const SUB_GAME_STATE id : PopupTable::IdsWithClass()) {
            const PopupState& popup = *Game::GetSubGSO(id);
            if (!popup.IsOpen()) continue;
            place += " " + popup.PrefabName();
            popup.RootObj()->ForEachInChildren<RadioButton>([&place](const RadioButton& tab) {
                if (tab.Value() && tab.Object().ActiveInHierarchy()) place += " " + tab.Object().name;
            });
        }
        if (const UIDungeon* chosen = UIDungeon::DungeonSelected())
            place += Format(" {0}", chosen->Dungeon()->dungeon_id);
        if (!ToastText().empty()) place += Format(" \"{0}\"", ToastText());
        return place.empty() ? " nowhere" : place;
    }

    static void ForEachShortcut(const std::function<void(const std::string&, const std::function<void()>&)>& follow) {
        const auto followAll = [&follow](auto& quests) {
            for (const auto& [_, quest] : quests) {
                const auto help = BeginnerGuideListItemContainer::HelpPageOf(*quest);
                follow(quest->Name() + (help ? Format(" (help {0})", static_cast<int>(*help)) : ""),
                       [&quest] { quest->FollowByType(); });
            }
        };
        followAll(Game::guidequestInstanceDic());
        followAll(Game::beginnerguideInstanceDic());
        for (int32_t day = 1; day <= 29; ++day)
            follow(Format("Gift of day {0}", day), [day] { QuestShortcuts::FollowAnniversary(day); });
    }
    static std::string FollowEachShortcut() {
        std::string told;
        ForEachShortcut([&told](const std::string& what, const std::function<void()>& shortcut) {
            shortcut();
            RunFor(0.6);
            RunRequests();
            told += what + ":" + PlaceOnScreen() + "\n";
            Game::ClearSubGameState(true);
            UIDungeon::DungeonSelectedClear();
            GameUI::HideToastPopup();
        });
        return told;
    }

    static IGuideInstance& Quest(Guide type) { return *GuideQuestManager::GetQuestByType(type); }
    static IGuideInstance& Quest(int32_t id) { return *Game::beginnerguideInstanceDic()[id]; }
};

class SeasonedQuestTest : public QuestTest {
protected:
    SeasonedQuestTest() : QuestTest("seasoned") {}
};

TEST_F(QuestTest, AFinishedQuestIsAnnouncedAndOpensTheNextAndPaysByMail) {
    GuideQuestManager::DoQuest(Guide::DUNGEON_1_CLEAR, 1);
    EXPECT_TRUE(GuideQuestManager::sendWaitingList().empty()) << "it is not open yet";
    GuideQuestManager::DoQuest(Guide::DUNGEON_1_4_CLEAR, 1);
    ASSERT_TRUE(RunUntil([] { return Game::IsStackedSubGameState(BeginnerGuidePopupState::kId); }, 10))
        << "the village shows the list";
    CloseExplanation();
    EXPECT_TRUE(
        RunUntil([] { return ScreenText().find("Quest done: Win at the Charcoal Camp") != std::string::npos; }, 3));
    RunFor(4);
    EXPECT_TRUE(Quest(Guide::DUNGEON_1_CLEAR).IsOngoing());

    const size_t letters = PostDB::Instance().postList.size();
    Tap("Popup/03QuestList/Button_Left");
    RunFor(1);
    Tap(OnRowOf("Win at the Charcoal Camp\n(1/1)", "04Button/Button_On"));
    RunRequests();
    ASSERT_EQ(TopPopup(), Game::GUIDE_QUEST_REWARD_POPUP_STATE) << ScreenText();
    EXPECT_THAT(PopupText("Popup/Text_Product"), HasSubstr("x10"));
    EXPECT_EQ(PostDB::Instance().postList.size(), letters + 1);
    RunFor(3.5);
    EXPECT_FALSE(CanTap("Popup/03QuestList/Button_Left")) << "no other reward waits";
    Tap(OnRowOf("Win the first stage of Mirror Fen\n(0/1)", "04Button/Button_On"));
    EXPECT_EQ(ToastText(), "One of the open quests leads to this one. Finish it first.");
    ExpectSameAfterLogin();
}

// Older records come from when the quests followed each other in the order of their ids.
TEST_F(QuestTest, WhoeverFinishedSomeInAnotherOrderKeepsThemAndReachesTheEnd) {
    constexpr int32_t kFirstAhead = 30, kLast = 39;
    ChangePlayer([](StandIn::Player& player) {
        auto finished = JSONObject::Object();
        for (const auto& [id, row] : player.tables.guide_quest->dic) {
            if (id < kFirstAhead) finished.AddField(std::to_string(id), JSONObject::Object({{"count", row.count}}));
        }
        player.features["guide quests"] = SharedTree(JSONObject::Object({{"of", finished}}));
    });
    EnterVillage();
    EXPECT_EQ(Quest(Guide::GOT_LEVEL4_JEWEL_AT_JEWEL_POWERUP).locked, IGuideInstance::kOpen) << "its reward waits";
    for (int32_t ahead = kFirstAhead; ahead < kLast; ++ahead) {
        ASSERT_TRUE(GuideQuestManager::CurrentQuest()) << "nothing is open";
        GuideQuestManager::DoQuest(GuideQuestManager::CurrentQuest()->RSC()->QuestType(), 1);
        Settle();
    }
    Settle();  // The last one follows from the others.
    EXPECT_EQ(GuideQuestManager::TotalCompletedCnt(), GuideQuestManager::TotalCnt());
    ExpectSameAfterLogin();
}

TEST_F(QuestTest, AShortcutLeadsToWhereTheQuestIsDone) {
    using Hall = HeroPubUIPopupState;
    const auto selected = [](int32_t dungeonId) {
        const UIDungeon* button = UIDungeon::DungeonSelected();
        return TopPopup() == Game::WORLD_MAP_UI_POPUP_STATE && button && button->Dungeon()->dungeon_id == dungeonId;
    };
    Quest(Guide::DUNGEON_1_4_CLEAR).FollowByType();
    EXPECT_TRUE(RunUntil([&] { return selected(1); }, 5));
    Game::ClearSubGameState(true);
    Quest(Guide::EQUIPMENT_POWERUP).FollowByType();
    ASSERT_TRUE(Game::IsStackedSubGameState(Hall::kId));
    CloseExplanation();
    EXPECT_THAT(ScreenText(), HasSubstr("Worn equipment"));
    Game::ClearSubGameState(true);
    Quest(Guide::USE_CORE_QUBE).FollowByType();
    ASSERT_TRUE(Game::IsStackedSubGameState(StoreHousePopupState::kId));
    EXPECT_EQ(Game::Popup<StoreHousePopupState>().ScrollCategory(), StoreHousePopupState::Category::MagicCube);
    Game::ClearSubGameState(true);
    Quest(Guide::GUIDE_QUEST_COMPLETE).FollowByType();
    EXPECT_EQ(Game::CountSubGameStateStack(), 0) << "it leads nowhere";
}

TEST_F(QuestTest, EachShortcutLeadsABeginnerWhereItsFileSays) {
    ExpectAsWritten(FollowEachShortcut());
}

TEST_F(SeasonedQuestTest, EachShortcutLeadsWhereItsFileSays) {
    ExpectAsWritten(FollowEachShortcut());
}

// It begins as soon as the map is open, while whoever has opened the map may still choose another dungeon there.
TEST_F(SeasonedQuestTest, ALessonThatWaitsOnTheMapLeadsOnWhateverHasOpenedIt) {
    const auto go = [this](const std::string& way, const std::function<void()>& openMap) {
        SCOPED_TRACE(way);
        RunRequests();
        server.WithPlayer([](StandIn::Player& player) {
            std::erase(player.cleared_tutorials, static_cast<int32_t>(TutorialType::AdvanceDungeon));
        });
        Send<QFReqTutorialState>();
        TutorialManager::TutorialCheckCondition();
        ASSERT_TRUE(TutorialManager::IsExistQuest(TutorialType::AdvanceDungeon));
        openMap();
        LessonTest::Follow();
        Game::ClearSubGameState(true);
    };
    ForEachShortcut(go);
    for (Dungeon* dungeon : DungeonDB::Instance().dungeonSet.DungeonsOf(DUNGEON_CATEGORY::NORMAL)) {
        BattleInfo::SetStageInfo(&dungeon->list.front());
        go("back from " + dungeon->field_name, [] { Game::Instance()->StartRoutine(BattleReturn::Reopen({})); });
    }
}

TEST_F(QuestTest, AShortcutToTheMapEndsWithTheMap) {
    Quest(Guide::DUNGEON_1_4_CLEAR).FollowByType();
    GameUI::OpenMessagePopupWithTextID("Common_Notice", "Common_Notice");  // As a notice of the map may come first.
    Game::ClearSubGameState(true);
    RunFor(1);
    Game::PushSubGameState(Game::WORLD_MAP_UI_POPUP_STATE);
    RunFor(2);
    EXPECT_EQ(UIDungeon::DungeonSelected(), nullptr);
}

TEST_F(SeasonedQuestTest, AShortcutShowsTheDifficultyOfItsDungeon) {
    Quest(Guide::BATTLE_WITH_FRIEND).FollowByType();
    ASSERT_TRUE(RunUntil([] { return UIDungeon::DungeonSelected() != nullptr; }, 5));
    EXPECT_EQ(UIDungeon::DungeonSelected()->Dungeon()->dungeon_id, 22) << "the first of hell is cleared";
    Game::ClearSubGameState(true);
    UIDungeon::DungeonSelectedClear();

    Quest(Guide::NORMAL_AREA_PERFECT_CLEAR).FollowByType();
    ASSERT_TRUE(RunUntil([] { return UIDungeon::DungeonSelected() != nullptr; }, 5));
    EXPECT_EQ(UIDungeon::DungeonSelected()->Dungeon()->dungeon_id, 1);
    Game::ClearSubGameState(true);

    Quest(Guide::PVP_COMPLETE).FollowByType();
    EXPECT_TRUE(RunUntil([] { return TopPopup() == ArenaUIPopupState::kId; }, 10));
}

TEST_F(SeasonedQuestTest, AShortcutToTheHallChoosesTheHeroOfItsQuest) {
    constexpr std::pair<int32_t, std::string_view> kCases[] = {{3040, "Odile Marsh"}, {3060, "Odile Marsh"}};
    for (const auto& [quest, hero] : kCases) {
        Quest(quest).FollowByType();
        CloseExplanation();
        RunFor(0.5);
        const auto& hall = Game::Popup<HeroPubUIPopupState>();
        const auto* growth = dynamic_cast<const HeroPowerupTabPanel*>(hall.CurrentTabPanel());
        const auto chosen = growth ? growth->CurrentSubTabPanel()->TargetUnit() : hall.SelectedUnit();
        ASSERT_TRUE(chosen) << quest;
        EXPECT_EQ(chosen->RSC()->field_name, hero) << quest;
        Game::ClearSubGameState(true);
    }
}

TEST_F(SeasonedQuestTest, AMilestoneTellsHowManyQuestsItWantsAndIsPaidOnce) {
    Open(Category::GuideQuest);
    const std::string slots = "Popup/02Contents/Guidemap_GuideQuest/MainReward/";
    Tap(slots + "Reward_3/ItemGetActive/Button_On");
    EXPECT_EQ(ToastText(), "Finish 6 more quests first.");
    Tap(slots + "Reward_2/ItemSlot/Touch");
    EXPECT_EQ(TopPopup(), Game::UNIT_INFO_POPUP_STATE);
    Game::PopSubGameState();
    Step();
    Tap(slots + "Reward_2/ItemGetActive/Button_On");
    RunRequests();
    EXPECT_EQ(TopPopup(), Game::GUIDE_QUEST_REWARD_POPUP_STATE);
    RunFor(3.5);
    EXPECT_FALSE(CanTap(slots + "Reward_2/ItemGetActive/Button_On"));
    ExpectSameAfterLogin();
}

TEST_F(SeasonedQuestTest, ARewardTellsWhatItIs) {
    using enum QFGoodsType::Type;
    const std::pair<QFGoodsTypeInstance, SUB_GAME_STATE> cases[] = {
        {{UNIT_APPOINT, 1, 10006}, Game::UNIT_INFO_POPUP_STATE},
        {{UNIT_APPOINT_FIXED, 1, 2}, Game::UNIT_INFO_POPUP_STATE},
        {{EQUIPMENT_APPOINT, 1, 11100}, Game::EQUIPMENT_INFO_POPUP_STATE},
        {{UNIT_TICKET, 1, 1}, Game::ETC_INFO_POPUP_STATE},
        {{CRYSTAL, 10}, Game::SUB_GAME_STATE_MAX},
    };
    for (const auto& [reward, popup] : cases) {
        GoodsInfo::Tell(reward.GoodsType, reward.GoodsRSCID);
        Step();
        EXPECT_EQ(TopPopup(), popup) << reward.GoodsRSCID;
        EXPECT_EQ(ToastText().empty(), popup != Game::SUB_GAME_STATE_MAX);
        Game::ClearSubGameState(true);
    }
}

TEST_F(QuestTest, ADungeonsQuestsTellTheLevelThatTheyNeed) {
    Open(Category::JewelDungeon);
    EXPECT_THAT(ScreenText(), HasSubstr("These quests begin at level 11."));
    Tap(OnRowOf("First sparkle\n(0/1)", "04Button/Button_On"));
    EXPECT_EQ(ToastText(), "These quests begin at level 11.");
    EXPECT_EQ(TopPopup(), BeginnerGuidePopupState::kId);
    Tap(OnRowOf("Deeper down\n(0/1)", "03HelpButton/HelpButton"));
    EXPECT_THAT(ScreenText(), HasSubstr("Clear floor 2 of the jewel dungeon"));
}

TEST_F(SeasonedQuestTest, AQuestThatNamesAHeroCountsOnlyWithThatHero) {
    using enum Beginner;
    BeginnerGuideInstance& quest = *BeginnerGuideManager::GetQuestByType(Category::HeroGrowing, GOT_FERMATA);
    quest.do_cnt = 0;
    quest.rewarded = 0;
    quest.ConditionCheckInit();
    const auto isReported = [&] {
        BeginnerGuideManager::DoQuest(GOT_FERMATA, 1, 0);
        Settle();
        return quest.do_cnt > 0;
    };
    quest.ConditionCheck(10001, 0, 0, 0);
    EXPECT_FALSE(isReported());
    quest.ConditionCheck(quest.RSC()->condition_unit_rsc_id_1, 0, 0, 0);
    EXPECT_TRUE(isReported());
}

TEST_F(SeasonedQuestTest, TheLastQuestOfAChainFollowsFromTheOthersAndIsReportedOnce) {
    for (const int32_t id : {2070, 2080}) {
        BeginnerGuideManager::DoQuest(BeginnerQuest::QUEST_TYPE{id}, 1, 1);
        Settle();
    }
    Settle();
    EXPECT_TRUE(Quest(2090).IsClaimable());
    TakeSentApis();
    Settle();
    EXPECT_THAT(TakeSentApis(), Not(Contains("QFReqQuestBeginnerAction")));

    Open(Category::JewelDungeon);
    Tap(OnRowOf("A miner's pride\n(1/1)", "04Button/Button_On"));
    RunRequests();
    EXPECT_EQ(TopPopup(), Game::BEGINNER_QUEST_REWARD_POPUP_STATE);
    EXPECT_THAT(ScreenText(), HasSubstr("x50"));
    ExpectSameAfterLogin();
}

TEST_F(SeasonedQuestTest, WhatWasReachedBeforeCompletesEveryQuestThatAsksForIt) {
    auto& late = Quest(Guide::GUIDE_QUEST_COMPLETE);
    Game::RSC().guide_quest->dic.Find(late.rsc_id)->type = static_cast<int32_t>(Guide::DUNGEON_1_CLEAR);
    late.locked = IGuideInstance::kOpen;
    GuideQuestManager::CheckQuestAutoClear();
    ASSERT_EQ(GuideQuestManager::sendWaitingList().size(), 1u);
    EXPECT_EQ(GuideQuestManager::sendWaitingList().front().questId, late.rsc_id);
}

TEST_F(QuestTest, ALogoutForgetsTheQuestsAndWhatWaitsToBeReported) {
    GuideQuestManager::DoQuest(Guide::DUNGEON_1_4_CLEAR, 1);
    ASSERT_FALSE(GuideQuestManager::sendWaitingList().empty());
    AtLogout::ForgetAll();
    EXPECT_TRUE(GuideQuestManager::sendWaitingList().empty());
    EXPECT_EQ(Game::guidequestInstanceDic().Count() + Game::beginnerguideInstanceDic().Count(), 0);
}

// --- The rewards for levels

TEST_F(QuestTest, ALevelRewardAboveThePlayersLevelIsRefusedAndTheOthersAreTaken) {
    Game::PushSubGameState(Game::LEVELUP_REWARD_POPUP_STATE);
    Step();
    const std::string rows = "Popup/02Contents/Guidemap_LevelUp/RewardList/";
    Tap(rows + "Reward02/Button_Get/FrameButton_normal");
    EXPECT_EQ(ToastText(), "Your level is not high enough yet.");
    int32_t slots = 0;
    server.WithPlayer([&](StandIn::Player& player) {
        slots = std::exchange(player.slots.heroes, static_cast<int32_t>(player.heroes.size()));
    });
    Tap(rows + "Reward01/Button_Get/FrameButton_normal");
    RunRequests();
    EXPECT_EQ(ErrorDialogText(), "You have no room for more heroes.");
    ConfirmErrorDialog();
    server.WithPlayer([slots](StandIn::Player& player) { player.slots.heroes = slots; });
    Tap(rows + "Reward01/Button_Get/FrameButton_normal");
    RunRequests();
    ASSERT_EQ(TopPopup(), Game::STARTER_REWARD_POPUP_GET_STATE);
    EXPECT_THAT(ScreenText(), HasSubstr("A new companion"));
    EXPECT_THAT(ScreenText(), HasSubstr("3 stars")) << "the very hero";
    Tap("OK");
    EXPECT_FALSE(CanTap(rows + "Reward01/Button_Get/FrameButton_normal"));
    ExpectSameAfterLogin();
}

TEST_F(SeasonedQuestTest, WithTheLastLevelRewardItsIconLeavesTheVillage) {
    EXPECT_FALSE(BeginnerGuideManager::IsCompleted(Category::SupportBeginner));
    Game::PushSubGameState(Game::LEVELUP_REWARD_POPUP_STATE);
    Step();
    Tap("Popup/02Contents/Guidemap_LevelUp/RewardList/Reward06/Button_Get/FrameButton_normal");
    RunRequests();
    Game::ClearSubGameState(true);
    Settle();
    EXPECT_TRUE(BeginnerGuideManager::IsCompleted(Category::SupportBeginner));
    EXPECT_THAT(ScreenText(), Not(HasSubstr("Level gifts")));
    ExpectSameAfterLogin();
}

}  // namespace
}  // namespace gh
