/*
 * Checks what a single hero knows about itself: its level, name, equipment, chat form, and the
 * parties and arena rules that concern it. The hero is mostly built from a fresh table row, and
 * its state is then set directly or through its setters. Parties, guild and arena rules are read
 * from shared stores, so the tests write to those stores first and ask the hero afterwards.
 */
#include "app/Game.h"
#include "data/GeneralData.h"
#include "data/schema/GhRSC.h"
#include "data/schema/GrowthRows.h"
#include "engine/text/JSONObject.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/guild/GuildDataManager.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/parties/PartyDB.h"
#include "net/QFNetwork.h"
#include "support/GameTest.h"
#include "support/HeroBuilder.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

class QFUnitInstanceTest : public GameTest {
protected:
    using enum Equipment::EQUIPMENT_TYPE;
    using enum Jewel::JEWEL_SHAPE;
};

TEST_F(QFUnitInstanceTest, TheLevelFollowsTheExperienceUpToTheCap) {
    // Each entry is the experience at which a level begins, so 299 is still level 2 and 300 is
    // level 3.
    Game::RSC().unit_level->list[0].total_experience = {0, 100, 300, 600};
    const auto hero = Build::Hero();
    hero->max_lv = 4;
    const struct {
        int32_t gain, level, exp, least, most;
        float bar;
    } cases[] = {
        {0, 1, 0, 0, 99, 0}, {299, 2, 299, 100, 299, 1}, {300, 3, 300, 300, 599, 0}, {INT32_MAX, 4, 600, 600, 599, 1}};
    // Guessing comes first and must leave the hero unchanged, or the real gain would count twice.
    // At the cap the experience stops at 600 and the bar is full, although the plain ratio (600 -
    // 600) / (599 - 600) would be 0.
    for (const auto& c : cases) {
        hero->SetExp(0);
        EXPECT_EQ(hero->GuessLV_After_PlusEXP(c.gain), c.level);
        EXPECT_EQ(hero->AddExp(c.gain), c.level);
        EXPECT_EQ(std::tuple(hero->exp, hero->EXP_Min(), hero->EXP_Max(), hero->GetEXP_Rate()),
                  std::tuple(c.exp, c.least, c.most, c.bar));
    }
    // The hero already has 600 here, so adding this gain in 32 bits would overflow; the level must
    // still be the cap.
    EXPECT_EQ(hero->AddExp(INT32_MAX), 4);
}

TEST_F(QFUnitInstanceTest, WhatTheTablesLackRaisesOrGivesNothing) {
    const auto hero = Build::Hero();
    // Unknown stars and caps outside the table raise before the experience is written, so a failed
    // gain leaves it at 0.
    for (const auto& [stars, cap] : {std::pair{0, 30}, {99, 30}, {1, 9999}, {1, 0}}) {
        hero->quality_now = stars;
        hero->max_lv = cap;
        EXPECT_THROW(hero->AddExp(5), ArgumentError);
        EXPECT_EQ(hero->exp, 0);
    }
    hero->SetLV();
    EXPECT_EQ(hero->lv, 0);

    // With no row behind the id, lookups give 0 or null, and the picture falls back to the id
    // itself.
    hero->SetRSC_ID(424242);
    hero->SetEquipment(Build::Piece(WEAPON, {}, {Build::Gem(CIRCLE, 1, {}, /*legendGroup=*/424242)}), true);
    EXPECT_EQ(hero->BattleAwakenedSkillCount(), 0);
    EXPECT_EQ(hero->GetRealActiveSkill(0, true), nullptr);
    EXPECT_EQ(hero->ImgId(), 424242);
    EXPECT_EQ(hero->ability.fEnvAbility.ATK(), 0);
}

