#include "player/UserStat.h"

#include "app/Game.h"
#include "core/UtilTime.h"
#include "data/GeneralData.h"
#include "data/schema/GhRSC.h"
#include "data/wire/TextForm.h"
#include "engine/base/Time.h"
#include "engine/controls/SpriteText.h"
#include "engine/text/Format.h"
#include "features/events/EventDB.h"
#include "platform/NativeBridgeInterface.h"
#include "player/requests/QFReqBoosterState.h"
#include "player/requests/QFReqGoodsState.h"
#include "support/DeedWatch.h"
#include "support/NetTest.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using enum QFGoodsType::Type;

constexpr int64_t kDay = 86400;

class UserStatTest : public NetTest {
protected:
    UserStatTest() {
        Game::ghRSC = TextForm::Parse({
            {"general.txt", R"(user_max_lv = 2  max_farming_point = 5
                               add_time_action_point = 300  add_time_battle_point = 600  add_count_auto_start = 30)"},
            {"user_level.txt", "list = [{max_stamina = 50} {max_stamina = 60}]"},
            {"achievement.txt", ""},
        });
        GeneralData::GetGeneralData().FriendshipPointLimit = 300;
        stat.Init();
        stat.AutoPlayPDefaultLimit = 100;
        SetClock(20'000 * kDay + kDay / 2);
    }

    static void SetClock(int64_t now) {
        Time::SetWallClock(now);
        QFNetwork::Set_Server_time(static_cast<int32_t>(now));
    }
    static int64_t Now() { return QFNetwork::EstimatedCurrentServerTime(); }
    static std::string Ago(int64_t seconds) { return Util::StringFromDateTime(Now() - seconds); }

    // The keys that are always sent, with nothing due to grow, and these over them.
    static JSONObject Goods(std::initializer_list<std::pair<std::string_view, JSONObject>> changes = {}) {
        auto block = JSONObject::Parse(R"({"crystal_free":0, "crystal_cash":0, "diamond":0, "star":0, "gold":0,
            "action_point":0, "battle_point":0, "friend_point":0, "honors_point":0})");
        for (const std::string_view of : {"energy", "bp", "auto_start", "fp"})
            block.AddField(Format("last_{0}_update_time", of), Ago(0));
        for (const auto& [key, value] : changes) block.SetField(key, value);
        return block;
    }

    UserStat& stat = UserStat::MyStat();
};

TEST_F(UserStatTest, EachKeyOfTheGoodsBlockReachesItsAmount) {
    constexpr int32_t kKept = 7;
    const struct {
        std::string_view key;
        int32_t (UserStat::*amount)() const;
        int32_t withoutKey = 0;
    } cases[] = {
        {"crystal_free", &UserStat::Crystal},
        {"crystal_cash", &UserStat::Crystal},
        {"diamond", &UserStat::Diamond, kKept},
        {"star", &UserStat::Star, kKept},
        {"gold", &UserStat::Gold, kKept},
        {"action_point", &UserStat::Energy, kKept},
        {"battle_point", &UserStat::BP, kKept},
        {"friend_point", &UserStat::FriendshipPoint, kKept},
        {"honors_point", &UserStat::HonorPoint, kKept},
        {"farming_point", &UserStat::FarmingP},
        {"pet_point", &UserStat::PetP},
        {"hatching_stone", &UserStat::HatchingStone},
        {"costume_point", &UserStat::CostumePoint},
        {"mythology_efarming_point", &UserStat::MythorogyEfarmingP},
        {"unit_advances_farming", &UserStat::UnitAdvanceFarmingP},
        {"guild_point", &UserStat::GuildPoint},
        {"core_quad", &UserStat::CoreQuad},
        {"core_penta", &UserStat::CorePenta},
        {"core_hexa", &UserStat::CoreHexa},
        {"core_myth", &UserStat::CoreMyth},
        {"card_core", &UserStat::CardCore},
        {"card_repair", &UserStat::CardRepair},
        {"gacha_point_unit_advances", &UserStat::Gacha_Unit_Advance, kKept},
        {"powerup_stone", &UserStat::EquipPowerupStone, kKept},
        {"powerup_stone_blessed", &UserStat::BlessedEquipPowerupStone, kKept},
        {"auto_start", &UserStat::AutoPlayP, kKept},
    };
    for (const auto& [key, amount, withoutKey] : cases) {
        SCOPED_TRACE(key);
        stat.SetStatByJSON(Goods({{key, -3}}));
        EXPECT_EQ((stat.*amount)(), 0);
        stat.SetStatByJSON(Goods({{key, 7}}));
        EXPECT_EQ((stat.*amount)(), 7);

        auto lacking = Goods();
        lacking.RemoveField(key);
        stat.SetStatByJSON(lacking);
        EXPECT_EQ((stat.*amount)(), withoutKey);
    }
}

