/*
 * Sends the cheat requests to the test's server and checks what becomes of them. Some replies
 * change the client at once, and those results are read straight away. Others tell the client
 * nothing, so their effect is looked for after a restart. The boss requests need a running battle
 * and a chosen boss first. The last two tests send nothing: one looks through the folder of sample
 * replies, the other at packets built from arguments without meaning.
 */
#include "cheat/requests/CheatRequests.h"

#include "battle/hero/QFUnitInstance.h"
#include "battle/setup/BattleInfo.h"
#include "data/schema/GhRSC.h"
#include "data/schema/PetRows.h"
#include "data/schema/RaidRows.h"
#include "engine/base/Folders.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/heroes/UnitManager.h"
#include "features/jewels/JewelManager.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/pets/QFPetInstance.h"
#include "features/pets/QFPetManager.h"
#include "features/stages/DungeonDB.h"
#include "features/worldboss/BossRaidInfo.h"
#include "features/worldboss/requests/BossStateRequests.h"
#include "player/QFGoodsTypeInstance.h"
#include "player/UserStat.h"
#include "support/StageTest.h"

namespace gh {
namespace {

using enum QFGoodsType::Type;

class CheatRequestsTest : public StageTest {
protected:
    CheatRequestsTest() : StageTest("seasoned") {}

