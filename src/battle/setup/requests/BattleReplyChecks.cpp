#include "battle/setup/requests/BattleReplyChecks.h"

#include <algorithm>
#include <set>

#include "battle/hero/QFUnitInstance.h"
#include "battle/result/BattleResultReward.h"
#include "battle/setup/BattleEnemy.h"
#include "engine/text/Format.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/heroes/UnitManager.h"
#include "net/replies/Reading.h"
#include "player/UserStat.h"

namespace gh::BattleReplies {

namespace {

// Far above anything in the game, and low enough for the formulas and sums that they go into.
constexpr int32_t kHighestRank = 999, kLargestGain = 100'000'000;

void Expect(bool holds, std::string_view fault) {
    if (!holds) throw FormatError(Format("the reply has {0}", fault));
}

void ExpectWithin(int64_t number, std::string_view key, int32_t least, int32_t most) {
    if (number < least || number > most) throw FormatError(Format("the reply has {0} for \"{1}\"", number, key));
}

void RequireSoundEnemy(const QFUnitInstance& enemy) {
    Expect(enemy.id < 0, "an enemy with a hero's id");
    Expect(enemy.RSC(), "an enemy of an unknown kind");
    for (const int32_t rank : {enemy.lv, enemy.quality_now, enemy.powerup_lv})
        Expect(rank >= 0 && rank <= kHighestRank, "an enemy of absurd strength");
    for (const auto& piece : {enemy.equiped_weapon, enemy.equiped_armor, enemy.equiped_accessory})
        Expect(!piece || piece->RSC(), "an enemy with unknown equipment");
}

}  // namespace

void RequireWithin(JSONRef json, std::string_view key, int32_t least, int32_t most) {
    if (const JSONRef number = json[key]; !number.IsNull()) ExpectWithin(number.Int64(), key, least, most);
}

// --- The start

void RequireSoundWave(JSONRef sent, const BattleEnemy& wave) {
    std::set<int64_t> ids, places;
    for (const BattleEnemyUnitInfo* placement : wave.battleEnemyUnitInfoList) {
        RequireSoundEnemy(*placement->Unit());
        ids.insert(placement->unitid);
        places.insert(placement->pos);
    }
    const auto placed = std::ranges::count_if(CommonPacket::Elements(sent["unit_info_list"]),
                                              [](JSONRef placement) { return placement["unit_id"].Int64() != 0; });
    Expect(placed > 0, "a wave without enemies");
    Expect(std::ssize(ids) == placed && std::ssize(places) == placed, "enemies who can't take their places");
}

// --- The end

void RequireSoundLevel(JSONRef reply) {
    RequireWithin(reply, "level", 1, kHighestRank);
    RequireWithin(reply["reward"], "user_exp", 0, kLargestGain);
}

void RequireSoundGains(JSONRef reply) {
    constexpr int32_t kMostStars = 3;
    RequireWithin(reply, "star", 0, kMostStars);
    for (const std::string_view gain : {"unit_exp", "user_gold", "crystal_win_first", "crystal_perfect"})
        RequireWithin(reply["reward"], gain, 0, kLargestGain);
    for (const auto [hero, total] : reply["unit_experience"].Members()) ExpectWithin(total.Int64(), hero, 0, INT32_MAX);
    for (const JSONRef master : CommonPacket::ElementsWith("unit_id", reply["master"]))
        Expect(UnitManager::GetUnit(master["unit_id"].Int64(), UserStat::MyStat().Userid) != nullptr,
               "a reward for an unknown hero");
}

void RequireSoundItems(const BattleResultReward& reward) {
    for (const auto& item : reward.RewardItems())
        Expect(item.count >= 0 && item.count <= kLargestGain, "a reward of an absurd amount");
}

}  // namespace gh::BattleReplies