TEST_F(UserStatTest, AMissingBlockChangesNothing) {
    stat.SetStatByJSON(Goods({{"gold", 5}}));
    for (const JSONObject& block : {JSONObject(), JSONObject::Object(), JSONObject::Array()}) stat.SetStatByJSON(block);
    stat.SetStatByJSON({});
    EXPECT_EQ(stat.Gold(), 5);

    stat.SetStatByJSON(Goods({{"crystal_cash", 5}}));
    stat.SetStatByJSON(JSONObject::Parse(R"({"gold":6, "crystal_free":null})"));
    EXPECT_EQ(stat.Crystal(), 5);
}

TEST_F(UserStatTest, AmountsStayWithinTheirLimits) {
    stat.SetStatByJSON(Goods(
        {{"crystal_free", 2'000'000'000}, {"crystal_cash", 2'000'000'000}, {"friend_point", 301}, {"star", 101}}));
    EXPECT_EQ(stat.Crystal(), UserStat::CrystalLimit);
    EXPECT_EQ(stat.FriendshipPoint(), 300);
    EXPECT_EQ(stat.Star(), 100);

    stat.StarLimit = 40;
    EXPECT_EQ(stat.Star(), 40);
    stat.StarLimit = 100;
    EXPECT_EQ(stat.Star(), 40);

    stat.SetLevel(0);
    EXPECT_EQ(stat.Level(), 1);
    stat.SetLevel(99);
    EXPECT_EQ(stat.Level(), 2);
    EXPECT_EQ(stat.EnergyDefaultLimit(), 60);
}

TEST_F(UserStatTest, OnlySpendingAfterTheFirstLoadingCountsForAchievements) {
    DeedWatch deeds;
    const auto reportsOf = [&](int32_t from, int32_t to, bool loading) {
        stat.SetGold(from);
        Game::isFirstLoading = loading;
        deeds.Take();
        stat.SetGold(to);
        return std::ssize(deeds.Take());
    };
    EXPECT_EQ(reportsOf(1000, 400, false), 1);
    EXPECT_EQ(reportsOf(1000, 400, true), 0);
    EXPECT_EQ(reportsOf(400, 1000, false), 0);
}

TEST_F(UserStatTest, ResourcesAreReplacedUnlessTheBlockIsMissing) {
    ASSERT_TRUE(Send<QFReqGoodsState>()->isSucces);
    EXPECT_EQ(stat.Crystal(), 350);
    stat.SetStateResourceByJson({});
    stat.SetStateResourceByJson(JSONObject());
    EXPECT_EQ(stat.GetStateResourceCount(POWERUP_STONE_BREAKOUT, UserStat::TRANSCEND_STONE), 3);

    stat.SetStateResourceByJson(
        JSONObject::Parse(R"([{"rsc_id":1, "count":9}, {"goods_type":120, "rsc_id":2, "count":4},
        {"goods_type":120, "rsc_id":2, "count":5}, {"goods_type":113, "rsc_id":2, "count":-1}])"));
    EXPECT_EQ(stat.GetStateResourceCount(POWERUP_STONE_BREAKOUT, UserStat::TRANSCEND_STONE), 0);
    EXPECT_EQ(stat.GetStateResourceCount(NONE, 1), 0);
    EXPECT_EQ(stat.GetStateResourceCount(GACHA_POINT, 2), 4);
    EXPECT_EQ(stat.GetStateResourceCount(CARD_INSTANT, 2), 0);
}

