/*
 * Brings summoned units into a battle that is already running. A handler reads from the static
 * data which creatures the skill calls and picks the places, then SummonOn does the rest: it takes
 * a waiting unit, resets it, seats it in the slot, shows its model and records who summoned it.
 * That order matters, because seating copies the level that the reset has set, and showing draws
 * on the slot once it is filled. The three handlers differ in where they look for places and in
 * who lists the newcomer.
 */
#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "battle/preview/SkillPreviewPopupState.h"
#include "battle/setup/BattleEnemy.h"
#include "battle/skills/PatternHandlers.h"
#include "battle/squads/Battlefield.h"
#include "battle/targeting/AwakenedSkillBattleControl.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/GhRSC.h"
#include "engine/base/Random.h"
#include "features/heroes/UnitManager.h"

namespace gh {

// The span looks into the static data and copies nothing. An empty list is reported like a missing
// one, so a caller that has checked for empty may use front().
std::span<const SummonItem> ActiveSkillSys::CreaturesOf(int32_t skillId) {
    const std::vector<SummonItem>* creatures = Game::RSC().summon->tDic.Find(skillId);
    if (creatures && !creatures->empty()) return *creatures;
    ReportBadSkillData("summon for the skill", skillId);
    return {};
}

// Plus turns a summoner of level 28 with a value of 5 into 33, held at 30. TimesHundreds divides
// in whole numbers first: 250 gives a factor of 2, so level 10 becomes 20, and a value below 100
// gives 0, raised to level 1. Fixed is taken as it stands, without the bounds, and an unknown type
// gives the highest level.
int32_t ActiveSkillSys::GetSummonedLv(const SummonItem& summon, int32_t summonerLevel) {
    // The data holds these as numbers, from 0 for Same to 3 for Fixed, so their order must not
    // change.
    enum LevelType { Same, Plus, TimesHundreds, Fixed };
    constexpr int32_t kHighest = 30;
    switch (summon.level_type) {
        case Same: return std::clamp(summonerLevel, 1, kHighest);
        case Plus: return std::clamp(summonerLevel + summon.level_value, 1, kHighest);
        case TimesHundreds: return std::clamp(summonerLevel * (summon.level_value / 100), 1, kHighest);
        case Fixed: return summon.level_value;
        default: return kHighest;
    }
}

namespace PatternHandlers {
namespace {

// The units are made before the battle, so that their models are loaded. None when all of that kind are in use.
QFUnitInstance* TakeWaitingUnit(const BattleSquadSlot& summoner, SquadSide side, int32_t rscId) {
    if (summoner.use_type == SquadUse::FOR_PREVIEW) {
        // The popup is told which units this summoner already has out.
        std::vector<QFUnitInstance*> summoned;
        for (const auto& summon : summoner.summonedIDs)
            summoned.push_back(Battlefield::Unit(summoner.use_type, summon.nID));
        return Game::Popup<SkillPreviewPopupState>().GetUnitSummon(rscId, summoned);
    }
    // The side is that of the place to be filled, which need not be the summoner's own. For heroes
    // the unit is looked up through the summoner's squad.
    if (side == SquadSide::ENEMY) return Battlefield::Running().CurrentBattleEnemy().GetUnitSummon(rscId, summoner);
    return UnitManager::GetUnit(SquadOf(summoner), rscId).get();
}

// Units are taken from a stock and may have been used before, so growth, enhancements and
// equipment are wiped before the new level counts.
void ResetCreature(QFUnitInstance& unit, int32_t level) {
    unit.exp = 0;
    unit.lv = level;
    unit.powerup_bonus_rate = unit.powerup_lv = 0;
    unit.SetBreakout_Cnt(0);
    unit.isLock = false;
    unit.SetExtra_Skill1_Rate(0);
    unit.SetExtra_Skill2_Rate(0);
    unit.equiped_weapon = unit.equiped_armor = unit.equiped_accessory = nullptr;
    unit.equiped_card = nullptr;
    unit.quality_now = unit.quality_init();
}

// The ids and the level go in first, because the setup calls below take no arguments and have just
// the slot to go by. ownerId is passed by value for a reason: when the place is the summoner's
// own, the first line overwrites the id it came from.
void SeatCreature(BattleSquadSlot& slot, const QFUnitInstance& unit, int64_t ownerId) {
    slot.unit_id = unit.id;
    slot.unit_battle_size_type = UnitSize::NORMAL;
    slot.rsc_id = unit.rsc_id;
    slot.lv = unit.lv;
    slot.SetDefaultStat();
    slot.SetType();
    slot.SetSkillCooltimes();
    for (SkillCoolTime& coolTime : slot.CoolTimes()) coolTime.SetSkillIcon(nullptr);  // The buttons are the fallen's.
    // Clears what the former unit of this slot left behind, so the newcomer does not inherit its
    // buffs.
    slot.ClearBattleBuff();
    slot.isSummoned = true;
    slot.SetADDED_ACTION_SPEED(0);
    slot.SetSHIELD(0);
    slot.ownerID = ownerId;
    AwakenedSkillBattleControl::SetupAwakenedSkill(slot);
}

// The old model and bar are given back before new ones are set, or the slot would lose hold of
// them. Skill counters are put up in just the two dungeon categories named here.
void ShowCreature(BattleSquadSlot& slot) {
    slot.actor.ReturnUA();  // Of one who has fallen here.
    slot.bar.UnsetBattleUI();
    slot.actor.SetUA(slot.actor.Pick_UA());
    slot.bar.SetBattleUI();
    slot.effects.SetBattleEffect();
    if (Battlefield::IsIn(DUNGEON_CATEGORY::WORLD_BOSS) || Battlefield::IsIn(DUNGEON_CATEGORY::ADVANCE)) {
        slot.counters.SetSkillCounterUI();
    }
    slot.actor.SetSizeType();
    slot.actor.UA_visible(true);
    slot.bar.BSUI_visible(true);
    slot.actor.SetAniState(CHAR_ANI_STATE::CHAR_ANI_IDLE);
    slot.SetHP_DIR(slot.HP());
    slot.SetSHIELD_DIR(slot.SHIELD_MAX());
}

// A slot whose unit has died counts as free, so a creature can take the place of the fallen.
bool IsTaken(const BattleSquadSlot& slot) {
    return slot.IsExistUnit() && !slot.IsDiedUnit();
}

// Who lists the new unit as its summon.
enum class Keeper { Summoner, WholeSquad };

// Answers whether there was a unit to bring in. The place may be the summoner's own.
bool SummonOn(BattleSquadSlot& place, SquadSide side, BattleSquadSlot& summoner, const SummonItem& creature,
              Keeper keeper) {
    // Looked up before anything is touched: if no unit is waiting, the place stays as it was.
    QFUnitInstance* unit = TakeWaitingUnit(summoner, side, creature.unit_id);
    if (!unit) return false;
    // The summoner's level must be read before SeatCreature, which overwrites it when the place is
    // the summoner's own.
    ResetCreature(*unit, ActiveSkillSys::GetSummonedLv(creature, summoner.lv));
    SeatCreature(place, *unit, summoner.unit_id);
    ShowCreature(place);
    // A single summoner also notes whether the creature depends on it. When the whole squad lists
    // it, no one is marked as having a dependent.
    if (keeper == Keeper::Summoner) {
        summoner.AddSummonID(unit->id, creature.dependency != 0);
    } else {
        for (BattleSquadSlot* ally : SquadOf(place).Occupied()) ally->AddSummonID(unit->id, false);
    }
    place.effects.PlaySound("Battle_Character_Appear");
    place.SetSTATUS(BattleSquadSlot::STATUS_TYPE::SUMMONNING);
    return true;
}

// A place that is taken counts against the number as well.
void AffectPatternSUMMON(const SkillUse& use) {
    const auto creatures = ActiveSkillSys::CreaturesOf(use.skill.active_skill_rsc_id);
    if (creatures.empty()) return;
    // With a number of 2 and the first of three places taken, that place leaves 1, a creature on
    // the second leaves 0, and the third is not looked at. A position without a slot, or one for
    // which no unit was waiting, uses up nothing.
    int32_t left = creatures.front().summon_number;
    for (const BattleSquadPos& position : use.log.targetSet.posList) {
        if (left < 1) return;
        BattleSquadSlot* place = position.JustTargetSlot();
        if (!place) continue;
        if (IsTaken(*place) || SummonOn(*place, position.squad->type, use.caster, creatures.front(), Keeper::Summoner))
            --left;
    }
}

// One opposite each target, where the summoner's squad has nobody.
void AffectPatternSUMMONSpecific(const SkillUse& use) {
    const auto creatures = ActiveSkillSys::CreaturesOf(use.skill.active_skill_rsc_id);
    if (creatures.empty()) return;
    BattleSquad& squad = SquadOf(use.caster);
    for (const auto [entry, slot] : use.LivingTargets()) {
        // The target's board index is used in the caster's squad, so a target at index 4 calls a
        // creature to index 4 on the other board. An index beyond the squad raises.
        BattleSquadSlot& place = *squad.squad.at(static_cast<size_t>(slot.GetSlotCampBoardIndex()));
        if (IsTaken(place)) continue;
        // Drawn after the check for a free place, so taken places use no random number. Each place
        // draws anew, and the same creature may come up twice.
        const auto pick = static_cast<size_t>(Random::Int(0, static_cast<int>(creatures.size())));
        SummonOn(place, squad.type, use.caster, creatures[pick], Keeper::Summoner);
    }
}

// In the place of the summoner, once it has fallen.
void AffectPatternSUMMONTargetPosition(const SkillUse& use) {
    // A living summoner would be overwritten, since the caster's own slot is the place.
    if (!use.caster.IsDiedUnit()) return;
    const auto creatures = ActiveSkillSys::CreaturesOf(use.skill.active_skill_rsc_id);
    if (!creatures.empty())
        SummonOn(use.caster, SquadOf(use.caster).type, use.caster, creatures.front(), Keeper::WholeSquad);
}

}  // namespace

Rows Summons() {
    constexpr auto Pattern_SUMMON = AffectPatternSUMMON;
    constexpr auto Pattern_SUMMON_SPECIFIC = AffectPatternSUMMONSpecific;
    constexpr auto Pattern_SUMMON_TARGET_POSITION = AffectPatternSUMMONTargetPosition;
    static constexpr Row kRows[] = {
        {SUMMON, Pattern_SUMMON},
        {SUMMON_SPECIFIC, Pattern_SUMMON_SPECIFIC},
        {SUMMON_TARGET_POSITION, Pattern_SUMMON_TARGET_POSITION},
    };
    return kRows;
}

}  // namespace PatternHandlers
}  // namespace gh
