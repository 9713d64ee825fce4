/*
 * Fills the first enemy wave with copies of the current party and gives that wave the summons of
 * the floor's skill. The current hero-advance floor picks a level and a skill from the general
 * data; CopyOf applies the level to each hero, while FloorSkill looks up the skill for this file
 * and for callers outside it. The waves must exist before ReplaceFirstWave runs, since it rewrites
 * the front one in place.
 */
#include "battle/setup/Doppelgangers.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/setup/BattleEnemy.h"
#include "battle/setup/BattleInfo.h"
#include "battle/targeting/AwakenedSkillSys.h"
#include "data/GeneralData.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/costumes/CostumeManager.h"
#include "features/parties/PartyDB.h"
#include "net/replies/BattleEnemies.h"

namespace gh::Doppelgangers {

namespace {

// Zero in either field means that the floor sets nothing: the hero's own level is kept, or there
// is no skill.
struct Strength {
    int32_t level = 0, skill = 0;
};

Strength StrengthOnThisFloor() {
    const auto& general = *Game::RSC().general;
    switch (BattleInfo::Instance().CurrentUnitAdvanceFloor) {
        case 1: return {general.doppelganger_unit_level_1, general.doppelganger_awakened_skill_rsc_id_1};
        case 2: return {general.doppelganger_unit_level_2, general.doppelganger_awakened_skill_rsc_id_2};
        case 3: return {general.doppelganger_unit_level_3, general.doppelganger_awakened_skill_rsc_id_3};
        default: return {};
    }
}

std::shared_ptr<QFUnitInstance> CopyOf(const QFUnitInstance& hero) {
    const auto copy = std::make_shared<QFUnitInstance>();
    const int32_t level = StrengthOnThisFloor().level;
    // The negated id keeps the copy apart from the hero it comes from: hero 57 is copied as -57.
    // ReplaceFirstWave uses the same negated id for the placement, so the two must change
    // together.
    copy->id = -hero.id;
    copy->SetRSC_ID(hero.rsc_id);
    copy->costume = CostumeManager::GetCostumeInstanceByRscId(hero.CostumeRscId());
    // A floor level above zero replaces the hero's level; otherwise the copy is as high as the
    // hero. The maximum comes from the general data, not from the hero.
    copy->lv = level > 0 ? level : hero.lv;
    copy->max_lv = GeneralData::GetGeneralData().unit_basic_max_lv;
    copy->quality_now = hero.quality_now;
    copy->powerup_lv = hero.powerup_lv;
    copy->SetBreakout_Cnt(hero.Breakout_Cnt());
    copy->SetBless_Cnt(hero.Bless_Cnt());
    copy->SetBless_Active_Cnt(hero.Bless_Active_Cnt());
    copy->isAdvanced = hero.IsAdvanced();
    copy->IsDoppelganger = true;
    return copy;
}

}  // namespace

const AwakenedSkill* FloorSkill() {
    const int32_t id = StrengthOnThisFloor().skill;
    return id > 0 ? AwakenedSkillSys::GetRSC(id) : nullptr;
}

void ReplaceFirstWave() {
    BattleEnemy& wave = Game::BEnemy().front();
    wave.Clear();
    const Party& party = PartyDB::Instance().partySet.CurParty();
    for (const PartySlot& slot : party.partySlotList) {
        // An empty slot, or one whose hero cannot be found, adds neither a unit nor a placement.
        const auto hero = slot.IsExistUnit() ? slot.GetUnit() : nullptr;
        if (!hero) continue;
        wave.AddUnit(CopyOf(*hero));
        BattleEnemyUnitInfo& placement = wave.AddBattleEnemyUnitInfo(-hero->id);
        placement.size = 1;
        // Positions count from 1 and follow the party slot, so gaps stay: heroes in slots 0 and 2
        // stand at positions 1 and 3.
        placement.pos = party.GetIndexOfSlot(&slot) + 1;
    }

    const AwakenedSkill* skill = FloorSkill();
    // A skill without an entry in the summon table brings no summons. Otherwise the call below is
    // made once for each placement in the wave, so three copies lead to three calls.
    if (!skill || !Game::RSC().summon->tDic.Find(skill->awakened_skill_rsc_id)) return;
    for (size_t copy = 0; copy < wave.battleEnemyUnitInfoList.size(); ++copy)
        CommonPacket::AddSummonUnitBySkill(skill->awakened_skill_rsc_id, wave);
}

}  // namespace gh::Doppelgangers
