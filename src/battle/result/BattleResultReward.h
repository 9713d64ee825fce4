#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "battle/setup/BattleLoot.h"

namespace gh {

class BattleSquad;
class JSONRef;
class QFEquipmentInstance;
class QFJewelInstance;

// A hero's total experience after the battle, as the server reports it.
struct SyncUnitExpInfo {
    int64_t unit_id = 0;
    int32_t syncExp = 0;
};

// What one battle gave, for the result screen.
class BattleResultReward {
public:
    struct reward_item {
        int64_t id = 0;  // Of a hero or of gear; for souls, power-up tickets and transcend stones the goods type.
        int32_t rsc_id = 0;
        BattleLoot::DROP_TYPE type = BattleLoot::DROP_TYPE::NONE;
        int32_t count = 0;
        bool byBooster = false;

        // The thing itself; none for a reward of another type, and once it is sold.
        std::shared_ptr<QFEquipmentInstance> FindEquipment() const;
        std::shared_ptr<QFJewelInstance> FindJewel() const;

        bool operator==(const reward_item&) const = default;
    };

    static constexpr int32_t booster_reward_item_max = 10;

    int32_t exp = 0;  // For each hero.
    int32_t gold = 0, crystal = 0, energy = 0;
    int32_t perfect_win_crystal = 0, first_win_crystal = 0;
    int32_t pvp_score = 0, pvp_total = 0, honor_point = 0;  // The total is the score that the player has then.
    int32_t guild_point = 0, guild_flag = 0;
    std::vector<SyncUnitExpInfo> syncUnitExpInfo;

    void InitRewardItems();
    // Boxes, fragments and the like join an entry of their kind. What finds no free entry is not shown.
    void AddReward_RSC_ID(int64_t id, int32_t rsc_id, BattleLoot::DROP_TYPE type, bool byBooster, int32_t count);
    std::span<const reward_item> RewardItems() const { return std::span(reward_items).first(m_reward_item_count); }
    const reward_item& MainRewardItem() const { return reward_items[0]; }
    bool HaveBoosterReward() const;
    int32_t GetGoldFromGoldBox() const;
    int32_t GetPowerupStoneAndBlessedPowerupStone() const;
    int32_t Get5_6BlessedUnitTicketFragment() const;
    int32_t Get6BlessedUnitTicketFragment() const;

    void InitSyncUnitExpInfo() { syncUnitExpInfo.clear(); }
    // Takes the experience of the player's own heroes in the squad from an object that has it by hero id.
    void SetSyncUnitExpInfo(JSONRef json, const BattleSquad& heroSquad);
    const SyncUnitExpInfo* FindSyncUnitExpInfo(int64_t unit_id) const;

private:
    bool Merge(const reward_item& reward);
    int32_t CountOf(BattleLoot::DROP_TYPE type, std::optional<int32_t> rsc_id = {}) const;

    std::array<reward_item, booster_reward_item_max> reward_items;
    int32_t m_reward_item_count = 0;
};

}  // namespace gh
