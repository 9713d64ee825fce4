#include <numeric>
#include <set>

#include "../random/Lore.h"
#include "SkillTest.h"
#include "battle/skills/PatternHandlers.h"
#include "battle/skills/SkillCoolTime.h"
#include "battle/targeting/SkillAI.h"
#include "data/RowTexts.h"
#include "engine/base/Random.h"
#include "engine/text/Format.h"
#include "support/AsWritten.h"

namespace gh {
namespace {

struct PatternFamily {
    const char* name;
    PatternHandlers::Rows (*rows)();
};

const PatternFamily kPatternFamilies[] = {
    {"Hits", PatternHandlers::Hits},         {"HitPointChanges", PatternHandlers::HitPointChanges},
    {"Cures", PatternHandlers::Cures},       {"Resurrections", PatternHandlers::Resurrections},
    {"Summons", PatternHandlers::Summons},   {"Buffs", PatternHandlers::Buffs},
    {"Removals", PatternHandlers::Removals}, {"DurationChanges", PatternHandlers::DurationChanges},
    {"Copies", PatternHandlers::Copies},     {"CoolTimeChanges", PatternHandlers::CoolTimeChanges},
    {"Specials", PatternHandlers::Specials},
};

TEST_F(SkillTest, EachPatternHasOneHandlerAndARow) {
    std::set<int32_t> patterns;
    for (const PatternFamily& family : kPatternFamilies) {
        for (const auto& [pattern, handler] : family.rows()) {
            EXPECT_TRUE(patterns.insert(pattern).second) << pattern;
            EXPECT_EQ(PatternHandlers::Find(pattern), handler) << pattern;
            EXPECT_TRUE(PatternSys::GetRSC(pattern)) << pattern;
        }
    }
    EXPECT_EQ(patterns.size(), 282u);
}

class EveryPatternTest : public SkillTest, public testing::WithParamInterface<PatternFamily> {
protected:
    EveryPatternTest() {
        FillRowTexts(Game::RSC(), "ENG");
        tellsTexts = true;
    }

    static int32_t TargetsFor(int32_t pattern) {
        if (pattern == ActivePattern::SUMMON_SPECIFIC) return kAllEnemies;
        const Pattern::PATTERN_TYPE type = PatternSys::GetRSC(pattern)->PatternType();
        if (type == Pattern::PATTERN_TYPE::SUMMON) return kFreePlaces;
        if (type == Pattern::PATTERN_TYPE::REVIVAL) return kFallenAlly;
        return SkillPatternInfo::CheckPositive(pattern) ? kAllAllies : kAllEnemies;
    }

    // Each side has a fallen unit, one that carries something for every family to work on and whose skills are cooling,
    // two that are protected, and one whom any blow fells.
    void Prepare(BattleSquadSlot& (*side)(int)) {
        constexpr int32_t kShield = 107, kBorrowedTime = 125;
        for (BattleSquadSlot* slot : side(0).GetBattleSquad()->Living()) {
            if (slot->isSummoned || slot == &side(2)) slot->KillUnit();
        }
        if (!side(5).IsLivingUnit()) side(5).Rebirth(100, false);
        side(5).SetHP_DIR(1);
        const int32_t boon = &side(0) == &Hero(0) ? kAttackUp : kDefenceUp;
        const std::pair<int, Amounts> standings[] = {
            {0, {boon, kPoison, kBurn, kBleeding, kFascinated}}, {3, {boon, kShield, kImmunity}}, {4, {kBorrowedTime}}};
        for (const auto& [place, buffs] : standings) {
            BattleSquadSlot& slot = side(place);
            slot.SetHP_DIR(slot.MAX_HP() / 2);
            slot.buffDish.InitBuffs();
            for (const int32_t buff : buffs)
                slot.buffDish.SpellDirect({.buff_rsc_id = buff, .attacker_atk = 100, .attacker_slot = &slot});
            slot.buffDish.StartUpdateBuffs();
        }
        side(0).InitSkillCooltime();
        for (SkillCoolTime& coolTime : side(0).CoolTimes()) coolTime.ExtendCoolTime(4);
        side(0).buttons.DiscoverSkillButtons();
    }

    // Whether the game takes the skill when a plain blow is ready as well. Roll 0 gives it a tie, and 1 the blow.
    static bool IsChosen(const BattleSquadSlot& caster, bool isFirst, bool isStart, int roll) {
        const Rolls rolls = Rolls::Always(roll);
        const auto choice =
            SkillAI::Choose(*caster.GetBattleSquad(), *caster.GetOpponentBattleSquad(), isFirst, isStart);
        return choice && choice->skill_index == 0;
    }

