#include <gmock/gmock.h>

#include "app/AtLogout.h"
#include "battle/hero/QFUnitInstance.h"
#include "engine/text/Strings.h"
#include "features/collection/CollectionInfoInstance.h"
#include "features/collection/CollectionManager.h"
#include "features/collection/screens/CollectionRewards.h"
#include "features/heroes/UnitManager.h"
#include "features/pets/QFPetInstance.h"
#include "player/UserStat.h"
#include "support/IconTest.h"

namespace gh {
namespace {

using Category = CollectionManager::COLLECTION_CATEGORY;
using State = CollectionManager::COLLECTION_STATE;
using enum CollectionManager::COLLECTION_SETTING_STATE;
using testing::Contains;
using testing::Each;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

// The regular collections are those of content/data/collection_info.txt: five of heroes, two of pets.
class CollectionManagerTest : public SeasonedTest {
protected:
    CollectionManagerTest() {
        Enter(Game::PLAY_STATE);
        RunRequests();
        Game::isFirstLoading = false;
        Books().Clear();
        TakeSentApis();
    }

    static CollectionManager& Books() { return Game::collectionManager(); }
    static void Read(std::string_view json, CollectionManager::COLLECTION_SETTING_STATE books = NOT_SUMMON_MISSION) {
        Books().SetJsonToData(JSONObject::Parse(json), books);
    }
    // "$1" and so on stand for the values.
    static std::string Filled(std::string text, const std::vector<std::string>& values) {
        for (size_t i = 0; i < values.size(); ++i)
            text = Strings::Replace(text, "$" + std::to_string(i + 1), values[i]);
        return text;
    }
    // From so many seconds from now to so many.
    static std::string Event(int32_t id, int32_t begins, int32_t ends) {
        const auto date = [](int32_t seconds) {
            return DateTime::FromStamp(QFNetwork::EstimatedCurrentServerTime() + seconds)
                .ToString("yyyy-MM-dd HH:mm:ss");
        };
        return Filled(R"({"event_id": $1, "rsc_id": 900, "index": 1, "date_start": "$2", "date_finish": "$3",
                          "goods": [{"goods_type": 90, "rsc_id": 10012, "bless": 0}], "rewards": [],
                          "message_text_list": {"ENG": "Flames of Summer"}})",
                      {std::to_string(id), date(begins), date(ends)});
    }
    static bool Gain(int32_t kind, int32_t bless = 0, bool isSummonMission = false) {
        const auto hero = UnitManager::FromCatalogue(Game::RSC().unit->dic.At(kind));
        hero->SetBless_Cnt(bless);
        return Books().AddUnit(hero, UserStat::MyStat().Userid, isSummonMission);
    }
    static std::vector<State> States(Category category) {
        std::vector<State> states;
        for (const auto& entry : Books().GetCollectionInfoByCollectionCategory(category))
            states.push_back(entry->GetState());
        return states;
    }
    int Refreshes() { return static_cast<int>(std::ranges::count(TakeSentApis(), "QFReqEventCollectHeroState")); }
};

TEST_F(CollectionManagerTest, ACollectionIsCompleteWithAllItsGoodsAndThenPaid) {
    EXPECT_EQ(Books().GetTotalCountByCollectionCategory(Category::UNIT), 0);
    Read("null");
    EXPECT_FALSE(Books().IsDataCompleted());

    Read(R"({"internal_event_collect_hero_regular_user_info": [
        {"rsc_id": 1, "date_reward": null, "collect_goods": [
            {"goods_type": 90, "rsc_id": 10001}, {"goods_type": 90, "rsc_id": 10002}, {"goods_type": 93, "rsc_id": 10003}]},
        {"rsc_id": 101, "date_reward": "2026-01-05 10:00:00", "collect_goods": []}]})");
    EXPECT_THAT(States(Category::UNIT), Each(State::PROGRESS)) << "a pet is no hero";
    EXPECT_THAT(States(Category::PET), ElementsAre(State::REWARDED, State::PROGRESS));
    EXPECT_FALSE(Books().IsNew());

    const auto first = Books().GetCollectionInfoByCollectionCategory(Category::UNIT).front();
    Read(R"({"internal_event_collect_hero_regular_user_info": [{"rsc_id": 1, "date_reward": null, "collect_goods": [
        {"goods_type": 90, "rsc_id": 10001}, {"goods_type": 90, "rsc_id": 10002}, {"goods_type": 90, "rsc_id": 10003}]}]})");
    EXPECT_EQ(first->GetState(), State::COMPLTED) << "the entries stay";
    EXPECT_THAT(States(Category::PET), Each(State::PROGRESS));
    EXPECT_TRUE(Books().IsNewByCollectionCategory(Category::UNIT));
    EXPECT_EQ(Books().GetCompletedCountByCollectionCategory(Category::UNIT), 1);
    EXPECT_EQ(Books().GetTotalCountByCollectionCategory(Category::UNIT), 5);
}

