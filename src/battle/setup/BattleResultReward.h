#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <vector>

#include "battle/setup/BattleLoot.h"
#include "engine/base/Pending.h"

namespace gh {

class BattleSquad;
class JSONRef;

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

        bool operator==(const reward_item&) const = default;
    };

    static constexpr int32_t booster_reward_item_max = 10;

    int32_t exp = 0;  // For each hero.
    int32_t gold = 0, crystal = 0, energy = 0;
    int32_t perfect_win_crystal = 0, first_win_crystal = 0;
    std::vector<SyncUnitExpInfo> syncUnitExpInfo;

    void InitRewardItems();
    // Boxes, fragments and the like join an entry of their kind. What finds no free entry is not shown.
    void AddReward_RSC_ID(int64_t id, int32_t rsc_id, BattleLoot::DROP_TYPE type, bool byBooster, int32_t count);
    std::span<const reward_item> RewardItems() const { return std::span(reward_items).first(m_reward_item_count); }

    void InitSyncUnitExpInfo() { syncUnitExpInfo.clear(); }
    // Takes the experience of the player's own heroes in the squad from an object that has it by hero id.
    void SetSyncUnitExpInfo(JSONRef json, const BattleSquad& heroSquad);

private:
    bool Merge(const reward_item& reward);
    // Counts a drop of a story stage towards achievements and guild missions.
    static void ReportProgress(const reward_item& reward) { Pending("BattleResultReward::ReportProgress", reward); }

    std::array<reward_item, booster_reward_item_max> reward_items;
    int32_t m_reward_item_count = 0;
};

}  // namespace gh