TEST_F(QFUnitInstanceTest, BlessingsAddBreakoutSlotsAndGildTheName) {
    const auto hero = Build::Hero({.quality = 3, .field_name = "Wren"});
    hero->SetBreakout_Cnt(8);
    EXPECT_EQ(hero->GetName(), "Wren");
    EXPECT_EQ(hero->UnitMazePoint(), 1);
    hero->SetBless_Cnt(2);
    hero->SetBless_Active_Cnt(1);
    // Each blessing adds a slot to five: 5 + 2 for those owned and 5 + 1 for those active. The
    // breakout count of 8 does not enter into it.
    EXPECT_EQ(hero->TotalBreakOutCount(), 7);
    EXPECT_EQ(hero->TotalBreakOutAcitveCount(), 6);
    EXPECT_EQ(hero->GetName(), "[#FFFA5AFF]Wren");
    EXPECT_EQ(hero->UnitMazePoint(), 2);
}

TEST_F(QFUnitInstanceTest, OnlyABlessedHeroOpensRuneSpaces) {
    QFUnitInstance hero;
    hero.SetRSC_ID(10001);
    // The list is there without a blessing; only the permission depends on one.
    EXPECT_THAT(hero.GetRuneSpaceOpenUnitRscId(), testing::ElementsAre(10009));
    EXPECT_FALSE(hero.IsRuneSpaceOpenUnit());
    hero.SetBless_Cnt(1);
    EXPECT_TRUE(hero.IsRuneSpaceOpenUnit());
}

TEST_F(QFUnitInstanceTest, AHeroTravelsThroughTheChat) {
    const std::string told =
        R"({"unit_id":7,"unit_rsc_id":10001,"unit_lv":31,"unit_powerup_lv":4,"unit_quality_now":6,)"
        R"("unit_isadvanced":true,"unit_breakout_cnt":3,"unit_max_lv":36,"unit_bless":2,"unit_bless_active":1,)"
        R"("costume_rsc_id":1,"unit_enhanced_skill1":20,"unit_enhanced_skill2":30})";
    QFUnitInstance sent, shown;
    const JSONObject json = JSONObject::Parse(told);
    sent.SetJSONForChatData(json);
    shown.SetChat(sent.GetChat());
    // Comparing the printed text also fixes the order of the fields.
    EXPECT_EQ(shown.GetJSONForChatData().Print(), told);

    auto least =
        JSONObject::Parse(R"({"unit_id":7,"unit_rsc_id":10001,"unit_lv":31,"unit_powerup_lv":4,"unit_quality_now":6})");
    // Fields that are left out keep what the instance had, so both chats still agree. The level is
    // not one of these: without it the call raises.
    shown.SetJSONForChatData(least);
    EXPECT_EQ(shown.GetChat(), sent.GetChat());
    least.RemoveField("unit_lv");
    EXPECT_THROW(shown.SetJSONForChatData(least), Error);
}

TEST_F(QFUnitInstanceTest, ItKnowsWhichGuardedPartiesHoldIt) {
    using enum PartySet::ServerParty::Type;
    const auto hero = Build::Hero();
    for (const auto type : {Arena_Defence2, GuildBattle_Attack3, GuildBattle_Dispatch_Atk}) {
        PartyDB::Instance().partySet.GetPartyByPartyType(type).partySlotList.at(4).unit_id = hero->id;
    }
    EXPECT_FALSE(hero->IsInArenaDefenceParty());
    EXPECT_TRUE(hero->IsInGuildBattleAttackParty()) << "the server has not told";
    // Until this flag is set, membership is not consulted and the party alone decides. From then
    // on a hero without a guild counts as in neither party. The loop takes false first because
    // nothing sets join_state back.
    GuildDataManager::myGuildInfo().guildInfoInit = true;
    for (const bool isInGuild : {false, true}) {  // Without one, its parties wait for the next.
        if (isInGuild) GuildDataManager::myGuildInfo().userInfo.join_state = GuildState::GUILD_JOIN_STATE::JUNIOR;
        EXPECT_EQ(hero->IsInGuildBattleAttackParty(), isInGuild);
        EXPECT_EQ(hero->IsInGuildBattleDefenceParty(), isInGuild);
    }
}