TEST_F(UserStatTest, FragmentsAreCountedByKindUntilTheLogout) {
    stat.SetFragment(UNIT_FRAGMENT, 8, 3);
    stat.SetFragment(UNIT_TICKET_FRAGMENT, 8, 5);
    stat.SetFragment(GOLD, 8, 1);
    EXPECT_EQ(stat.GetFragment(UNIT_FRAGMENT, 8), 3);
    EXPECT_EQ(stat.GetFragment(GOLD, 8), 0);
    stat.ClearFragment(UNIT_FRAGMENT);
    EXPECT_EQ(stat.GetFragment(UNIT_FRAGMENT, 8), 0);
    EXPECT_EQ(stat.GetFragment(UNIT_TICKET_FRAGMENT, 8), 5);

    stat.SetGold(9);
    stat.Init();
    EXPECT_EQ(stat.GetFragment(UNIT_TICKET_FRAGMENT, 8), 0);
    EXPECT_EQ(stat.Gold(), 0);
    EXPECT_EQ(stat.Userid, kUserId);
}

TEST_F(UserStatTest, EnergyGrowsByWholeIntervalsUpToItsCap) {
    const struct {
        int32_t energy;
        std::string since;
        int32_t grown;
        std::optional<int32_t> remaining;
    } cases[] = {
        {10, Ago(299), 10, 1}, {10, Ago(300), 11, 300}, {48, Ago(1000), 50, 200},        {70, Ago(1000), 70, 0},
        {10, Ago(-700), 10},   {10, "no date", 50},     {10, "1900-01-01 00:00:00", 50},
    };
    GameUI::TopShopButtonLock = true;  // It stops the timer's step, not that of a reply.
    for (const auto& [energy, since, grown, remaining] : cases) {
        SCOPED_TRACE(since);
        stat.Init();
        stat.SetStatByJSON(Goods({{"action_point", energy}, {"last_energy_update_time", since}}));
        EXPECT_EQ(stat.Energy(), grown);
        if (remaining) EXPECT_EQ(stat.EnergyPlusRemainTime, *remaining);
    }

    stat.EnergyPlusTime = 0;
    stat.SetStatByJSON(Goods({{"last_energy_update_time", Ago(900)}}));
    EXPECT_EQ(stat.Energy(), 0);
}

TEST_F(UserStatTest, TheTimerKeepsTheBegunIntervalAndShowsItsCountdown) {
    Game::GameState = Game::PLAY_STATE;
    auto& countdown = GameUI::uiCommonUI()->Get<SpriteText>("InfoUIGroup/IconGroup/Group/EnergyGroup/Time/Time_Text");
    stat.SetStatByJSON(
        Goods({{"last_energy_update_time", Ago(598)}, {"battle_point", 9}, {"last_bp_update_time", Ago(598)}}));
    stat.StartTimer();
    stat.UpdateStat();  // A new amount empties the countdown until the next tick.
    EXPECT_EQ(countdown.Text(), "0:02");

    GameUI::TopShopButtonLock = true;
    RunFor(2.5);
    EXPECT_EQ(stat.Energy(), 1);
    GameUI::TopShopButtonLock = false;
    RunFor(1);
    EXPECT_EQ(stat.Energy(), 2);
    EXPECT_EQ(stat.BP(), 10);
    EXPECT_EQ(countdown.Text(), "4:59");
}

TEST_F(UserStatTest, ATimerThatIsStartedAgainReplacesTheFirst) {
    stat.SetStatByJSON(Goods({{"last_energy_update_time", Ago(299)}}));
    stat.StartTimer();
    RunFor(0.5);
    stat.StartTimer();
    RunFor(0.75);
    EXPECT_EQ(stat.Energy(), 0);
    RunFor(0.5);
    EXPECT_EQ(stat.Energy(), 1);
}

