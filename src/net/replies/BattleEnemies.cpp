/*
 * Turns the start of a battle into the enemies that the running battle fights, a list of waves for
 * a screen, and the loot. For each wave the gear goes into static dictionaries of Battle first,
 * then the units are built, then what they can summon is added, and last the units are placed on
 * the grid. Units need the gear and placements need the units, so that order must stay. The sign
 * of the ids depends on the current dungeon, which must therefore be set beforehand. The screen's
 * list builds units of its own.
 */
#include "net/replies/BattleEnemies.h"

#include <algorithm>
#include <limits>
#include <map>
#include <memory>

#include "app/Game.h"
#include "battle/buffs/BuffSys.h"
#include "battle/buffs/PatternSys.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/setup/BattleEnemy.h"
#include "battle/setup/BattleInfo.h"
#include "battle/skills/ActiveSkillSys.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/EquipmentRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/JewelRows.h"
#include "data/schema/QFGoodsType.h"
#include "data/schema/SkillRows.h"
#include "net/replies/Gear.h"
#include "net/replies/Heroes.h"
#include "net/replies/Reading.h"

namespace gh::CommonPacket {

namespace {

bool EnemiesArePlayersHeroes() {
    using enum DUNGEON_CATEGORY;
    if (!BattleInfo::CurrentDungeon) return false;
    const DUNGEON_CATEGORY category = BattleInfo::CurrentDungeon->DungeonCategory();
    return category == PVP || category == GUILD || category == VIRTUAL_PVP || category == VIRTUAL_GUILD;
}

// The battle knows an enemy by its negative id, and other players' heroes arrive with their own. 0 for none.
int64_t EnemyIdOf(JSONRef json) {
    const int64_t id = json["unit_id"].Int64();
    if (!EnemiesArePlayersHeroes()) return id;
    // The lowest 64-bit number has no positive counterpart, so negating it would overflow, which
    // is undefined for signed integers. Other ids just change sign: 25 becomes -25, and 0 stays 0,
    // which the callers skip.
    if (id == std::numeric_limits<int64_t>::min()) throw OverflowError("An enemy's id is out of range");
    return -id;
}

bool IsOnGrid(int32_t position) {
    return position >= 1 && position <= BattleEnemy::MaxEnemyCount;
}

bool Summons(const ActiveSkill& skill) {
    return ActiveSkillSys::IsHaveSummonPattern(skill);
}

// An awakened skill is judged by the pattern that it applies: it must exist, be of type SUMMON and
// have the purpose COMMON or ACTIVITY. Summon patterns with another purpose do not count here.
bool Summons(const AwakenedSkill& skill) {
    const Pattern* pattern = PatternSys::GetRSC(skill.ApplyPattern());
    if (!pattern || pattern->PatternType() != Pattern::PATTERN_TYPE::SUMMON) return false;
    return pattern->PurposeType() == Pattern::PURPOSE_TYPE::COMMON ||
           pattern->PurposeType() == Pattern::PURPOSE_TYPE::ACTIVITY;
}

// Costumes add up over the waves; other gear is looked up within its wave.
void ReadEnemyGear(JSONRef json) {
    Battle::jewelInstanceDic.Clear();
    Battle::equipmentInstanceDic.Clear();
    Battle::runeInstanceDic.Clear();
    Battle::cardInstanceDic.Clear();

    Battle::costumeDB.SetJsonToData(json);
    // Jewels come before equipment, because the sockets are given the jewel dictionary filled
    // here.
    ParserSub__jewel_list_array(json["jewel_list"], &Battle::jewelInstanceDic);
    ParserSub__equipment_list_array(json["equipment_list"], &Battle::equipmentInstanceDic, &Battle::jewelInstanceDic);
    ParserSub__rune_list_array(json["rune_list"], &Battle::runeInstanceDic);
    ParserSub__card_list_array(json["card_list"], &Battle::cardInstanceDic);
}

void ReadWave(JSONRef json, BattleEnemy& wave) {
    wave.waveid = json["wave_id"].Int32();
    wave.Clear();
    ReadEnemyGear(json);
    // Units must be in the wave before the placements are read, since a placement whose unit the
    // wave does not know is skipped.
    ParserSub__battle_unit_list_array(json["unit_state_list"], wave);
    ParserSub__battle_unit_info_list_array(json["unit_info_list"], wave);
    wave.pet_id = json["battle_pet_id"].Int64Or(wave.pet_id);
}

// Goods types can share a loot type: UNIT_APPOINT and UNIT_APPOINT_FIXED both give UNIT. A type
// without a case gives NONE, and its drop is still added to the loot.
BattleLoot::DROP_TYPE DropTypeOf(QFGoodsType::Type goods) {
    using Drop = BattleLoot::DROP_TYPE;
    using enum QFGoodsType::Type;
    switch (goods) {
        case CRYSTAL: return Drop::CRYSTAL_BOX;
        case GOLD: return Drop::GOLD_BOX;
        case ACTION_POINT: return Drop::ENERGY_BOX;
        case BATTLE_POINT: return Drop::BP_BOX;
        case FRIEND_POINT: return Drop::FP_BOX;
        case RUNE_APPOINT: return Drop::RUNE;
        case UNIT_APPOINT:
        case UNIT_APPOINT_FIXED: return Drop::UNIT;
        case UNIT_TICKET: return Drop::UNIT_TICKET;
        case EQUIPMENT_APPOINT:
        case EQUIPMENT_APPOINT_FIXED: return Drop::EQUIPMENT;
        case EQUIPMENT_TICKET: return Drop::EQUIPMENT_TICKET;
        case JEWEL_APPOINT:
        case JEWEL_APPOINT_FIXED: return Drop::JEWEL;
        case JEWEL_TICKET: return Drop::JEWEL_TICKET;
        case UNIT_FRAGMENT: return Drop::UNIT_FRAGMENT;
        case UNIT_TICKET_FRAGMENT: return Drop::UNIT_TICKET_FRAGMENT;
        case POWERUP_STONE_BREAKOUT: return Drop::POWERUP_STONE_BREAKOUT;
        case EQUIPMENT_POWERUP_TICKET: return Drop::EQUIPMENT_POWERUP_TICKET;
        case ADVANCES_SOUL:
        case ADVANCES_SOUL_APPOINT: return Drop::UNIT_ADVANCES_SOUL;
        default: return Drop::NONE;
    }
}

// A fixed item names a row that describes it, and that row names its kind.
int32_t DroppedKindOf(QFGoodsType::Type goods, int32_t rscId) {
    using enum QFGoodsType::Type;
    switch (goods) {
        case UNIT_APPOINT_FIXED: return Game::RSC().fixed_unit_info->tDic.At(rscId).unit_rsc_id;
        case EQUIPMENT_APPOINT_FIXED: return Game::RSC().fixed_equipment_info->tDic.At(rscId).equipment_rsc_id;
        case JEWEL_APPOINT_FIXED: return Game::RSC().fixed_jewel_info->tDic.At(rscId).jewel_rsc_id;
        // Other ids pass through unchanged: UNIT_APPOINT with id 7 stays 7, while
        // UNIT_APPOINT_FIXED with id 7 gives the unit_rsc_id of row 7.
        default: return rscId;
    }
}

}  // namespace

void ParserSub__battle_enemy_array(JSONRef list, std::span<BattleEnemy> waves) {
    BattleEnemy::ResetPools();
    Battle::costumeDB.Clear();
    auto wave = waves.begin();
    // The limit counts list elements, not filled records. With three records and a list whose
    // first element has no wave_id, only the next two elements are read, and the third record is
    // cleared below.
    for (const JSONRef json : AllElements(list) | std::views::take(waves.size())) {
        if (json.HasField("wave_id")) ReadWave(json, *wave++);
    }
    // What they held has gone back to the pools.
    for (; wave != waves.end(); ++wave) wave->Clear();
}

std::vector<ShownWave> ReadShownWaves(JSONRef list, size_t most) {
    std::vector<ShownWave> waves;
    for (const JSONRef json : AllElements(list) | std::views::take(most)) {
        if (!json.HasField("wave_id")) continue;
        std::map<int64_t, std::shared_ptr<QFUnitInstance>> units;
        // Units are collected by id first, as the placements that follow refer to them by id. A
        // repeated id fills the same object again.
        for (const JSONRef unit : ElementsWith("unit_id", json["unit_state_list"]))
            ReadUnitValues(unit, GivenOrNew(units[unit["unit_id"].Int64()]));

        ShownWave& wave = waves.emplace_back(json["wave_id"].Int32());
        for (const JSONRef place : ElementsWith("unit_id", json["unit_info_list"])) {
            const auto unit = units.find(place["unit_id"].Int64());
            const int32_t position = place["pos"].Int32();
            // A unit without a valid place is left out of the wave, and so is a place without a
            // unit. Both lists use the id as sent, so no sign change is needed to match them.
            if (unit != units.end() && IsOnGrid(position))
                wave.enemies.push_back({unit->second, position, place["size"].Int32()});
        }
    }
    return waves;
}

void ParserSub__battle_unit_list_array(JSONRef list, BattleEnemy& wave) {
    std::vector<std::shared_ptr<QFUnitInstance>> summoners;
    for (const JSONRef json : Elements(list)) {
        const int64_t id = EnemyIdOf(json);
        if (id == 0) continue;
        auto unit = BattleEnemy::CreateUnit();
        ParserSub__unit_instance(json, unit, GearSources::OfEnemies());
        // Set after the record is read, so that the id with the battle's sign is the one that
        // stands, and before the wave receives the unit.
        unit->id = id;
        wave.AddUnit(unit);
        if (unit->GetSummonUnitCount() > 0) summoners.push_back(unit);
    }
    // Only now is it known which ids the heroes leave free.
    for (const auto& summoner : summoners) AddSummonsOf(*summoner, wave);
}

void ParserSub__battle_unit_info_list_array(JSONRef list, BattleEnemy& wave) {
    for (const JSONRef json : Elements(list)) {
        const int64_t id = EnemyIdOf(json);
        if (id == 0) continue;
        const int32_t position = json["pos"].Int32();
        // Checked before the placement is created, so that a rejected entry leaves no blank record
        // in the wave.
        if (!wave.GetUnit(id) || !IsOnGrid(position)) continue;
        BattleEnemyUnitInfo& placement = wave.AddBattleEnemyUnitInfo(id);
        placement.size = json["size"].Int32();
        placement.pos = position;
        placement.bonus_num = json["bonus_num"].Int32();
        placement.bonus_type = json["bonus_type"].Enum<BattleEnemyUnitInfo::Bonus_Type>();
    }
}

void AddSummonsOf(QFUnitInstance& unit, BattleEnemy& wave) {
    for (int32_t slot = 0; slot < unit.RealActiveSkillCount(); ++slot) {
        const ActiveSkill* skill = unit.GetRealActiveSkill(slot, true);
        if (!skill) continue;
        // A skill can summon by its own pattern and by either of its buffs, and each source adds
        // its units independently of the others.
        if (Summons(*skill)) AddSummonUnitBySkill(skill->active_skill_rsc_id, wave);
        AddSummonUnitByBuff(skill->buff1_rsc_id, wave);
        AddSummonUnitByBuff(skill->buff2_rsc_id, wave);
    }
    for (int32_t slot = 0; slot < unit.RealAwakenedSkillCount(); ++slot) {
        const AwakenedSkill* skill = unit.GetRealAwakendSkill(slot);
        if (!skill) continue;
        if (Summons(*skill)) AddSummonUnitBySkill(skill->awakened_skill_rsc_id, wave);
        AddSummonUnitByBuff(skill->buff_rsc_id, wave);
    }
}

void AddSummonUnitBySkill(int32_t skillRscId, BattleEnemy& wave) {
    // One skill can have several rows, and each is repeated by its number. Rows with 2 and 1 add
    // three entries, and a row with 0 adds none.
    for (const SummonItem& summon : Game::RSC().summon->tDic.At(skillRscId)) {
        for (int32_t made = 0; made < summon.summon_number; ++made) wave.AddBattleEnemyUnitSummonedInfo(summon.unit_id);
    }
}

void AddSummonUnitByBuff(int32_t buffRscId, BattleEnemy& wave) {
    // An id of 0 or less counts as no buff. The table is searched by the buff's pattern id, not by
    // the id of the buff itself.
    const Buff* buff = buffRscId > 0 ? BuffSys::GetRSC(buffRscId) : nullptr;
    const auto* summons = buff ? Game::RSC().summon->tDic.Find(buff->pattern_rsc_id) : nullptr;
    if (!summons) return;
    for (const SummonItem& summon : *summons) {
        for (int32_t made = 0; made < summon.summon_number; ++made)
            wave.AddBattleEnemyUnitBuffSummonedInfo(summon.unit_id);
    }
}

void ParserSub__drop_array(JSONRef list) {
    if (list.IsNull()) return;
    BattleInfo& battle = BattleInfo::Instance();
    // An absent list has returned above and keeps the loot, while an empty one still clears it.
    battle.ClearLoots();
    for (const JSONRef json : ElementsWith("unit_id", list)) {
        const auto goods = json["type"].Enum<QFGoodsType::Type>();
        battle.AddLoot({.unitid = json["unit_id"].Int64(),
                        .type = DropTypeOf(goods),
                        .rsc_id = DroppedKindOf(goods, json["rsc_id"].Int32()),
                        .bonus_num = json["bonus_num"].Int32(),
                        .wave_num = json["wave_num"].Int32(),
                        .count = json["drop_count"].Int32()});
    }
}

}  // namespace gh::CommonPacket
