#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "features/guildbattle/GuildBattleBaseScoreData.h"
#include "features/guildbattle/GuildBattleInfo.h"
#include "features/guildbattle/GuildBattleSimpleData.h"

namespace gh {

struct GuildMember;

// How one day has ended for the guild, on one of the two maps.
struct GuildBattleRecordData {
    enum class RECORD_LOG_TYPE : int32_t { ATTACK = 1, DEFENCE = 2 };
    enum class RECORD_BATTLE_RESULT : int32_t { WIN = 1, LOSE = 2 };

    int64_t guild_id = 0;
    int32_t daily_id = 0;  // The later the day, the higher.
    RECORD_LOG_TYPE log_type{};
    int32_t flag_count = 0;  // Won in an attack, lost in a defence.
    RECORD_BATTLE_RESULT battle_result{};
    int32_t enemy_server_id = 0;  // Server-side.
    int32_t enemy_guild_id = 0;
    std::string enemy_guild_name;
    int32_t enemy_guild_mark = 0;
    int32_t league = 0;

    void Fields(auto&& f) {
        f("guild_id", guild_id), f("daily_id", daily_id), f("log_type", log_type), f("flag_count", flag_count);
        f("battle_result", battle_result), f("enemy_server_id", enemy_server_id);
        f("enemy_guild_id", enemy_guild_id), f("enemy_guild_name", enemy_guild_name);
        f("enemy_guild_mark", enemy_guild_mark), f("league", league);
    }
};

// Today's attacks by the guild, or on it.
class GuildBattleRecordDataList {
public:
    enum class RECORD_SORT_TYPE { TIME, USER };
    enum class RECORD_TYPE { ATTACK, DEFENCE };

    std::vector<GuildBattleBaseScoreData> recordList;

    explicit GuildBattleRecordDataList(RECORD_TYPE type) : currentRecordType(type) {}

    void Init();
    void SetJsonToData(JSONRef days);  // Keeps the order that was chosen.
    RECORD_SORT_TYPE SortType() const { return currentSortType; }
    void SortRecord(RECORD_SORT_TYPE order);  // The newest first, or the player's own and then by names.

private:
    const RECORD_TYPE currentRecordType;
    RECORD_SORT_TYPE currentSortType = RECORD_SORT_TYPE::TIME;
};

// What a member of the guild has done.
class GuildBattleRecordMemberInfoData {
public:
    int64_t userId = 0, platformId = 0;
    std::string userName;
    int32_t userLevel = 0;
    RankerInfo::ArenaGrade userRank = RankerInfo::ArenaGrade::None;
    int32_t raid_winner = 0;
    int32_t isJoinCheck = 0;                                         // Above 0 with a complete defence,
    int32_t isJoinEntry = 0;                                         // and while defending a base.
    int32_t contribution = 0;                                        // This week.
    int32_t attackWin = 0, attackLose = 0, defWin = 0, defLose = 0;  // Today.

    int32_t GetOffenceCount() const;  // The attacks that are left today.
    std::string GetAttRecordStr() const { return RecordText(attackWin, attackLose); }
    std::string GetDefRecordStr() const { return RecordText(defWin, defLose); }

    void Fields(auto&& f) {
        f("offence_count", offenceCount), f("date_update_offence_count", AsDate(update_offenceCount_time));
        f("battle_join_check", isJoinCheck), f("battle_join_entry", isJoinEntry), f("past_group", userRank);
        f("contribution_week", contribution), f("raid_winner", raid_winner);
    }

private:
    static std::string RecordText(int32_t won, int32_t lost);

    int32_t offenceCount = 0;
    int64_t update_offenceCount_time = 0;  // When it was last changed.
};

// The history of the guild's battles.
class GuildBattleRecordInfoData : public GuildBattleSimpleData {
public:
    using Lists = GuildBattleRecordDataList;

    std::vector<GuildBattleRecordData> recordListData;  // The latest day first, its attack before its defence.
    Lists defenceListData{Lists::RECORD_TYPE::DEFENCE}, attackListData{Lists::RECORD_TYPE::ATTACK};
    GuildBattleInfo defence_guild_info;                           // The guild that the player's guild attacks,
    GuildBattleInfo offence_guild_info;                           // and its attacker. Without one, the id is 0.
    std::vector<GuildBattleRecordMemberInfoData> memberDataList;  // The player first, then by contribution.

    void Init(SERVER_TYPE server = SERVER_TYPE::DEFAULT_SERVER) override;

protected:
    std::shared_ptr<QFNetResult> Ask(SERVER_TYPE server, bool isLocked) override;
    void SetJsonToData(JSONRef json) override;
    void SetUI() override;

private:
    void ReadMembers(JSONRef entries);
};

}  // namespace gh
