#include "app/Game.h"
#include "data/schema/GhRSC.h"
#include "data/schema/RuneRows.h"
#include "data/schema/SkillRows.h"
#include "features/runes/requests/QFReqRunePowerup.h"
#include "features/runes/requests/QFReqUnitRuneSpaceOpen.h"
#include "features/runes/requests/RuneMountRequests.h"
#include "standin/player/Draws.h"
#include "support/GearTest.h"

namespace gh {
namespace {

class RuneTest : public GearTest {
protected:
    using Ids = std::vector<int64_t>;
    using enum QFRuneSpace::RUNE_SPACE_INFO;
    using enum QFRuneSpace::RUNE_SPACE_OPEN_STATE;

    static int32_t IdOfSkill(const AwakenedSkill* skill) { return skill ? skill->awakened_skill_rsc_id : 0; }
};

TEST_F(RuneTest, ItsOptionsStandForSkills) {
    const struct {
        int32_t row, quality, level;
        int32_t potential, blessing, curse, sale;
    } cases[] = {
        {103, 1, 1, 131, 101, 121, 1000}, {103, 4, 4, 134, 104, 124, 10000}, {101, 2, 0, 0, 0, 0, 1000},
        {103, 5, 9, 0, 0, 0, 0},          {999, 1, 2, 0, 102, 122, 1500},
    };
    for (const auto& c : cases) {
        QFRuneInstance rune;
        rune.SetChat({1, c.row, c.quality, c.level, 1, c.level, 70001, c.level});
        EXPECT_EQ(IdOfSkill(rune.Potential()), c.potential);
        EXPECT_EQ(IdOfSkill(rune.Blessing()), c.blessing);
        EXPECT_EQ(IdOfSkill(rune.Curse()), c.curse);
        EXPECT_EQ(rune.sellPrice(), c.sale);
    }

    const auto elder = RuneOf(3003);
    EXPECT_EQ(elder->GetName(), "Lv.2 Elder Rune");
    EXPECT_EQ(elder->GetQualityName(), "Divine");
    EXPECT_EQ(elder->PotentialLv(), 3);
    EXPECT_TRUE(elder->GetHaveOptionDetail(2, 9));
    elder->SetBlessing(0);
    EXPECT_FALSE(elder->GetHaveOptionDetail(2, 9));
    EXPECT_TRUE(elder->GetHaveOptionDetail(1, 2, 9));
}

// The filter offers them all.
TEST_F(RuneTest, EachBlessingIsFound) {
    std::set<int32_t> found;
    server.WithPlayer([&](StandIn::Player& player) {
        for (int i = 0; i < 100; ++i) found.insert(player.runes.At(StandIn::DrawRune(player, 1, 4)).blessing.type);
    });
    EXPECT_EQ(found, (std::set{1, 2, 3, 4, 5, 60101}));
}

TEST_F(RuneTest, SpacesOpenByKindOfHeroAndSacrifice) {
    EXPECT_EQ(HeroOf(102)->RuneSpaces().GetRuneSpaceOpenState(DEFAULT), OPEN);
    EXPECT_EQ(HeroOf(102)->RuneSpaces().GetRuneSpaceOpenState(UNIT_OPEN), NONE);
    EXPECT_EQ(HeroOf(110)->RuneSpaces().GetRuneSpaceOpenState(DEFAULT), NONE);

    UnitRuneSpace& myth = HeroOf(107)->RuneSpaces();
    myth.SetJsonToData(JSONObject::Parse(R"({"rune_space2_condition": [2]})"));
    EXPECT_EQ(myth.GetRuneSpaceByInfo(UNIT_OPEN)->RemainMaterialUnitRscIds(), (std::vector{10003, 10008}));
    myth.EquipRuneId(UNIT_OPEN, 3003);
    EXPECT_FALSE(myth.IsEquipRune() || RuneOf(3003)->isMounted) << "The space is closed";

    EXPECT_EQ(HeroOf(109)->RuneSpaces().GetRuneSpaceOpenState(UNIT_OPEN), LOCK);
    Ask<QFReqUnitRuneSpaceOpen>(109, Ids{133, 137});
    EXPECT_EQ(HeroOf(109)->RuneSpaces().GetRuneSpaceOpenState(UNIT_OPEN), OPEN);
    EXPECT_FALSE(HeroOf(133) || HeroOf(137));
    Ask<QFReqUnitRuneSpaceOpen>(107, Ids{139});
    EXPECT_FALSE(PieceOf(1030)) << "It was on 139";
    ExpectSameAfterLogin();
}

TEST_F(RuneTest, EverySecondSpaceCanBeOpened) {
    for (const auto& [id, unit] : Game::RSC().unit->dic) {
        if (QFRuneSpace::UnitRuneCount(unit) > 1) EXPECT_TRUE(Game::RSC().unit_rune_space_open->dic.Find(id)) << id;
    }
}

TEST_F(RuneTest, FillsTheOpenSpacesThenReplacesAndComesOffForGold) {
    ChangePlayer([](StandIn::Player& player) {
        player.heroes.At(109).rune2_open = true;
        player.artifacts[28] = 5;
    });
    EXPECT_EQ(Ask<QFReqRuneMount>(109, 3005), Notices{"on 3005"});
    Ask<QFReqRuneMount>(109, 3003);
    Ask<QFReqRuneMount>(109, 3004);
    EXPECT_EQ(HeroOf(109)->RuneSpaces().GetEquipRundIds(), (Ids{3004, 3003}));
    EXPECT_EQ(RuneOf(3005), nullptr);

    EXPECT_EQ(RuneOf(3003)->unMountPrice(), 19000);
    EXPECT_EQ(GoldSpentOn([] { EXPECT_EQ(Ask<QFReqRuneUnmount>(109, 2), Notices{"off 3003"}); }), 19000);

    for (const auto reply : {R"({"unit_id": 109, "rune_space": 1, "rune_id": 3001})",
                             R"({"unit_id": 101, "rune_space": 2, "rune_id": 3001})",
                             R"({"unit_id": 9, "rune_space": 1, "rune_id": 3001})"}) {
        Script("QFReqRuneUnmount", reply);
        EXPECT_EQ(Ask<QFReqRuneUnmount>(109, 1), Notices{}) << reply;
    }
    Script("QFReqRuneMount", R"({"unit_id": 9, "rune_space": 1, "rune_id": 3003})");
    Ask<QFReqRuneMount>(9, 3003);
    ExpectSameAfterLogin();
}

TEST_F(RuneTest, ItsWearersStatsFollowItAtOnce) {
    const MiddleAbility& stats = HeroOf(102)->ability.midEnvAbility;
    const int32_t bare = stats.ATK();
    Ask<QFReqRuneMount>(102, 3005);
    EXPECT_GT(stats.ATK(), bare);
    Ask<QFReqRuneUnmount>(102, 1);
    EXPECT_EQ(stats.ATK(), bare);

    const int32_t before = HeroOf(101)->ability.midEnvAbility.ATK();
    Script("QFReqRunePowerup", R"({"original_rune_id": 3001, "powerup_rune": {
        "rune_id": 3001, "rune_rsc_id": 101, "user_id": 1001, "rune_quality": 1, "rune_powerup_level": 2,
        "rune_experience": 300, "rune_mount_state": 1, "rune_missing_lock": 0,
        "blessing1": {"type": 1, "capacity": 2}, "curse1": {"type": 0, "capacity": 0}}})");
    Ask<QFReqRunePowerup>(3001, Ids{3005}, 0);
    EXPECT_GT(HeroOf(101)->ability.midEnvAbility.ATK(), before);
}

