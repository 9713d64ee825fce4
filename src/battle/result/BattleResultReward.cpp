/*
 * Collects what a battle gave into a fixed array and answers questions by walking its filled part.
 * A new reward first tries to join an entry of its kind, and just those that can't join go on to
 * the story report and a free slot. Sums such as the gold from boxes are worked out anew at each
 * call, so no total has to be kept in step with the entries. The heroes' experience is a list of
 * its own, which InitRewardItems leaves alone.
 */
#include "battle/result/BattleResultReward.h"

#include <algorithm>
#include <string>

#include "battle/loop/Battle.h"
#include "battle/result/RewardReports.h"
#include "battle/squads/BattleSquad.h"
#include "core/SaturatingAdd.h"
#include "data/schema/DungeonRows.h"
#include "engine/text/JSONObject.h"
#include "features/equipment/EquipmentManager.h"
#include "features/jewels/JewelManager.h"

namespace gh {

namespace {

// Fragments also need the same rsc_id, while the boxes, cores, stones and points join by type
// alone. Other types, equipment and jewels among them, keep one entry per piece, because
// FindEquipment and FindJewel look a piece up by the entry's id.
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

std::shared_ptr<QFEquipmentInstance> BattleResultReward::reward_item::FindEquipment() const {
    return type == BattleLoot::DROP_TYPE::EQUIPMENT ? EquipmentManager::GetEquipment(id, kAnyOwner) : nullptr;
}

std::shared_ptr<QFJewelInstance> BattleResultReward::reward_item::FindJewel() const {
    return type == BattleLoot::DROP_TYPE::JEWEL ? JewelManager::GetJewel(id, kAnyOwner) : nullptr;
}

// --- Recording

void BattleResultReward::InitRewardItems() {
    gold = crystal = energy = 0;
    reward_items = {};
    m_reward_item_count = 0;
}

void BattleResultReward::AddReward_RSC_ID(int64_t id, int32_t rsc_id, BattleLoot::DROP_TYPE type, bool byBooster,
                                          int32_t count) {
    // The values follow the order of reward_item's fields, in which count comes before byBooster,
    // unlike the parameters here.
    const reward_item reward{id, rsc_id, type, count, byBooster};
    if (Merge(reward)) return;
    // In the story a refusal by ReportStoryDrop keeps the reward out of the list. Merged rewards
    // have returned by now, so they are not reported again.
    if (Battle::Category() == DUNGEON_CATEGORY::NORMAL && !RewardReports::ReportStoryDrop(reward)) return;
    if (m_reward_item_count < booster_reward_item_max) reward_items[m_reward_item_count++] = reward;
}

bool BattleResultReward::Merge(const reward_item& reward) {
    for (reward_item& entry : std::span(reward_items).first(m_reward_item_count)) {
        if (!SharesAnEntry(entry, reward)) continue;
        // Just the count grows; the entry keeps the id and the flag of the first reward. Counts of
        // 20 and 5 give one entry of 25.
        entry.count = SaturatingAdd(entry.count, reward.count);
        return true;
    }
    return false;
}

// --- Sums

bool BattleResultReward::HaveBoosterReward() const {
    return std::ranges::any_of(RewardItems(), &reward_item::byBooster);
}

int32_t BattleResultReward::CountOf(BattleLoot::DROP_TYPE type, std::optional<int32_t> rsc_id) const {
    int32_t sum = 0;
    for (const reward_item& entry : RewardItems()) {
        // Without an rsc_id every entry of the type counts.
        if (entry.type == type && (!rsc_id || entry.rsc_id == rsc_id)) sum = SaturatingAdd(sum, entry.count);
    }
    return sum;
}

int32_t BattleResultReward::GetGoldFromGoldBox() const {
    return CountOf(BattleLoot::DROP_TYPE::GOLD_BOX);
}

int32_t BattleResultReward::GetPowerupStoneAndBlessedPowerupStone() const {
    return SaturatingAdd(CountOf(BattleLoot::DROP_TYPE::POWERUP_STONE),
                         CountOf(BattleLoot::DROP_TYPE::BLESSED_POWERUP_STONE));
}

int32_t BattleResultReward::Get5_6BlessedUnitTicketFragment() const {
    return CountOf(BattleLoot::DROP_TYPE::UNIT_TICKET_FRAGMENT, 70310);
}

int32_t BattleResultReward::Get6BlessedUnitTicketFragment() const {
    return CountOf(BattleLoot::DROP_TYPE::UNIT_TICKET_FRAGMENT, 70320);
}

// --- The heroes' experience

const SyncUnitExpInfo* BattleResultReward::FindSyncUnitExpInfo(int64_t unit_id) const {
    const auto found = std::ranges::find(syncUnitExpInfo, unit_id, &SyncUnitExpInfo::unit_id);
    return found == syncUnitExpInfo.end() ? nullptr : &*found;
}

void BattleResultReward::SetSyncUnitExpInfo(JSONRef json, const BattleSquad& heroSquad) {
    // A null object leaves the earlier list as it is. Otherwise the list is rebuilt, and a hero
    // whose id is not a key gets no entry, so FindSyncUnitExpInfo returns null for it.
    if (json.IsNull()) return;
    InitSyncUnitExpInfo();
    for (const BattleSquadSlot* slot : heroSquad.Occupied()) {
        if (slot->member_type == BattleSquadSlot::MEMBER_TYPE::FRIEND) continue;
        // The keys are the ids as decimal text: hero 4711 is found under "4711".
        if (const JSONRef total = json[std::to_string(slot->unit_id)]; !total.IsNull())
            syncUnitExpInfo.push_back({slot->unit_id, total.Int32()});
    }
}

}  // namespace gh
