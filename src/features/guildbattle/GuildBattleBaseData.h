#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/text/JSONRecord.h"
#include "features/arena/RankerInfo.h"

namespace gh {

struct GuildBattleUniStageInfo;

namespace QFGuild {

enum class GUILD_BATTLE_BASE_STATE : int32_t {
    NORMAL,
    LOCK,    // Until the gate before it has fallen.
    OCCUPY,  // Taken, or without a defender.
};
enum class BASE_OWNER : int32_t { MY, ENEMY };

}  // namespace QFGuild

// Who defends a base.
struct GuildBattleBaseUserInfoData {
    int64_t platform_uid = 0;
    std::string nickName;
    int32_t level = 1;
    RankerInfo::ArenaGrade past_group = RankerInfo::ArenaGrade::None;
    int32_t is_world_raid_reward = 0;  // Above 0 for a winner of the world raid.

    void Fields(auto&& f) {
        f("platform_uid", platform_uid), f("nickname", nickName), f("level", level), f("past_group", past_group);
        f("raid_winner", is_world_raid_reward);
    }
};

// A guild mate who is attacking a base.
struct GuildBattleNotiData {
    static constexpr int64_t checkTime = 600;  // An attack that is never heard of again has ended by then.

    int64_t user_id = 0;
    int64_t date_start_time = 0;

    bool IsNoti() const;
    void Fields(auto&& f) { f("user_id", user_id), f("date_start_time", AsDate(date_start_time)); }
};

// One base on a guild battle's map.
class GuildBattleBaseData {
public:
    static constexpr int32_t opendWaveMax = 3;

    const GuildBattleUniStageInfo* stageInfo = nullptr;
    int32_t battle_index = 0;
    QFGuild::GUILD_BATTLE_BASE_STATE base_state = QFGuild::GUILD_BATTLE_BASE_STATE::LOCK;
    bool isGate = false;  // Others open when it falls.
    int64_t defence_userId = 0;
    GuildBattleBaseUserInfoData user_info;
    int32_t occupy_state = 0;  // How many of the defender's parties are known.
    int32_t occupy_count = 0;  // The points that attacks have taken from it.

    GuildBattleBaseData(const GuildBattleUniStageInfo& row, bool gate);

    int32_t GetLife() const;
    int32_t GetTotalWaveContribution() const;  // What an attack that wins every wave takes.
    bool IsOccupied() const { return base_state == QFGuild::GUILD_BATTLE_BASE_STATE::OCCUPY; }
    void DeleteBaseData();  // There is nobody to fight, so it counts as taken.

    void SetJsonToData(JSONRef json);

    // --- The guild mates who attack it now

    int32_t battle_noti_count() const { return static_cast<int32_t>(noti_data_list.size()); }
    void SetJsonToBattleNotiData(JSONRef json);
    bool AddNotiDataToUserId(int64_t userId);     // False for one who is there already.
    bool RemoveNotiDataToUserId(int64_t userId);  // False for one who is not.
    bool IsNotiDataToUserId(int64_t userId) const;
    bool IsNotiDataUpdate();  // Drops those that are over, and answers whether there were any.

    // --- The heroes whom its defender lends to whoever attacks the opponent's base of the same number

    bool IsDispatchUpdate() const;  // They are to be asked for.
    const std::vector<int64_t>& GetBaseDispatchUnitList() const { return baseDispatchUnit; }
    void SetJsonToBaseUnitInfoData(std::vector<int64_t> heroIds);

    void Fields(auto&& f) {
        f("defence_user_id", defence_userId), f("occupy_state", occupy_state), f("occupy_count", occupy_count);
    }

private:
    std::vector<GuildBattleNotiData> noti_data_list;
    std::vector<int64_t> baseDispatchUnit;
    int64_t baseDispatchUnitUpdateTime = 0;
};

}  // namespace gh
