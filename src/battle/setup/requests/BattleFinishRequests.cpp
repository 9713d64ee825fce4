#include "battle/setup/requests/BattleFinishRequests.h"

#include <algorithm>
#include <optional>

#include "battle/loop/Battle.h"
#include "battle/setup/BattleInfo.h"
#include "battle/squads/BattleSquad.h"
#include "features/social/QFSocial.h"
#include "features/tower/TowerInfoDB.h"
#include "player/UserStat.h"

namespace gh {

namespace {

struct OutcomeForm {
    enum class LentHeroes { ListedApart, ListedAsOwn, LeftOut };

    std::optional<int32_t> floor;
    LentHeroes lent = LentHeroes::ListedApart;
    bool tellsWave = true;
};

struct Fates {
    std::vector<int64_t> live, dead;
};

int32_t ClearedWaves(BATTLE_RESULT_STATE result) {
    const int32_t wave = Battle::Instance() ? Battle::Instance()->WaveIndex() : 0;
    const auto waves = static_cast<int32_t>(BattleInfo::StageWaves().size());
    return result == BATTLE_RESULT_STATE::WIN ? std::min(wave + 1, waves) : std::min(wave, waves - 1);
}

// The heroes that bonus monsters have dropped, each with the turns that were left.
JSONObject BonusDrops() {
    auto list = JSONObject::Array();
    for (const BattleLoot& drop : BattleInfo::Instance().m_battle_loot_list) {
        if (drop.type != BattleLoot::DROP_TYPE::UNIT || !drop.isLooted || drop.bonus_num <= 0) continue;
        list.Add(JSONObject::Object({{"wave_num", drop.wave_num},
                                     {"unit_id", drop.unitid},
                                     {"type", drop.type},
                                     {"rsc_id", drop.rsc_id},
                                     {"bonus_num", drop.bonus_clear_value}}));
    }
    return list;
}

void WriteFates(JSONObject& json, std::span<BattleSquadSlot* const> slots, OutcomeForm::LentHeroes form) {
    using enum OutcomeForm::LentHeroes;
    Fates own, lent;
    for (const BattleSquadSlot* slot : slots) {
        if (!slot->Unit()) continue;
        Fates& fates = form != ListedAsOwn && QFSocial::IsFriendUnit(slot->GetUnitId()) ? lent : own;
        (slot->IsExistLivingUnit() ? fates.live : fates.dead).push_back(slot->GetUnitId());
    }
    json.AddField("unit_list_live", own.live);
    json.AddField("unit_list_dead", own.dead);
    if (form != ListedApart) return;
    json.AddField("unit_list_live_frd", lent.live);
    json.AddField("unit_list_dead_frd", lent.dead);
}

// Giving up is a loss that names no heroes.
void WriteOutcome(JSONObject& json, int32_t stageId, BATTLE_RESULT_STATE result, const OutcomeForm& form) {
    const bool givesUp = result == BATTLE_RESULT_STATE::GIVEUP;
    json.AddField("stage_id", stageId);
    if (form.floor) json.AddField("floor", *form.floor);
    json.AddField("giveup", givesUp ? 1 : 0);
    json.AddField("winner", givesUp ? BATTLE_RESULT_STATE::LOSE : result);
    if (form.tellsWave) json.AddField("cleared_wave", ClearedWaves(result));
    json.AddField("unit_list_bonus", BonusDrops());
    std::span<BattleSquadSlot* const> slots;
    if (Battle::Instance() && !givesUp) slots = Battle::Instance()->heroSquad.squad;
    WriteFates(json, slots, form.lent);
}

}  // namespace

void QFReqBattleFinishNormal::MakePacket(JSONObject& json, int32_t stageId, BATTLE_RESULT_STATE result) {
    WriteOutcome(json, stageId, result, {});
}

void QFReqBattleFinishTower::MakePacket(JSONObject& json, int32_t stageId, BATTLE_RESULT_STATE result, int32_t floor) {
    WriteOutcome(json, stageId, result, {.floor = floor, .lent = OutcomeForm::LentHeroes::LeftOut, .tellsWave = false});
}

void QFReqBattleFinishTowerHard::MakePacket(JSONObject& json, int32_t stageId, BATTLE_RESULT_STATE result,
                                            int32_t floor) {
    WriteOutcome(json, stageId, result, {.floor = floor, .lent = OutcomeForm::LentHeroes::LeftOut});
}

void QFReqBattleFinishTowerHell::MakePacket(JSONObject& json, int32_t stageId, BATTLE_RESULT_STATE result,
                                            int32_t floor) {
    WriteOutcome(json, stageId, result, {.floor = floor, .lent = OutcomeForm::LentHeroes::LeftOut});
    json.AddField("unit_dead_state", UserStat::MyStat().tower_info->IsNotDieHero() ? 1 : 0);
}

void FloorFinishRequest::MakePacket(JSONObject& json, int32_t stageId, BATTLE_RESULT_STATE result, int32_t floor) {
    WriteOutcome(json, stageId, result, {.floor = floor, .lent = OutcomeForm::LentHeroes::ListedAsOwn});
}

void HelpedFloorFinishRequest::MakePacket(JSONObject& json, int32_t stageId, BATTLE_RESULT_STATE result,
                                          int32_t floor) {
    WriteOutcome(json, stageId, result, {.floor = floor});
}

void QFReqBattleFinishFortress::MakePacket(JSONObject& json, int32_t stageId, BATTLE_RESULT_STATE result) {
    WriteOutcome(json, stageId, result, {.lent = OutcomeForm::LentHeroes::LeftOut});
}

}  // namespace gh
