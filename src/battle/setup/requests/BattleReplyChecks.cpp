#include "battle/setup/requests/BattleReplyChecks.h"

#include <algorithm>
#include <set>

#include "battle/hero/QFUnitInstance.h"
#include "battle/result/BattleResultReward.h"
#include "battle/setup/BattleEnemy.h"
#include "battle/setup/BattleInfo.h"
#include "data/schema/EquipmentRows.h"
#include "data/schema/JewelRows.h"
#include "data/schema/RuneRows.h"
#include "engine/text/Format.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/heroes/UnitManager.h"
#include "net/replies/Reading.h"
#include "player/GoodsRows.h"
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

// Other goods have an icon even when their kind is unknown.
bool IsKnown(BattleLoot::DROP_TYPE type, int32_t rscId) {
    using enum BattleLoot::DROP_TYPE;
    switch (type) {
        case UNIT: return FindGoodsRow(&GhRSC::unit, rscId) != nullptr;
        case EQUIPMENT: return FindGoodsRow(&GhRSC::equipment, rscId) != nullptr;
        case JEWEL: return FindGoodsRow(&GhRSC::jewel, rscId) != nullptr;
        case RUNE: return FindGoodsRow(&GhRSC::rune, rscId) != nullptr;
        default: return true;
    }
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

void RequireKeys(JSONRef json, std::initializer_list<std::string_view> keys) {
    for (const std::string_view key : keys) {
        if (!json.HasField(key)) throw NullReferenceError(Format("the reply lacks \"{0}\"", key));
    }
}

void RequireWithin(JSONRef json, std::string_view key, int32_t least, int32_t most) {
    ExpectWithin(json[key].Int64(), key, least, most);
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
                                              [](JSONRef placement) { return placement["unit_id"].Int64Or(0) != 0; });
    Expect(placed > 0, "a wave without enemies");
    Expect(std::ssize(ids) == placed && std::ssize(places) == placed, "enemies who can't take their places");
}

void RequireKnownDrops() {
    for (const BattleLoot& drop : BattleInfo::Instance().m_battle_loot_list)
        Expect(IsKnown(drop.type, drop.rsc_id), "a drop of an unknown kind");
}

// --- The end

void RequireSoundLevel(JSONRef reply) {
    RequireWithin(reply, "level", 1, kHighestRank);
    RequireWithin(reply["reward"], "user_exp", 0, kLargestGain);
}

void RequireSoundGains(JSONRef reply) {
    constexpr int32_t kMostStars = 3;
    RequireWithin(reply, "star", 0, kMostStars);
    for (const std::string_view gain : {"unit_exp", "user_gold", "crystal_win_first", "crystal_perfect"}) {
        if (reply["reward"].HasField(gain)) RequireWithin(reply["reward"], gain, 0, kLargestGain);
    }
    if (const JSONRef totals = reply["unit_experience"]; !totals.IsNull()) {
        for (const auto [hero, total] : totals.Members()) ExpectWithin(total.Int64(), hero, 0, kLargestGain);
    }
    for (const JSONRef master : CommonPacket::ElementsWith("unit_id", reply["master"]))
        Expect(UnitManager::GetUnit(master["unit_id"].Int64(), UserStat::MyStat().Userid) != nullptr,
               "a reward for an unknown hero");
}

void RequireKnownPrize(JSONRef prize) {
    using enum BattleLoot::DROP_TYPE;
    constexpr struct {
        std::string_view list, kind;
        BattleLoot::DROP_TYPE type;
    } kThings[] = {
        {"unit", "unit_rsc_id", UNIT}, {"equipment", "equipment_rsc_id", EQUIPMENT}, {"jewel", "jewel_rsc_id", JEWEL}};
    if (!prize) return;
    for (const auto& [list, kind, type] : kThings) {
        for (const JSONRef thing : CommonPacket::Elements(prize[list]))
            Expect(IsKnown(type, thing[kind].Int32()), "a prize of an unknown kind");
    }
}

void RequireSoundItems(const BattleResultReward& reward) {
    for (const auto& item : reward.RewardItems()) {
        Expect(IsKnown(item.type, item.rsc_id), "a reward of an unknown kind");
        Expect(item.count >= 0 && item.count <= kLargestGain, "a reward of an absurd amount");
    }
}

}  // namespace gh::BattleReplies