TEST_F(UserStatTest, NothingGrowsBeforeTheServerHasTold) {
    RunFor(2);
    stat.UpdateStat();
    stat.SetStatByJSON(JSONObject::Object({{"gold", 1}}));  // One that leaves out zeros.
    for (const int32_t amount : {stat.Energy(), stat.BP(), stat.AutoPlayP(), stat.FarmingP()}) EXPECT_EQ(amount, 0);
}

TEST_F(UserStatTest, DailyPointsComeOncePerMidnight) {
    SetClock(20'000 * kDay + 60);
    const struct {
        int64_t since;
        int32_t autoPlay, farming;
    } cases[] = {{60, 1, 1}, {61, 31, 5}, {61 + kDay, 61, 5}, {30 * kDay, 100, 5}};
    for (const auto& [since, autoPlay, farming] : cases) {
        SCOPED_TRACE(since);
        stat.SetStatByJSON(Goods({{"auto_start", 1},
                                  {"farming_point", 1},
                                  {"last_auto_start_update_time", Ago(since)},
                                  {"last_fp_update_time", Ago(since)}}));
        stat.UpdateStat();
        EXPECT_EQ(stat.AutoPlayP(), autoPlay);
        EXPECT_EQ(stat.FarmingP(), farming);
    }

    // The night that ends the summer time is an hour longer, but has one midnight.
    NativeBridgeInterface::getInstance().setLocalServerTimeZone("US/Pacific");
    SetClock(DateTime(2026, 11, 1, 10).Stamp());
    stat.SetStatByJSON(Goods({{"auto_start", 1}, {"last_auto_start_update_time", Ago(2 * 3600 + 1800)}}));
    stat.UpdateStat();
    EXPECT_EQ(stat.AutoPlayP(), 1);
}

TEST_F(UserStatTest, ARunningEventGoesBeforeTheBoughtBooster) {
    const int64_t now = Now();
    const struct {
        int32_t bought;
        int64_t boughtEnd;
        int32_t eventTarget;
        int64_t eventStart, eventEnd;
        int32_t ratio;
        int64_t end;
    } cases[] = {
        {15, 50, 2, 1, 90, 15, 50},    // The event is still to come.
        {15, 0, 2, -90, -1, 0, 0},     // Both are over.
        {99, 50, 2, -90, -1, 20, 50},  // No bought booster is stronger than twofold.
        {15, 50, 2, 0, 0, 20, 0},     {15, 50, 1, -9, 90, 10, 90}, {20, 50, 2, -9, 90, 20, 50},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(&c - cases);
        stat.SetBoosterRatio(BOOSTER_GOLD, c.bought);
        stat.SetBoosterFinishTime(BOOSTER_GOLD, now + c.boughtEnd);
        EventDB::Instance().eventDic.Add(
            EventInstance::EventType::BOOSTER_GOLD,
            {.date_start = now + c.eventStart, .date_end = now + c.eventEnd, .target = c.eventTarget});
        EXPECT_EQ(stat.GetBoosterRatioFinal(BOOSTER_GOLD), c.ratio);
        EXPECT_EQ(stat.GetBoosterFinishTimeFinal(BOOSTER_GOLD), now + c.end);
        EXPECT_EQ(stat.GetBoosterRatioFinal(BOOSTER_EXPERIENCE), 0);
    }
}

TEST_F(UserStatTest, TheBoosterReplySkipsWhatIsNoBooster) {
    server.ReplyNext("QFReqBoosterState", JSONObject::Parse(R"({"booster_state": [null, {}, {"booster_type":402},
        {"booster_type":45, "booster_size":15, "booster_finish_time":"2037-01-01 00:00:00"},
        {"booster_type":46, "booster_size":15, "booster_finish_time":"soon"}]})"));
    ASSERT_TRUE(Send<QFReqBoosterState>()->isSucces);
    EXPECT_EQ(stat.GetBoosterRatio(BOOSTER_EFARMING), 15);
    EXPECT_EQ(stat.GetBoosterRatio(BOOSTER_JFARMING), 0);
    EXPECT_EQ(stat.GetBoosterFinishTime(BOOSTER_JFARMING), 0);
}

}  // namespace
}  // namespace gh