TEST_F(RuneTest, APowerUpChangesTheRuneInPlace) {
    const auto rune = RuneOf(3001);
    EXPECT_EQ(Ask<QFReqRunePowerup>(3001, Ids{3005, 3012}, 0), (Notices{"changed 3001", "list"}));
    EXPECT_EQ(rune->powerup_lv, 3);
    EXPECT_EQ(RuneOf(3005), nullptr);

    Script("QFReqRunePowerup", R"({"material_rune_id_list": [3003]})");
    EXPECT_EQ(Ask<QFReqRunePowerup>(3001, Ids{3003}, 0), Notices{});
    EXPECT_EQ(RuneOf(3003), nullptr);
}

TEST_F(RuneTest, WhatCannotBeGivenUpIsRefused) {
    using Code = ServerReturnCodes;
    const struct {
        int64_t hero;
        Ids materials;
        int32_t code;
    } cases[] = {{109, {106}, Code::FAILURE_UNIT_RUNE_SPACE_MATERIAL_NOT_BLESS},
                 {109, {123}, Code::FAILURE_UNIT_RUNE_SPACE_MATERIAL_UNMATCHED},
                 {109, {133, 124}, Code::FAILURE_UNIT_RUNE_SPACE_MATERIAL_ALREADY_USED},
                 {108, {131}, Code::FAILURE_UNIT_RUNE_SPACE_ALREADY_OPEN},
                 {102, {131}, Code::FAILURE_UNIT_RUNE_SPACE_NOT_EXIST}};
    for (const auto& c : cases) {
        EXPECT_EQ(Send<QFReqUnitRuneSpaceOpen>(c.hero, c.materials)->retCode, c.code);
        Restart();
    }
    for (const int64_t id : {3004, 3002, 3001}) {  // Locked, worn, and the rune itself.
        EXPECT_FALSE(Send<QFReqRunePowerup>(3001, Ids{id}, 0)->isSucces) << id;
        Restart();
    }
}

}  // namespace
}  // namespace gh
