/*
 * Holds the attacks on each base of one map, by base index, and picks out those worth showing.
 * SetJsonToData replaces everything and sorts each base's attacks by date, and the lookups rely on
 * that order: the first match is the oldest.
 */
#include "features/guildbattle/GuildBattleBaseScoreData.h"

#include <algorithm>

#include "features/guild/GuildDataManager.h"

namespace gh {

void GuildBattleBaseScoreListData::SetJsonToData(JSONRef json) {
    Init();
    ReadJSON(json["guild_battle_defence_log_info"], baseScoreDataList);
    for (auto& [index, attacks] : baseScoreDataList)
        std::ranges::sort(attacks, {}, &GuildBattleBaseScoreData::date_add_time);
}

const std::vector<GuildBattleBaseScoreData>& GuildBattleBaseScoreListData::GetBattleBaseScoreDataToBattleIndex(
    int32_t battleIndex) const {
    // Static, so that the reference returned for a base without attacks stays valid after the
    // call.
    static const std::vector<GuildBattleBaseScoreData> kNone;
    const auto attacks = baseScoreDataList.find(battleIndex);
    return attacks == baseScoreDataList.end() ? kNone : attacks->second;
}

// Both maps have the same bases.
std::vector<int64_t> GuildBattleBaseScoreListData::GetAmbrelPlatformId(int32_t battleIndex) const {
    std::vector<int64_t> ids;
    const GuildBattleBaseData* base = GuildDataManager::guildBattleMyInfo().defenceStageList.GetBaseData(battleIndex);
    if (!base) return ids;
    for (const GuildBattleBaseScoreData& attack : GetBattleBaseScoreDataToBattleIndex(battleIndex)) {
        // Waves worth 10, 20 and 30 ask for a contribution of at least 60. As the attacks run from
        // the oldest, the cap keeps the earliest ones.
        if (attack.contribution >= base->GetTotalWaveContribution() && std::ssize(ids) < max_ambrel_photo)
            ids.push_back(attack.offence_platform_id);
    }
    return ids;
}

std::string GuildBattleBaseScoreListData::GetUserNickNameToPlatoformId(int32_t battleIndex, int64_t platformId) const {
    const auto& attacks = GetBattleBaseScoreDataToBattleIndex(battleIndex);
    const auto attack = std::ranges::find(attacks, platformId, &GuildBattleBaseScoreData::offence_platform_id);
    return attack == attacks.end() ? "" : attack->offence_nickname;
}

}  // namespace gh