    static std::string Judged(BattleSquadSlot& caster) {
        const std::vector<SkillCoolTime> clocks(caster.CoolTimes().begin(), caster.CoolTimes().end());
        caster.InitSkillCooltime();
        std::string told;
        if (!IsChosen(caster, true, true, 0)) told += ", opens no battle";
        if (!IsChosen(caster, true, false, 0)) told += ", opens no wave";
        if (IsChosen(caster, false, false, 1)) told += ", comes first";
        std::ranges::copy(clocks, caster.CoolTimes().begin());
        caster.RefreshSkillCoolTimes();
        return told;
    }
};

// As a skill's main entry and as its second. A third weakens whom these have reached.
TEST_P(EveryPatternTest, PlaysToItsEndOnEitherSide) {
    constexpr int32_t kSkill = 900'001;
    const int32_t debuff = Build::Bane(Buffs::DEF_DOWN, 2, 50, {.invoke_rsc_id = kAttackDown});
    const ActiveSkillPatternInfo curse{kAllEnemies, ActivePattern::DBUFF_APPLY, 0, 100};
    const ActiveSkillPatternInfo call{kFreePlaces, ActivePattern::SUMMON, 0, 100};  // So that creatures are loaded.
    ActiveSkill& skill = Build::ActiveRow({.active_skill_rsc_id = kSkill,
                                           .effect_rsc_id = 2,
                                           .icon_id = 101,
                                           .cooltime = 9,
                                           .count = 2,
                                           .activeSkillPatternInfo = {curse, curse, call},
                                           .buff1_rsc_id = debuff,
                                           .buff1_prob = 100,
                                           .buff2_rsc_id = debuff,
                                           .buff2_prob = 100});
    const SummonItem creature{
        .unit_id = kSprig, .level_type = 1, .level_value = 5, .summon_number = 1, .positions = {0}};
    Game::RSC().summon->tDic.Set(kSkill, {creature, creature});
    const Fighters side = {
        {.hp = 10'000'000, .atk = 100'000, .def = 1000, .row = {.active_skill_id_list = {kSkill, 101}}},
        {.place = 2},
        {.hp = 10'000'000, .def = 1000, .place = 3},
        {.hp = 10'000'000, .def = 1000, .place = 4},
        {.place = 5}};
    Fighters critical = side;  // So each pattern also does what it only does with a critical hit or cure.
    critical[0].row.critical = 100;
    FightFast(side, critical);

    std::string told;
    for (const auto& [pattern, handler] : GetParam().rows()) {
        SCOPED_TRACE(pattern);
        const auto [least, most] = Lore::ValuesOf(pattern);
        const ActiveSkillPatternInfo entry{TargetsFor(pattern), pattern, std::midpoint(least, most), 100};
        skill.activeSkillPatternInfo = {
            entry, entry, {ActiveSkillPatternInfo::LEGACYTARGET_INDEX, ActivePattern::DBUFF_APPLY, 0, 100}};
        for (BattleSquadSlot* caster : {&Hero(0), &Enemy(0)}) {
            Prepare(Hero);
            Prepare(Enemy);
            Settle();
            SpareFirstTicks();
            // It fills gaps opposite the enemies.
            if (pattern == ActivePattern::SUMMON_SPECIFIC) Fell(caster == &Hero(0) ? Hero(5) : Enemy(4));
            told += Format("{0}{1}: ", pattern, Judged(*caster));
            Random::Seed(1);
            ASSERT_NO_THROW(told += CastTold(*caster) + "\n");
            ASSERT_EQ(TakeErrors(), std::vector<std::string>());
        }
    }
    ExpectAsWritten(told);
}

// Each finds the same, whatever has been cast before it: the wounded, of whom one burns, and one who has fallen.
TEST_F(SkillTest, EverySampleSkillPlaysOnEitherSide) {
    constexpr int32_t kAccuracyUp = 141;
    constexpr int kBurning = 4, kFallen = 8;
    const auto prepare = [&] {
        for (BattleSquadSlot* slot : TheBattle().queries.Living()) {
            slot->SetHP_DIR(slot->MAX_HP() / 2);
            slot->buffDish.InitBuffs();
            Give(*slot, {kAccuracyUp});
            if (slot->isSummoned || slot == &Hero(kFallen) || slot == &Enemy(kFallen)) Fell(*slot);
        }
        for (BattleSquadSlot* slot : {&Hero(kBurning), &Enemy(kBurning)}) Give(*slot, {kBurn});
        SpareFirstTicks();
        Random::Seed(1);
    };
    std::string told;
    std::vector<int32_t> skills;
    for (auto& [id, skill] : Game::RSC().active_skill->dic) {
        if (!skill.bNormalSkill) skills.push_back(id);
        for (int32_t* chance : {&skill.buff1_prob_cypher, &skill.buff2_prob_cypher}) {
            if (*chance > 0) *chance = 100;
        }
    }
    std::ranges::reverse(skills);  // A new one comes last, and changes no line of the others.
    while (!skills.empty()) {
        Fighters side(BattleSquad::BATTLE_SQUAD_TOTAL, {.hp = 1'000'000, .def = 100});
        for (Fighter& fighter : side) {
            while (!skills.empty() && std::ssize(fighter.row.active_skill_id_list) < Unit::active_skill_max) {
                fighter.row.active_skill_id_list.push_back(skills.back());
                skills.pop_back();
            }
        }
        side.back().row.active_skill_id_list.clear();
        FightFast(side, side);
        for (int place = 0; place < kFallen; ++place) {
            for (BattleSquadSlot* caster : {&Hero(place), &Enemy(place)}) {
                for (int skill = 0; skill < caster->SkillCount(); ++skill) {
                    const int32_t id = caster->SkillAt(skill).active_skill_rsc_id;
                    SCOPED_TRACE(id);
                    prepare();
                    ASSERT_NO_THROW(told += Format("{0}: {1}\n", id, CastTold(*caster, skill)));
                    ASSERT_EQ(TakeErrors(), std::vector<std::string>());
                }
            }
        }
    }
    for (BattleSquadSlot* attacker : {&Hero(0), &Enemy(0)}) {
        prepare();
        told += CastTold(*attacker, kAttack) + "\n";
    }
    ExpectAsWritten(told);
}

INSTANTIATE_TEST_SUITE_P(, EveryPatternTest, testing::ValuesIn(kPatternFamilies),
                         [](const auto& family) { return family.param.name; });

}  // namespace
}  // namespace gh