TEST_F(QFUnitInstanceTest, AnArenaRuleKeepsItOutOnlyWhileItsEventRuns) {
    using enum ArenaInfo::RuleEventType;
    const auto hero = Build::Hero({.event_rarity = 4});
    const int64_t now = QFNetwork::EstimatedCurrentServerTime();
    ArenaInfo& arena = GeneralData::GetGeneralData().arenaInfo;
    arena.currentBanUnitList = {hero->rsc_id};
    arena.currentQualityLimitList = {4};
    const struct {
        ArenaInfo::RuleEventType rule;
        int64_t secondsLeft;
        bool isBanned, isOverLimit;
    } cases[] = {{BanUnit, -1, false, false},
                 {GodUnitLimit, 9, false, false},
                 {BanUnit, 9, true, false},
                 {QualityLimit, 9, false, true}};
    // The hero is on both lists in every case, so only the kind of rule and its time decide. An
    // end one second in the past switches the ban off, and a running rule of another kind does
    // nothing.
    for (const auto& c : cases) {
        arena.current_event_type = c.rule;
        arena.current_rule_event_start_time = now - 100;
        arena.current_rule_event_end_time = now + c.secondsLeft;
        EXPECT_EQ(std::pair(hero->IsBanUnit(false), hero->IsQualityLimitUnit(false)),
                  std::pair(c.isBanned, c.isOverLimit));
    }
    EXPECT_EQ(ToastText(), "");
    // This relies on the last case, whose quality limit is still running. The argument asks for
    // the toast, which the silent calls above did not show.
    EXPECT_TRUE(hero->IsQualityLimitUnit(true));
    EXPECT_EQ(ToastText(), LocalizedText::Get("Common_ArenaEvent_BanUnit_Restriction_PARTY"));
}

TEST_F(QFUnitInstanceTest, TakingOffEmptiesTheSlotAndTheFirstStrongestJewelCounts) {
    const auto hero = Build::Hero();
    const auto first = Build::Gem(CIRCLE, 5);
    hero->SetEquipment(Build::Piece(WEAPON, {}, {first}), true);
    hero->SetEquipment(Build::Piece(ARMOR, {}, {Build::Gem(CIRCLE, 5)}), true);
    // Both jewels are equally strong, so the tie goes to the weapon's.
    EXPECT_EQ(hero->GetEquipedJewelByShape(CIRCLE), first);

    // Another piece of armor is enough to empty the slot: the type decides, not the piece. The
    // weapon is passed as the very field that the call empties. A piece of type 4 finds no slot.
    hero->SetEquipment(Build::Piece(ARMOR), false);
    hero->SetEquipment(hero->equiped_weapon, false);
    hero->SetEquipment(Build::Piece(Equipment::EQUIPMENT_TYPE{4}), true);
    EXPECT_FALSE(hero->IsEquipEquipment());
}

TEST_F(QFUnitInstanceTest, ARainbowSocketStandsInForAnyShapeOnce) {
    using Shapes = std::vector<Jewel::JEWEL_SHAPE>;
    const struct {
        Shapes sockets, wanted;
        bool suits;
    } cases[] = {
        {{CIRCLE, RAINBOW}, {RAINBOW, CIRCLE}, true},
        {{RAINBOW, CIRCLE}, {CIRCLE, HEART}, true},
        {{RAINBOW, SQUARE}, {CIRCLE, CIRCLE}, false},
    };
    // Exact shapes must be matched before the rainbow socket is spent. In the second case, giving
    // it to the circle would leave a circle socket for the heart. In the third it serves one
    // circle, and the square cannot serve the other.
    for (const auto& c : cases) {
        AwakenedSkill& skill = Build::AwakenedRow({.condition_equip = 1});
        // The row is held by reference, so the conditions reach the table that the hero reads.
        for (const auto shape : c.wanted) skill.awakeningJewelCondition.push_back({shape});
        const auto piece = Build::Piece(WEAPON);
        for (const auto shape : c.sockets) piece->jewel_socket.push_back({shape});
        EXPECT_EQ(
            Build::Hero({.awakened_skill_id_list = {skill.awakened_skill_rsc_id}})->IsbPossibleEquipment(piece.get()),
            c.suits);
    }
}

}  // namespace
}  // namespace gh