TEST_F(CollectionManagerTest, WhatTheBooksLackMakesThemAskAgain) {
    EXPECT_FALSE(Gain(10008)) << "before there are books";
    Read("{}");
    EXPECT_FALSE(Gain(10030));
    EXPECT_FALSE(Books().AddPet(QFPetInstance::OfKind(30003, 1)));
    EXPECT_EQ(Refreshes(), 0);
    EXPECT_TRUE(Gain(10008));
    EXPECT_FALSE(Books().IsDataCompleted());
    EXPECT_TRUE(Books().AddPet(QFPetInstance::OfKind(30002, 1)));
    RunRequests();
    EXPECT_EQ(Refreshes(), 2);

    Read(R"({"internal_event_collect_hero_regular_user_info": [{"rsc_id": 1, "date_reward": "2026-01-05 10:00:00"}]})");
    EXPECT_FALSE(Gain(10001)) << "the other collection wants a blessed one";
    EXPECT_TRUE(Gain(10001, 1));
}

TEST_F(CollectionManagerTest, EventsCountOnlyWhileTheyRun) {
    const std::string events = Filled(R"({"internal_event_collect_hero_period_server_info": [$1, $2, $3],
        "internal_event_collect_hero_period_user_info": [{"event_id": 7, "rsc_id": 900, "collect_goods": [], "date_reward": null},
        {"event_id": 8, "rsc_id": 900, "collect_goods": [{"goods_type": 90, "rsc_id": 10012}], "date_reward": null}]})",
                                      {Event(7, -100, 300), Event(8, -100, 90), Event(9, 1000, 2000)});
    Read(events);
    EXPECT_THAT(States(Category::EVENT), ElementsAre(State::PROGRESS, State::COMPLTED, State::READY));
    EXPECT_EQ(Books().GetTotalCountByCollectionCategory(Category::EVENT), 2);
    EXPECT_NEAR(Books().GetRemainTime(), 90, 2);
    EXPECT_TRUE(Books().IsNew());
    EXPECT_TRUE(Gain(10012));
    RunRequests();
    TakeSentApis();

    Read(events);
    RunFor(3);
    EXPECT_EQ(Refreshes(), 0);
    RunFor(92);
    RunRequests();
    EXPECT_EQ(Refreshes(), 1) << "one is over";
    Read(events);
    EXPECT_FALSE(Books().IsNewByCollectionCategory(Category::EVENT));
    RunFor(40);
    EXPECT_EQ(Refreshes(), 0) << "the server lists it still";
    RunFor(25);
    EXPECT_EQ(Refreshes(), 1);
}

TEST_F(CollectionManagerTest, WhatABattleBringsIsAskedForBackInTheVillage) {
    Read("{}");
    Game::GameState = Game::BATTLE_STATE;
    EXPECT_TRUE(Gain(10008));
    RunFor(2);
    EXPECT_EQ(Refreshes(), 0);
    Game::GameState = Game::PLAY_STATE;
    RunFor(3);
    EXPECT_EQ(Refreshes(), 1);
}

