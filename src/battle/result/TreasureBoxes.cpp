#include "battle/result/TreasureBoxes.h"

#include <algorithm>
#include <array>

#include "battle/result/BattleResultReward.h"
#include "data/schema/EquipmentRows.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/growth/QFAdvancesSoulInstance.h"
#include "features/jewels/QFJewelInstance.h"

namespace gh::TreasureBoxes {

namespace {

using Drop = BattleLoot::DROP_TYPE;
using Reward = BattleResultReward::reward_item;

// The boxes of gear, by its grade from 1: for a box that stands alone, and for the two of a battle with a booster.
using Series = std::array<int, 5>;
constexpr Series kAlone{1, 2, 3, 4, 13}, kBesideBooster{5, 6, 7, 8, 14}, kOfBooster{9, 10, 11, 12, 15};

// A grade that the series lacks has no box.
Boxes ByGrade(const BattleResultReward& reward, int32_t (*gradeOf)(const BattleResultReward&, bool byBooster)) {
    Boxes boxes;
    const auto add = [&](const Series& series, bool byBooster) {
        const int32_t grade = gradeOf(reward, byBooster);
        if (grade >= 1 && grade <= std::ssize(series)) boxes.push_back(series[grade - 1]);
    };
    add(reward.HaveBoosterReward() ? kBesideBooster : kAlone, false);
    if (reward.HaveBoosterReward()) add(kOfBooster, true);
    return boxes;
}

int32_t RarityOfFirstPiece(const BattleResultReward& reward, bool byBooster) {
    for (const Reward& entry : reward.RewardItems()) {
        if (entry.type != Drop::EQUIPMENT || entry.byBooster != byBooster) continue;
        const auto piece = entry.FindEquipment();
        return piece && piece->RSC() ? piece->RSC()->equipment_rarity : 1;
    }
    return 1;
}

int32_t GradeOfBestJewel(const BattleResultReward& reward, bool byBooster) {
    int32_t level = 1;
    for (const Reward& entry : reward.RewardItems()) {
        const auto jewel = entry.byBooster == byBooster ? entry.FindJewel() : nullptr;
        if (jewel) level = std::max(level, jewel->powerup_lv);
    }
    return level > 6 ? 0 : std::min(level, 4);
}

bool IsRareSoul(const Reward& entry) {
    if (entry.type != Drop::UNIT_ADVANCES_SOUL) return false;
    const AdvancesSoul* soul = FindGoodsRow(&GhRSC::advances_soul, entry.rsc_id);
    return soul && soul->rarity == 1;
}

Boxes ByLuck(bool isGreat, bool isGood) {
    return {isGreat ? 4 : isGood ? 3 : 2};
}

}  // namespace

Boxes ForEquipment(const BattleResultReward& reward) {
    return ByGrade(reward, RarityOfFirstPiece);
}

Boxes ForJewels(const BattleResultReward& reward) {
    return ByGrade(reward, GradeOfBestJewel);
}

Boxes ForSouls(const BattleResultReward& reward) {
    return ByLuck(std::ranges::any_of(reward.RewardItems(), IsRareSoul), false);
}

Boxes ForEvent(const BattleResultReward& reward, BattleInfo::EventDungeonType type) {
    using enum BattleInfo::EventDungeonType;
    const int32_t gold = reward.GetGoldFromGoldBox(), stones = reward.GetPowerupStoneAndBlessedPowerupStone();
    switch (type) {
        case Gold: return ByLuck(gold >= 20000, gold >= 12000);
        case PowerupStone: return ByLuck(stones >= 36, stones >= 21);
        case BlessedUnit:
            return ByLuck(reward.Get6BlessedUnitTicketFragment() > 0, reward.Get5_6BlessedUnitTicketFragment() > 0);
        default: return {};
    }
}

Boxes ForPets(const BattleResultReward& reward, int32_t floor) {
    const auto rewards = reward.RewardItems();
    return std::ranges::find(rewards, Drop::PET_TICKET, &Reward::type) != rewards.end() ? Boxes{4} : ForFloor(floor);
}

Boxes ForFloor(int32_t floor) {
    return floor >= 1 && floor <= 3 ? Boxes{floor} : Boxes{};
}

Boxes ForWorldBoss(const BattleResultReward& reward, int32_t waveReached) {
    if (reward.MainRewardItem().type == Drop::EQUIPMENT) return {4};
    return {std::clamp(waveReached / 2 + 1, 1, 4)};
}

Boxes ForWorldRaid(const BattleResultReward& reward, int32_t wavesCleared) {
    return {std::min(std::clamp(wavesCleared, 1, 4) + (reward.RewardItems().size() >= 2), 4)};
}

}  // namespace gh::TreasureBoxes
