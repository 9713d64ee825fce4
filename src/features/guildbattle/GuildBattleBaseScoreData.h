#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "engine/text/JSONRecord.h"
#include "features/arena/RankerInfo.h"

namespace gh {

// One attack on a base.
class GuildBattleBaseScoreData {
public:
    struct OffencePartyInfo {
        std::vector<int32_t> memberRscIds;
        int32_t petRscId = 0;

        void Fields(auto&& f) { f("unit_rsc_id", memberRscIds), f("pet_rsc_id", petRscId); }
    };

    int64_t offence_user_id = 0, offence_platform_id = 0;
    std::string offence_nickname;
    int32_t offence_level = 1;
    RankerInfo::ArenaGrade offence_past_group = RankerInfo::ArenaGrade::None;
    int32_t offence_raid_winner = 0;  // Above 0 for a winner of the world raid.
    int64_t defence_user_id = 0, defence_platform_id = 0;
    std::string defence_nickname;
    int32_t defence_level = 1;
    RankerInfo::ArenaGrade defence_past_group = RankerInfo::ArenaGrade::None;
    int32_t defence_raid_winner = 0;
    int32_t battle_result = 0;  // 1 for a victory.
    int32_t opened_wave = 0;    // How many of the defender's parties were beaten.
    int32_t contribution = 0;   // The points that it has taken.
    int64_t date_add_time = 0;
    std::map<int32_t, OffencePartyInfo> offence_party;  // By party id, from 11; older attacks have none.

    bool IsWon() const { return battle_result == 1; }

    void Fields(auto&& f) {
        f("offence_user_id", offence_user_id), f("offence_platform_id", offence_platform_id);
        f("offence_nickname", offence_nickname), f("offence_level", offence_level);
        f("offence_past_group", offence_past_group), f("offence_raid_winner", offence_raid_winner);
        f("defence_user_id", defence_user_id), f("defence_platform_id", defence_platform_id);
        f("defence_nickname", defence_nickname), f("defence_level", defence_level);
        f("defence_past_group", defence_past_group), f("defence_raid_winner", defence_raid_winner);
        f("battle_result", battle_result), f("opened_wave", opened_wave), f("contribution", contribution);
        f("date_add_time", AsDate(date_add_time)), f("offence_party", offence_party);
    }
};

// Today's attacks on the bases of one map, the oldest first.
class GuildBattleBaseScoreListData {
public:
    static constexpr int32_t max_ambrel_photo = 2;

    void Init() { baseScoreDataList.clear(); }
    void SetJsonToData(JSONRef json);

    const std::vector<GuildBattleBaseScoreData>& GetBattleBaseScoreDataToBattleIndex(int32_t battleIndex) const;
    // The first who have won every wave of the base, at most two.
    std::vector<int64_t> GetAmbrelPlatformId(int32_t battleIndex) const;
    std::string GetUserNickNameToPlatoformId(int32_t battleIndex, int64_t platformId) const;

private:
    std::map<int32_t, std::vector<GuildBattleBaseScoreData>> baseScoreDataList;
};

}  // namespace gh