    template <class T, class... Arguments>
    static void Cheat(const Arguments&... arguments) {
        // The types of the arguments are deduced from the call, which is why callers write
        // int64_t{1005} or cast an enum value. On a refusal the message names the request and its
        // return code.
        const auto request = Send<T>(arguments...);
        EXPECT_TRUE(request->isSucces) << RequestName<T>() << " is refused with " << request->retCode;
    }
};

TEST_F(CheatRequestsTest, TheClientKnowsWhatTheRepliesTell) {
    // One request serves for two things: with 0 as the first argument it sets the level to 51, and
    // with a kind of goods it sets the amount, here 123 gold.
    Cheat<QFReqCheatSetUser>(0, 51, 0);
    Cheat<QFReqCheatSetUser>(static_cast<int32_t>(GOLD), 123, 0);
    EXPECT_EQ(UserStat::MyStat().Level(), 51);
    EXPECT_EQ(UserStat::MyStat().Gold(), 123);
    Cheat<QFReqCheatSendMessage>(static_cast<int32_t>(UNIT_TICKET), 1, 30);
    EXPECT_EQ(ToastText(), "Success Ticket, Send Message Box");

    Cheat<QFReqCheatEquipmentPowerup>(int64_t{1005}, 0);
    EXPECT_EQ(EquipmentManager::GetEquipment(1005, kUserId)->powerup_lv, 1);
    // Jewel 2019 is given as material for raising 2018.
    Cheat<QFReqCheatJewelPowerup>(int64_t{2018}, std::vector<int64_t>{2019});
    EXPECT_EQ(JewelManager::GetJewel(2018, kAnyOwner)->powerup_lv, 2);
    Cheat<QFReqCheatRunePowerup>(int64_t{3001}, std::vector<int64_t>{});
    Cheat<QFReqCheatUnitRuneSpaceOpen>(int64_t{107});

    // These replies are checked only for success. The comparison after a new login at the end
    // covers what they left behind.
    Cheat<QFReqCheatEventBeLegendPoint>(5);
    Cheat<QFReqCheatSetGuildLevel>(501, 7);
    Cheat<QFReqCheatSetAchievementCount>(std::vector<std::pair<int32_t, int32_t>>{{1, 1}, {-5, 1}});
    Cheat<QFReqCheatEventCollectHeroRegular>(901, std::vector<QFGoodsTypeInstance>{{UNIT, 1, 10011}});
    ExpectSameAfterLogin();
}

TEST_F(CheatRequestsTest, PetsAreMadeChangedAndDeleted) {
    // Looks the pet up afresh at each call, so it can tell before and after a request.
    const auto owned = [](int32_t kind) { return Game::petManager().MyPetDB.GetQFPetInstanceByRscID(kind); };
    int32_t kind = 0;
    // Finds a kind of pet with purpose 1 that the player does not own yet. The loop does not stop
    // at the first match, so the last one is used, and 0 means that there was none.
    for (const auto& [id, row] : Game::RSC().pet_info->dic) {
        if (row.purpose == 1 && !owned(id)) kind = id;
    }
    ASSERT_NE(kind, 0);
    Cheat<QFReqCheatPetCreate>(*QFPetInstance::OfKind(kind, 2));
    const auto made = owned(kind);
    ASSERT_TRUE(made);
    EXPECT_EQ(made->LV(), 2);

    // The level is changed on the client's own pet first, and the update then sends that pet as it
    // is.
    made->SetLV(3);
    Cheat<QFReqCheatPetUpdate>(*made);
    Cheat<QFReqCheatPetDelete>(*made);
    EXPECT_FALSE(owned(kind));
    ExpectSameAfterLogin();
}

TEST_F(CheatRequestsTest, WhatTheyTellNothingOfIsThereAtTheNextLogin) {
    constexpr int kHell = 3;
    const DungeonSet& dungeons = DungeonDB::Instance().dungeonSet;
    const int32_t stage = dungeons.GetLastNotClearedStage(DUNGEON_CATEGORY::NORMAL, kHell)->stage_id;
    // Asks for the dungeon set anew each time, because it is also used after the restart. The
    // reference above is used only before it.
    const auto starsOf = [](int32_t id) { return DungeonDB::Instance().dungeonSet.GetDungeonStage(id)->ClearStar; };
    EXPECT_EQ(starsOf(stage), 0);
    Cheat<QFReqCheatStageClearNormalStage>(stage);
    for (const DUNGEON_CATEGORY category : {DUNGEON_CATEGORY::EQUIPMENT, DUNGEON_CATEGORY::JEWEL}) {
        // The last stage of the first dungeon in the category. The tower below uses index 5, its
        // sixth floor.
        const int32_t floor = dungeons.DungeonsOf(category).front()->list.back().stage_id;
        category == DUNGEON_CATEGORY::JEWEL ? Cheat<QFReqCheatStageClearJewel>(floor)
                                            : Cheat<QFReqCheatStageClearEquipment>(floor);
    }
    const int32_t towerFloor = dungeons.DungeonsOf(DUNGEON_CATEGORY::TOWER_OF_TREASURE).front()->list[5].stage_id;
    Cheat<QFReqCheatStageClearTower>(towerFloor);
    Cheat<QFReqCheatBattleCount>();
    Cheat<QFReqCheatAddPVPLog>(905);

    // This hero exists only as a pattern for the request and is not among the player's heroes, so
    // the count taken below does not include him.
    const auto hero = UnitManager::FromCatalogue(Game::RSC().unit->dic.At(10002), 12);
    hero->powerup_lv = 4;
    const auto heroes = UnitManager::UnitCount(kUserId);
    Cheat<QFReqCheatUnitCreate>(hero.get());

    Restart();
    EXPECT_EQ(starsOf(stage), 3);
    EXPECT_EQ(UnitManager::UnitCount(kUserId), heroes + 1);
    bool isMade = false;
    // The hero made by the server is another object than the pattern, so he is recognised by his
    // kind, level 12 and power-up 4.
    for (const auto& [id, owned] : *UnitManager::GetUnitDic(kUserId))
        isMade |= owned->rsc_id == hero->rsc_id && owned->lv == 12 && owned->powerup_lv == 4;
    EXPECT_TRUE(isMade);
}

TEST_F(CheatRequestsTest, AWorldBossFallsOnAnyDay) {
    // The list must be loaded first, since the raid item below is taken from it.
    Send<QFReqBossMatchBossList>();
    const auto boss = BossRaidInfo::Instance().GetRaidItem(3);
    const int32_t stage = Game::RSC().boss_raid->GetStageID(3);
    ASSERT_TRUE(boss);
    // Gives the test a running battle, which the finishing request needs: the wave and the score
    // record are checked on it further down.
    StartStage(101);
    BattleInfo::CurrentBossRaidItem = boss;
    Cheat<QFReqCheatBattleStartBoss>(stage);
    // Set before finishing, because the finish turns this score into the boss's high score and
    // marks the record as renewed.
    UserStat::MyStat().BossScore = 90'000'000;
    Cheat<QFReqCheatBattleFinishBoss>(stage, BATTLE_RESULT_STATE::WIN);
    EXPECT_EQ(boss->HighScore, 90'000'000);
    EXPECT_TRUE(TheBattle().isHighScoreRenew);
    EXPECT_EQ(LastSent("QFReqCheatBattleFinishBoss")["last_wave"].Int32(), 2);

    Cheat<QFReqCheatBattleStartBoss>(101);
    // Sent directly, as Cheat would count the refusal as a failure. Starting stage 101 this way is
    // accepted, and only the finish is turned down.
    EXPECT_FALSE(Send<QFReqCheatBattleFinishBoss>(101, BATTLE_RESULT_STATE::WIN)->isSucces) << "that is no boss";
}

// The server of a player's program has no rules for them, and refuses what it has no sample of either.
TEST_F(CheatRequestsTest, NoneHasASampleReply) {
    // The check goes by the start of the file name, so adding a sample reply for any of the cheat
    // requests makes this test fail.
    for (const auto& file : std::filesystem::directory_iterator(Folders::Get().content / "replies"))
        EXPECT_FALSE(file.path().filename().string().starts_with("QFReqCheat")) << file.path();
}

TEST_F(CheatRequestsTest, AnArgumentThatMeansNothingIsNotSent) {
    JSONObject score = JSONObject::Object(), hero = JSONObject::Object();
    // MakePacket writes into the object it is given. For such values it must leave the object
    // empty, and a null hero must be accepted without being read.
    QFReqCheatSetScore::MakePacket(score, 5, 100, 1);
    QFReqCheatUnitCreate::MakePacket(hero, nullptr);
    // Counts cannot be negative, so a sum of 0 means that both are empty.
    EXPECT_EQ(score.Count() + hero.Count(), 0);
}

}  // namespace
}  // namespace gh
