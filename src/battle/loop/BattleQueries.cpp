/*
 * Answers questions about the units of a battle and applies small steps to all of them. Lookups
 * use the sign of a unit id: positive ids belong to heroes, negative ones to enemies. Most queries
 * walk the occupied or living slots of both squads, heroes first, and compute their answer afresh.
 * Two lists are kept between calls: the units found by GetBattleUnit, and the heroes without
 * skills, which ListUnitsWithoutSkillAI has to fill before IsDisableSkillAI can find them.
 * IsPlayingAnimation is more than a question, as it also fells units that have no hit points left.
 */
#include "battle/loop/BattleQueries.h"

#include <algorithm>
#include <cmath>

#include "app/Game.h"
#include "battle/buffs/BuffSys.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleKind.h"
#include "battle/loop/BattleLineup.h"
#include "battle/presentation/BSUIInfo.h"
#include "battle/presentation/QFBattleDamage.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "battle/setup/BattleEnemy.h"
#include "battle/setup/BattleInfo.h"
#include "battle/squads/BattleSquad.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/heroes/UnitManager.h"
#include "features/social/QFSocial.h"
#include "features/worldboss/BossRaidItem.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"

namespace gh {

namespace {

int32_t MostInAnyWave(int32_t (BattleEnemy::*count)() const, int32_t firstWaveIndex = 0) {
    // The wave count is capped by BattleEnemyMax to keep the index within that limit. A first
    // index at or past the end gives 0.
    const int32_t waves = std::min<int32_t>(Battle::CurrentStage().wave_cnt, Game::BattleEnemyMax);
    int32_t most = 0;
    for (int32_t wave = firstWaveIndex; wave < waves; ++wave) most = std::max(most, (Game::BEnemy()[wave].*count)());
    return most;
}

bool AreChangeTargetsWithoutSkills() {
    if (Battle::Category() != DUNGEON_CATEGORY::NORMAL) return false;
    const auto& change = UserDataManager::CurrentUserData()->automaticChangeSlotInfo;
    return change.On && !change.ChangeTargetEnableSkillAI;
}

const WaveUnit* BossOfWave(int32_t waveId) {
    const WaveDetail* wave = Game::RSC().wave_detail->GetWaveDetail(waveId);
    if (!wave) return nullptr;
    // The first unit of size 2 or more counts as the boss. A wave without one gives null, as does
    // an unknown wave id.
    const auto boss = std::ranges::find_if(wave->tUnitList, [](const WaveUnit& unit) { return unit.size >= 2; });
    return boss == wave->tUnitList.end() ? nullptr : &*boss;
}

int32_t HitPointsOf(const WaveUnit& enemy) {
    // Hit points depend on level and quality, so a throwaway unit is set up with the wave's level
    // and its initial quality and asked for its maximum.
    QFUnitInstance unit;
    unit.id = -enemy.rsc_id;
    unit.SetRSC_ID(enemy.rsc_id);
    unit.lv = enemy.lv;
    unit.quality_now = unit.quality_init();
    return unit.MAX_HP();
}

// Whether a dead unit's last clip is still to end. Most leave a soul, which idles; summons and some bosses vanish.
bool IsStillDying(const BattleSquadSlot& slot, const Unit& row, CHAR_ANI_STATE clip) {
    using enum CHAR_ANI_STATE;
    if (row.Purpose() == Unit::PurposeType::SUMMON) {
        // In the first wave of this category a summon leaves a soul like other units, so idling is
        // its end. Otherwise its end is to have no clip at all.
        const bool leavesSoul = Battle::Category() == DUNGEON_CATEGORY::ADVANCE && Battle::Instance()->IsFirstWave();
        if (leavesSoul) return clip != CHAR_ANI_IDLE;
        return clip != CHAR_ANI_NONE &&
               !(slot.IsVanishedDueToDeath() && clip == CHAR_ANI_IDLE);  // An earlier wave's soul.
    }
    if (slot.IsHeroSide()) return clip != CHAR_ANI_IDLE;
    // The tests below run in two directions. A raid boss is done once it reaches its death loop,
    // whereas world and pet bosses are dying just during the clips named here, and any other clip
    // counts as finished.
    if (row.IsWorldRaidBoss()) return clip != CHAR_ANI_B_DIE_LOOP;
    if (row.IsWorldBoss()) return clip == CHAR_ANI_B_DIE;
    if (row.IsPetBoss()) return clip == CHAR_ANI_B_DIE_1 || clip == CHAR_ANI_B_DIE_2 || clip == CHAR_ANI_B_DIE_3;
    return clip != (row.IsRuneBoss() || row.IsAdvanceBoss() ? CHAR_ANI_NONE : CHAR_ANI_IDLE);
}

// It has no hit points, but no blow has knocked it down. Bosses see to that themselves.
bool HasYetToFall(const BattleSquadSlot& slot, const Unit& row, CHAR_ANI_STATE clip) {
    const bool hasOwnEnd =
        row.IsWorldRaidBoss() || row.IsWorldBoss() || row.IsPetBoss() || row.IsRuneBoss() || row.IsAdvanceBoss();
    // The exception holds for the enemy side; a boss fighting among the heroes is felled like the
    // rest.
    if (slot.HP() > 0 || (hasOwnEnd && !slot.IsHeroSide())) return false;
    // Either the status was never changed from alive, or the unit still shows its stun clip.
    return slot.STATUS() == BattleSquadSlot::STATUS_TYPE::ALIVE || clip == CHAR_ANI_STATE::CHAR_ANI_B_STUN;
}

}  // namespace

// --- Units and their slots

QFUnitInstance* BattleQueries::GetBattleUnit(int64_t unitId) {
    // Units found before are answered from the list, so repeated calls give the same object. The
    // list owns the units through pointers, so a returned pointer stays valid when the list grows.
    for (const auto& unit : cachingUnitList) {
        if (unit->id == unitId) return unit.get();
    }
    // Ids of 0 or below are looked for in the current wave's enemies, positive ones among units of
    // any owner and then among those known through QFSocial. A miss is not stored, so the next
    // call searches again.
    auto unit = unitId <= 0 ? battle.CurrentBattleEnemy().GetUnit(unitId) : UnitManager::GetUnit(unitId, kAnyOwner);
    if (!unit && unitId > 0) unit = QFSocial::Instance().getUnitByUnitID(unitId);
    return unit ? cachingUnitList.emplace_back(std::move(unit)).get() : nullptr;
}

BattleSquadSlot* BattleQueries::SearchSlotOnBattlefield(int64_t unitId) {
    const Battle* running = Battle::Instance();
    // Id 0 belongs to neither side. Being static, this works on the running battle and gives null
    // when there is none.
    if (!running || unitId == 0) return nullptr;
    return (unitId > 0 ? running->heroSquad : running->enemySquad).GetSlot(unitId);
}

BattleSquadSlot* BattleQueries::GetSlotOfUnit(const QFUnitInstance* unit) const {
    BattleSquadSlot* slot = battle.heroSquad.GetSlot(unit);
    return slot ? slot : battle.enemySquad.GetSlot(unit);
}

BattleSquadSlot* BattleQueries::GetSlotOfUnitActor(const UnitActor* actor) const {
    BattleSquadSlot* slot = battle.heroSquad.GetSlotOfUnitActor(actor);
    return slot ? slot : battle.enemySquad.GetSlotOfUnitActor(actor);
}

SlotList BattleQueries::Occupied() const {
    SlotList slots = battle.heroSquad.Occupied();
    for (BattleSquadSlot* enemy : battle.enemySquad.Occupied()) slots.push_back(enemy);
    return slots;
}

SlotList BattleQueries::Living() const {
    SlotList slots = battle.heroSquad.Living();
    for (BattleSquadSlot* enemy : battle.enemySquad.Living()) slots.push_back(enemy);
    return slots;
}

bool BattleQueries::IsGone(const BattleSquad& squad) {
    return squad.IsEmptySquad() || squad.IsExterminated();
}

// --- The most that can be on the field at once

int32_t BattleQueries::HeroMaxBattleParticipatedUnitCount() const {
    const auto headcount = [](const Party* party) {
        return party ? party->MemberCount() + party->SummonMemberCount() : 0;
    };
    if (!battle.Kind().IsGuild()) return headcount(&battle.BattleParty());

    // A guild battle has a stored party for each wave, so the largest one counts. A wave without a
    // party counts as 0.
    int32_t most = 0;
    for (int32_t wave = 0; wave < battle.CurrentStage().wave_cnt; ++wave)
        most = std::max(most, headcount(BattleLineup::StoredParty(wave)));
    return most;
}

int32_t BattleQueries::EnemyMaxBattleParticipatedUnitCount() const {
    return MostInAnyWave(&BattleEnemy::BattleParticipatedMemberCount);
}

int32_t BattleQueries::EnemyMaxBattleParticipatedUnitCountNotSummon() const {
    return MostInAnyWave(&BattleEnemy::BattleParticipatedMemberCountNotSummon);
}

int32_t BattleQueries::BonusMobMaxCountEachWave() const {
    // Starts at the current wave, so mobs of waves already passed do not raise the number.
    return MostInAnyWave(&BattleEnemy::BonusMobCount, battle.WaveIndex());
}

// --- Heroes without skills

void BattleQueries::ListUnitsWithoutSkillAI() {
    disableSkillAIUnitsList.clear();
    if (!AreChangeTargetsWithoutSkills()) return;
    const auto& change = UserDataManager::CurrentUserData()->automaticChangeSlotInfo;
    int32_t position = 0;
    for (const PartySlot& slot : battle.BattleParty().partySlotList) {
        // Fix slots are numbered from 1. The position advances before the test for a unit, so
        // empty slots are counted: with slot 2 empty, the hero in slot 3 is still checked as
        // number 3.
        if (change.GetFixSlot(++position) && slot.IsExistUnit()) disableSkillAIUnitsList.push_back(slot.unit_id);
    }
}

bool BattleQueries::IsDisableSkillAI(int64_t unitId) const {
    // The setting is asked again here, so turning it off takes effect in mid-battle. Turning it on
    // then does not, as the list was filled at the start.
    return std::ranges::count(disableSkillAIUnitsList, unitId) > 0 && AreChangeTargetsWithoutSkills();
}

// --- Bosses

int32_t BattleQueries::SetBossraidStartScore() const {
    const auto& raid = BattleInfo::CurrentBossRaidItem;
    const std::vector<int32_t>& waveIds = battle.CurrentStage().waveList;
    // A StartWave of 4 skips three waves, capped by the number of waves the stage has. Without a
    // raid item, or with a StartWave of 1 or less, the loop does not run and the score is 0.
    const int32_t skipped = raid ? std::min<int32_t>(raid->StartWave - 1, std::ssize(waveIds)) : 0;

    double score = 0;
    for (int32_t wave = 1; wave <= skipped; ++wave) {
        const WaveUnit* boss = BossOfWave(waveIds[wave - 1]);
        // The sum ends at the first wave without a boss; later waves add nothing even if they have
        // one.
        if (!boss) break;
        score += HitPointsOf(*boss);
        // A skipped wave earns the bonus for the full turn limit, as if no turn had been used.
        score += ClearBonus(Game::RSC().general->turn_limit_boss_raid, wave);
    }
    return TruncateToInt(score);
}

int32_t BattleQueries::ClearBonus(int32_t turnsLeft, int32_t wave) {
    // ldexp multiplies by 2 to the power of wave, so the bonus doubles with each wave. With 10
    // turns left and a constant of 5, wave 1 gives 100 and wave 3 gives 400.
    return TruncateToInt(std::ldexp(static_cast<double>(turnsLeft) * Game::RSC().general->nest_score_cons, wave));
}

int32_t BattleQueries::GetRuneBossRemainTurn() const {
    for (const BattleSquadSlot* slot : battle.enemySquad.Living()) {
        // The boss's remaining turns are read from the duration of a buff it carries, less one: a
        // duration of 6 gives 5. GetRuneBossTotalTurn takes the same buff's full duration from the
        // data.
        if (const Unit* row = slot->UnitRSC(); row && row->IsRuneBoss())
            return slot->buffDish.GetDurationByBuff_RSC_ID(Game::RSC().general->runedungeon_buff_id) - 1;
    }
    return 0;
}

int32_t BattleQueries::GetRuneBossTotalTurn() {
    const Buff* clock = BuffSys::GetRSC(Game::RSC().general->runedungeon_buff_id);
    return clock ? clock->duration : 0;
}

// --- What the next action waits for

bool BattleQueries::IsFinishUpdateBuffs() const {
    // An empty field counts as finished.
    return std::ranges::all_of(Occupied(),
                               [](const BattleSquadSlot* slot) { return slot->buffDish.IsFinishUpdateBuffs(); });
}

bool BattleQueries::IsStartedBattleDamage() const {
    // True while no unit on the field has a started number display, and also when the field is
    // empty.
    return std::ranges::none_of(Occupied(), [](const BattleSquadSlot* slot) {
        const QFBattleDamage* numbers = slot->BattleDamage();
        return numbers && numbers->IsStarted();
    });
}

bool BattleQueries::IsPlayingAnimation() {
    bool hasFelledOne = false;
    for (BattleSquadSlot* slot : Occupied()) {
        const ZORCharAnimation* driver = slot->CA();
        if (!driver) continue;
        if (driver->IsPlayingDamageAnimation()) return true;
        // Living units need no further test, so they get a null row and are skipped.
        const Unit* row = slot->IsLivingUnit() ? nullptr : slot->UnitRSC();
        if (!row) continue;

        if (HasYetToFall(*slot, *row, driver->AniState())) {
            // Strikes down a unit whose hit points ran out without a blow that felled it. The flag
            // makes this call answer true even if the new clip does not show yet, so the caller
            // waits at least one more round.
            slot->GetSpellDamaged(true, false);
            hasFelledOne = true;
        }
        // The clip is read again because the blow above may have changed it. Returning here leaves
        // the remaining slots to the next call.
        if (IsStillDying(*slot, *row, driver->AniState())) return true;
    }
    return hasFelledOne;
}

// --- Steps for everybody

void BattleQueries::RemoveBuff() {
    for (BattleSquadSlot* slot : Living()) slot->buffDish.RemoveBuff();
}

void BattleQueries::ReduceDurationAks() {
    for (BattleSquadSlot* slot : Living()) slot->awakenedSkillDish.PassDurationAks();
}

void BattleQueries::ResetAwakenedBattleInfo() {
    for (BattleSquadSlot* slot : Living()) slot->awakenedSkillDish.GetBattleInfo().Reset();
}

void BattleQueries::ClearBattleDamageForDiedUnit() {
    for (BattleSquadSlot* slot : Occupied()) {
        // Tests for death first, so the numbers of living units stay untouched.
        if (QFBattleDamage* numbers = slot->IsDiedUnit() ? slot->BattleDamage() : nullptr) numbers->Clear();
    }
}

void BattleQueries::SetEnableBattleDamage() {
    for (BattleSquadSlot* slot : Living()) {
        if (QFBattleDamage* numbers = slot->BattleDamage()) numbers->SetEnable(true);
    }
}

void BattleQueries::FlushEffectFont(SkillInvocationProtocal::Timing timing) {
    // Goes through occupied slots instead of living ones, so texts waiting on a unit that has just
    // died are played too.
    for (BattleSquadSlot* slot : Occupied()) {
        if (BSUIInfo* bar = slot->BSUI_INFO()) bar->SetPlayEffectFont(timing);
    }
}

void BattleQueries::FlushEffectFontAll() {
    for (BattleSquadSlot* slot : Occupied()) {
        if (BSUIInfo* bar = slot->BSUI_INFO()) bar->SetPlayEffectFontAll();
    }
}

}  // namespace gh
