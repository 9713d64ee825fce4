#include <cstdlib>

#include "battle/result/RewardReports.h"
#include "battle/result/TreasureBoxes.h"
#include "battle/setup/BattleInfo.h"
#include "data/GeneralData.h"
#include "engine/display/Painter.h"
#include "engine/input/Finger.h"
#include "features/arena/RankData.h"
#include "features/social/User.h"
#include "features/worldboss/BossRaidInfo.h"
#include "features/worldboss/BossRaidItem.h"
#include "features/worldraid/WorldRaidManager.h"
#include "net/QFServerManager.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "support/AsWritten.h"
#include "support/DeedWatch.h"
#include "support/ResultTest.h"

namespace gh {

namespace {

using enum DUNGEON_CATEGORY;

class ResultScenesTest : public ResultTest {
public:
    using ResultTest::Drop;
    using ResultTest::Give;
    using ResultTest::GiveJewel;
    using ResultTest::GivePiece;
    using ResultTest::Phase;
    using ResultTest::Result;
};
using Scene = ResultScenesTest;

// --- Every mode, from its first picture to the way out. RESULT_PICTURES=FOLDER keeps the pictures.

struct Mode {
    std::string name;
    DUNGEON_CATEGORY category;
    void (*fill)();
    std::optional<Scene::Phase> awaitsTouch;
    Scene::Phase end;
    std::vector<std::string> reads;
    std::string exit;  // Without one, a touch anywhere.
};

void FillStory() {
    Scene::Result().star = 2;
    Scene::Result().reward.exp = 30;
    Scene::GivePiece(1302);
    Scene::GiveJewel(1);
    Scene::Give(Scene::Drop::GOLD_BOX, 1200);
}

void FillArena() {
    using enum RankerInfo::ArenaResultState;
    RankData& arena = RankData::Instance();
    std::vector<std::pair<RankerInfo::ArenaResultState, std::string>> matches{
        {NotPlayed, ""}, {Won, "12:30"}, {Lost, "12:10"}};
    while (matches.size() < 10) matches.emplace_back(Draw, "12:4" + std::to_string(matches.size()));
    for (const auto& [state, date] : matches) {
        RankerInfo& match = arena.ArenaVersusList.emplace_back(std::make_shared<User>())->rankerInfo;
        match.state = state;
        match.date_start = date;
    }
    Scene::Result().reward.pvp_score = 12;
    Scene::Result().reward.pvp_total = 912;
    Scene::Result().reward.honor_point = 5;
}

void FillWorldBoss() {
    *BattleInfo::CurrentBossRaidItem = {.BestHighScore = 51000, .CurrentScore = 48200, .WaveResult = 4};
    BossRaidInfo::Instance().MyInfo.rankerInfo.rank = 37;
    Battle::Instance()->isRankUp = Battle::Instance()->isHighScoreRenew = true;
    GeneralData::GetGeneralData().worldbossInfo.RemainBossTryCount = 2;
    GeneralData::GetGeneralData().world_boss_max_try_count = 3;
    Scene::Give(Scene::Drop::GOLD_BOX, 5000);
}

void FillWorldRaid() {
    WorldRaidManager& raid = Game::worldRaidManager();
    raid.worldRaidGroupInfo = {.group_rank = 9, .group_score = 720, .group_before_rank = 7, .group_before_score = 600};
    raid.worldRaidUserInfo = {.cleard_wave = 2, .battle_score = 120, .best_score = 310, .before_best_score = 310};
    Scene::Give(Scene::Drop::CRYSTAL_BOX, 20);
    Scene::Give(Scene::Drop::GOLD_BOX, 5000);
}

void FillEquipment() {
    UserStat::MyStat().SetMythorogyEfarmingP(UserStat::MythologyEfarmingPLimit());
    Scene::GivePiece(1403);
    Scene::GivePiece(2605, true);
}

// Some words are not spelled out there, but come from the text tables.
template <void (*fill)()>
void InChina() {
    QFServerManager::SetServer(QFServerManager::GetChinaServer());
    UserDataManager::CommonData().currentLanguage.Set("CHI");
    UserStat::MyStat().SetLevel(UserStat::LevelLimit());
    fill();
}

std::vector<Mode> Modes() {
    using enum Scene::Phase;
    using Drop = Scene::Drop;
    using Kind = DUNGEON_CATEGORY;
    const auto farming = [](std::string name, Kind category, void (*fill)(), std::vector<std::string> reads) {
        return Mode{name, category, fill, EQUIPJEWEL_LOOP, EQUIPJEWEL_END, reads, "01Button/Button_Exit"};
    };
    return {
        {"Story",
         NORMAL,
         FillStory,
         {},
         END,
         {"Stage Clear", "50.0%", "17/21", "⭐  ⭐\n", "Next battle"},
         "Button_OK"},
        {"LostStory",
         NORMAL,
         [] { Scene::Result().winner = 2; },
         {},
         END,
         {"Stage Failed", "Nothing was found this time."},
         "Button_OK"},
        {"Arena", PVP, FillArena, {}, PVP_END, {"WIN", "912", "+12", "Fought: 9 Won: 1"}},
        {"StoryInChina", NORMAL, InChina<FillStory>, {}, END, {"Rewards", "Max", "Lv.2"}, "Button_OK"},
        {"ArenaInChina", PVP, InChina<FillArena>, {}, PVP_END, {"Won", "Result"}},
        farming("Equipment", Kind::EQUIPMENT, FillEquipment, {"Play again", "You cannot carry more"}),
        farming("Jewel", Kind::JEWEL, [] { Scene::GiveJewel(3); }, {"6/"}),
        farming("Mythology", GOD_EQUIPMENT, [] { Scene::GivePiece(1605); }, {"3/"}),
        farming("Event", EVENT, [] { Scene::Give(Drop::GOLD_BOX, 900); }, {"900"}),
        farming("Advance", ADVANCE, [] { Scene::Give(Drop::UNIT_ADVANCES_SOUL, 7, 1); }, {"x4", "7"}),
        farming("Pet", PET, [] { Scene::Give(Drop::PET_TICKET, 1, 1), Scene::Give(Drop::PET_POINT, 40); },
                {"6/", "40"}),
        farming("Rune", Kind::RUNE, [] { Scene::Give(Drop::POWERUP_STONE, 15); }, {"6/", "15"}),
        {"SkyCastle",
         SKY_CASTLE,
         [] { Scene::Give(Drop::GOLD_BOX, 900); },
         {},
         NONE,
         {"Sky Castle", "900"},
         "OneButton/Button"},
        {"WorldBoss",
         WORLD_BOSS,
         FillWorldBoss,
         WORLD_BOSS_LOOP,
         WORLD_BOSS_END,
         {"37", "48,200", "WEEK'S BEST", "2/3"},
         "01Button/Button_Exit"},
        {"WorldBossWithoutBox",
         WORLD_BOSS,
         [] {},
         {},
         WORLD_BOSS_END,
         {"Fight again", "Nothing was found"},
         "01Button/Button_Exit"},
        {"WorldRaid",
         WORLD_RAID,
         FillWorldRaid,
         WORLD_RAID_LOOP,
         WORLD_RAID_END,
         {"Group rank", "720", "120", "310"},
         "01Button/Button_Exit"},
    };
}

class EveryResultTest : public ResultScenesTest, public testing::WithParamInterface<Mode> {
protected:
    static void KeepPicture(std::string_view moment) {
        if (const char* folder = std::getenv("RESULT_PICTURES"))
            SavePicture(Format("{0}/{1}{2}.png", folder, GetParam().name, moment));
    }
    static void TouchAnywhere() { Finger::TapAt({20, 20}); }
};

TEST_P(EveryResultTest, ShowsWhatWasWonAndLetsThePlayerLeave) {
    const Mode& mode = GetParam();
    BattleInfo::CurrentBossRaidItem = std::make_shared<BossRaidItem>();
    BattleInfo::Instance().CurrentRuneFloor = 2;
    Win(mode.category, {{.place = 0}, {.place = 2}, {.place = 4}, {.place = 6}, {.place = 8}});
    mode.fill();
    Show();

    if (mode.awaitsTouch) {
        RunToPhase(*mode.awaitsTouch);
        RunFor(2);
        KeepPicture("Shut");
        EXPECT_FALSE(CanTap(mode.exit));
        TouchAnywhere();
    }
    RunToPhase(mode.end);
    RunFor(1);
    KeepPicture("");
    for (const std::string& text : mode.reads) EXPECT_THAT(ScreenText(), testing::HasSubstr(text));

    const Ref<Battle> battle = TheBattle();
    mode.exit.empty() ? TouchAnywhere() : Tap(mode.exit);
    Step();
    EXPECT_TRUE(!battle || battle->state == BATTLE_STATE::FINISH);
}

INSTANTIATE_TEST_SUITE_P(, EveryResultTest, testing::ValuesIn(Modes()), [](auto& info) { return info.param.name; });

TEST_F(ResultScenesTest, TheMissionsOfARaidArePaidBeforeItsResult) {
    Win(WORLD_RAID);
    FillWorldRaid();
    Game::worldRaidManager().worldRaidMissionDB.MissionReward = {{QFGoodsType::Type::CRYSTAL, 50}};
    Show();
    EXPECT_THAT(ScreenText(), testing::HasSubstr("Crystal x50"));
    EXPECT_THAT(ScreenText(), testing::Not(testing::HasSubstr("Group rank")));
    Tap("OK");
    RunToPhase(Phase::WORLD_RAID_LOOP);
    EXPECT_THAT(ScreenText(), testing::HasSubstr("Group rank"));
}

TEST_F(ResultScenesTest, TheArenaMarksItsMatchesInTheirOrderAndBooksTheHonor) {
    Win(PVP);
    FillArena();
    Show();
    EXPECT_TRUE(Result().panel.Get("04Record/1/LOSE").ActiveSelf());
    EXPECT_TRUE(Result().panel.Get("04Record/2/WIN").ActiveSelf());
    EXPECT_TRUE(Result().panel.Get("04Record/9/DRAW").ActiveSelf());
    EXPECT_FALSE(Result().panel.Get("04Record/10/WIN").ActiveSelf());
    EXPECT_EQ(UserStat::MyStat().HonorPoint(), 5);
    RunFor(1.5);
    EXPECT_THAT(ScreenText(), testing::HasSubstr("912  +12"));
}

TEST_F(ResultScenesTest, WhatIsFoundCountsForWhatItsFileSays) {
    DeedWatch deeds;
    std::string counted;
    for (const DUNGEON_CATEGORY kind : {NORMAL, EQUIPMENT, PET, WORLD_BOSS}) {
        Win(kind);
        GivePiece(1101), GivePiece(1504), GivePiece(1605);
        GiveJewel(1), GiveJewel(2);
        Give(Drop::GOLD_BOX, 900), Give(Drop::GOLD_BOX, 100);
        Give(Drop::PET_TICKET, 1, 1), Give(Drop::PET_POINT, 40);
        if (kind == WORLD_BOSS)
            RewardReports::ReportWorldBossBox(Result().reward.RewardItems());
        else if (kind != NORMAL)
            RewardReports::ReportFarmingBox(Result().reward.RewardItems());
        counted += Format("{0}{1}\n", kind, deeds.TakeText());
    }
    ExpectAsWritten(counted);
}

TEST_F(ResultScenesTest, TheBoxShowsHowGoodTheFindIs) {
    using namespace TreasureBoxes;
    using Event = BattleInfo::EventDungeonType;
    using Reward = const BattleResultReward&;
    const auto gold = [](Reward r) { return ForEvent(r, Event::Gold); };
    const auto stones = [](Reward r) { return ForEvent(r, Event::PowerupStone); };
    const auto blessed = [](Reward r) { return ForEvent(r, Event::BlessedUnit); };
    const struct {
        void (*fill)();
        Boxes (*choose)(Reward);
        Boxes boxes;
    } kCases[] = {
        {[] {}, ForEquipment, {1}},
        {[] { GivePiece(1302), GivePiece(1605); }, ForEquipment, {2}},
        {[] { GivePiece(1605); }, ForEquipment, {13}},
        {[] { GivePiece(1605, true), GivePiece(1504); }, ForEquipment, {8, 15}},
        {[] { GiveJewel(2), GiveJewel(6); }, ForJewels, {4}},
        {[] { GiveJewel(7); }, ForJewels, {}},
        {[] { GiveJewel(3, true); }, ForJewels, {5, 11}},
        {[] { Give(Drop::UNIT_ADVANCES_SOUL, 1, 1); }, ForSouls, {4}},
        {[] { Give(Drop::UNIT_ADVANCES_SOUL, 1, 2); }, ForSouls, {2}},
        {[] { Give(Drop::GOLD_BOX, 11999); }, gold, {2}},
        {[] { Give(Drop::GOLD_BOX, 12000); }, gold, {3}},
        {[] { Give(Drop::GOLD_BOX, 20000); }, gold, {4}},
        {[] { Give(Drop::POWERUP_STONE, 20); }, stones, {2}},
        {[] { Give(Drop::POWERUP_STONE, 35); }, stones, {3}},
        {[] { Give(Drop::POWERUP_STONE, 35), Give(Drop::BLESSED_POWERUP_STONE, 1); }, stones, {4}},
        {[] { Give(Drop::UNIT_TICKET_FRAGMENT, 1, 70310); }, blessed, {3}},
        {[] { Give(Drop::UNIT_TICKET_FRAGMENT, 1, 70320); }, blessed, {4}},
        {[] { Give(Drop::PET_TICKET, 1); }, [](Reward r) { return ForPets(r, 1); }, {4}},
        {[] {}, [](Reward r) { return ForPets(r, 4); }, {}},
        {[] {}, [](Reward r) { return ForWorldBoss(r, 3); }, {2}},
        {[] {}, [](Reward r) { return ForWorldBoss(r, 4); }, {3}},
        {[] { GivePiece(1101); }, [](Reward r) { return ForWorldBoss(r, 1); }, {4}},
        {[] { GivePiece(1101); }, [](Reward r) { return ForWorldRaid(r, 2); }, {2}},
        {[] { GivePiece(1101), GivePiece(1101); }, [](Reward r) { return ForWorldRaid(r, 0); }, {2}},
    };
    Win(EQUIPMENT);
    for (const auto& each : kCases) {
        Result().reward.InitRewardItems();
        each.fill();
        EXPECT_EQ(each.choose(Result().reward), each.boxes) << "case " << &each - kCases;
    }
}

}  // namespace

}  // namespace gh