TEST_F(CollectionManagerTest, SummonMissionsWaitForTheirHeroesAndTheLastForAllOthers) {
    const auto missions = [](const char* firstClaimed, const char* secondClaimed) {
        return Filled(R"({"internal_event_summon_mission_user_info": [
            {"mission_id": 1, "mission_type": 1, "count_done": 1, "count_goal": 3, "date_rewarded": "$1",
             "date_next_init": "2030-01-01 00:00:00", "date_collect1": "2026-01-01 00:00:00", "date_collect2": "",
             "collect1_info": {"type": 1, "unit_rsc_id": 10014, "quality": 4},
             "collect2_info": {"type": 3, "attribute": 5, "quality": 4, "bless": 1}},
            {"mission_id": 2, "mission_type": 1, "count_done": 1, "count_goal": 1, "date_rewarded": "$2",
             "date_next_init": "2030-01-01 00:00:00"},
            {"mission_id": 3, "mission_type": 2, "count_done": 2, "count_goal": 2, "date_rewarded": "",
             "date_next_init": "2030-01-01 00:00:00"}]})",
                      {firstClaimed, secondClaimed});
    };
    EXPECT_EQ(Books().GetTotalCountByCollectionCategory(Category::SUMMON), 0);
    Read(missions("", "2026-01-02 00:00:00"), SUMMON_MISSION);
    EXPECT_EQ(Books().GetTotalCountByCollectionCategory(Category::SUMMON), 2);
    EXPECT_EQ(Books().GetCompletedCountByCollectionCategory(Category::SUMMON), 1);
    EXPECT_THAT(States(Category::UNIT), IsEmpty()) << "the other books are not touched";
    const auto summary = [] { return Books().GetCollectionInfoByCollectionCategory(Category::SUMMON).back(); };
    EXPECT_EQ(summary()->GetSummonState(), State::PROGRESS);
    EXPECT_EQ(summary()->RewardCount(), 2);

    EXPECT_FALSE(Gain(10037, 0, /*isSummonMission=*/false));
    EXPECT_FALSE(Gain(10014, 0, true)) << "it is there already";
    EXPECT_FALSE(Gain(10037, 1, true)) << "a blessed one";
    EXPECT_TRUE(Gain(10037, 0, true));
    EXPECT_EQ(Books().collectMissionBannerQue.size(), 1);
    EXPECT_EQ(Refreshes(), 0);

    Read(missions("2026-01-03 00:00:00", "2026-01-02 00:00:00"), SUMMON_MISSION);
    EXPECT_EQ(summary()->GetSummonState(), State::COMPLTED);
    EXPECT_TRUE(Books().IsAchieveSummonMission());

    Read(R"({"internal_event_summon_mission_user_info": [{"mission_id": 1, "mission_type": 1, "count_done": 0,
        "count_goal": 2000000000, "date_rewarded": "", "date_next_init": ""}]})",
         SUMMON_MISSION);
    EXPECT_THAT(*summary()->GetCollectInfoList(), IsEmpty()) << "and it takes no time";

    Books().isSummonMissionLast = true;
    AtLogout::ForgetAll();
    EXPECT_FALSE(Books().isSummonMissionLast);
    EXPECT_THAT(Books().collectMissionBannerQue, IsEmpty());
}

TEST_F(CollectionManagerTest, PayingForAMissingHeroDependsOnWhoItIs) {
    using enum CollectionInfoInstance::CollectionType;
    const struct {
        CollectionInfoInstance::CollectInfo wish;
        int32_t cost;
    } cases[] = {{{.collectionType = UNIT_RSC_ID_NORMAL, .quality = 4, .rsc_id = 10001}, 0},
                 {{.collectionType = UNIT_RSC_ID_NORMAL, .quality = 3, .rsc_id = 10001}, 40},
                 {{.collectionType = UNIT_RSC_ID_NORMAL, .quality = 3, .rsc_id = 10001, .attribute = 5}, 80},
                 {{.collectionType = ATTRIBUTE, .quality = 4, .attribute = 5}, 300},
                 {{.collectionType = ATTRIBUTE, .quality = 5, .rsc_id = 10005}, 0}};
    for (const auto& [wish, cost] : cases) EXPECT_EQ(wish.GetCompletionCost(), cost);
}

class CollectionRewardTest : public IconTest {};

TEST_F(CollectionRewardTest, ItShowsWhatItIsAndExplainsItself) {
    GameObject& object = Place(Util::CreateObjectFromPrefab("Prefabs/Collection/Reward"));
    const auto show = [&](QFGoodsType::Type type, int32_t amount, int32_t rscId) {
        object.Get<UnitCollectionReward>("").SetReward({static_cast<int32_t>(type), amount, rscId}, false);
        RunFor(0.2);
        Tap("ItemSummaryBtn");
    };
    show(QFGoodsType::Type::CRYSTAL, 50, 0);
    EXPECT_NE(ToastText(), "");
    EXPECT_THAT(ScreenText(), HasSubstr("x50"));
    show(QFGoodsType::Type::UNIT_TICKET, 1, 2);
    EXPECT_EQ(TopPopup(), Game::ETC_INFO_POPUP_STATE);
    Game::ClearSubGameState();
    object.Destroy();

    GameObject& mission = Place(Util::CreateObjectFromPrefab("Prefabs/Collection/MissionReward"));
    using Provision = UnitSummonMissionReward::REWARDTYPE;
    mission.Get<UnitSummonMissionReward>("").SetReward(3, true, Provision::TICKET);
    RunFor(0.2);
    Tap("ItemSummaryBtn");
    EXPECT_EQ(TopPopup(), Game::ETC_INFO_POPUP_STATE);
    Game::ClearSubGameState();
    mission.Get<UnitSummonMissionReward>("").SetReward(2, false, Provision::RANDOMBOX);
    EXPECT_TRUE(CanTap("HelpButton"));
}

}  // namespace
}  // namespace gh
