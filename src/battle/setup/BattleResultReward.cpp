/*
 * Gathers what a battle gave into a short list for display. A reward first tries to join an entry
 * that it may share, and otherwise takes the next free place. Only the first m_reward_item_count
 * places hold rewards, and readers see just those. Experience is kept apart, by hero.
 */
#include "battle/setup/BattleResultReward.h"

#include <string>

#include "battle/squads/BattleSquad.h"
#include "core/SaturatingAdd.h"
#include "engine/text/JSONObject.h"

namespace gh {

namespace {

// Fragments share by resource id, the listed goods by type alone, and everything else gets an
// entry for each reward. Neither the id nor the booster flag is compared, so a merged entry keeps
// those of its first reward.
bool SharesAnEntry(const BattleResultReward::reward_item& a, const BattleResultReward::reward_item& b) {
    using enum BattleLoot::DROP_TYPE;
    if (a.type != b.type) return false;
    switch (a.type) {
        case UNIT_FRAGMENT:
        case UNIT_TICKET_FRAGMENT: return a.rsc_id == b.rsc_id;
        case GOLD_BOX:
        case ENERGY_BOX:
        case CRYSTAL_BOX:
        case QUAD_CORE:
        case PENTA_CORE:
        case HEXA_CORE:
        case POWERUP_STONE:
        case BLESSED_POWERUP_STONE:
        case PET_POINT:
        case HATCHING_STONE:
        case MYTHOLOGY_EFARMING_POINT: return true;
        default: return false;
    }
}

}  // namespace

// The experience and the two win crystals are not reset here.
void BattleResultReward::InitRewardItems() {
    gold = crystal = energy = 0;
    reward_items = {};
    m_reward_item_count = 0;
}

void BattleResultReward::AddReward_RSC_ID(int64_t id, int32_t rsc_id, BattleLoot::DROP_TYPE type, bool byBooster,
                                          int32_t count) {
    const reward_item reward{id, rsc_id, type, count, byBooster};
    if (Merge(reward)) return;
    ReportProgress(reward);
    if (m_reward_item_count < booster_reward_item_max) reward_items[m_reward_item_count++] = reward;
}

bool BattleResultReward::Merge(const reward_item& reward) {
    for (reward_item& entry : std::span(reward_items).first(m_reward_item_count)) {
        if (!SharesAnEntry(entry, reward)) continue;
        entry.count = SaturatingAdd(entry.count, reward.count);
        return true;
    }
    return false;
}

// Without an object the former list stays; with one it is rebuilt, and heroes whose id is not in
// it are left out.
void BattleResultReward::SetSyncUnitExpInfo(JSONRef json, const BattleSquad& heroSquad) {
    if (!json) return;
    InitSyncUnitExpInfo();
    for (const BattleSquadSlot& slot : heroSquad.squad) {
        if (!slot.IsExistUnit() || slot.member_type == BattleSquadSlot::MEMBER_TYPE::FRIEND) continue;
        if (const JSONRef total = json[std::to_string(slot.unit_id)])
            syncUnitExpInfo.push_back({slot.unit_id, total.Int32()});
    }
}

}  // namespace gh
