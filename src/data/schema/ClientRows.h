#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "data/schema/MetaInfo.h"
#include "data/schema/RowMap.h"

namespace gh {

// How often the client refreshes what it keeps of the server's data.
struct GameDBProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1068;

    int32_t manager_on = 0;  // not 0: the periodic refresh is on
    int32_t dungeon_db_tower = 0;
    int32_t friend_db_list = 0;
    int32_t rank_db_state = 0;
    int32_t rank_db_matching_list = 0;
    int32_t rank_db_matching_log_list = 0;
    int32_t rank_db_rank_top = 0;
    int32_t rank_db_rank_friend = 0;
    int32_t boss_db_state = 0;
    int32_t boss_db_rank_top = 0;
    int32_t boss_db_rank_friend = 0;
    int32_t event_db_fix = 0;

    void Fields(auto& f) {
        f(1, "manager_on", manager_on);
        f(2, "dungeon_db_tower", dungeon_db_tower);
        f(3, "friend_db_list", friend_db_list);
        f(4, "rank_db_state", rank_db_state);
        f(5, "rank_db_matching_list", rank_db_matching_list);
        f(6, "rank_db_matching_log_list", rank_db_matching_log_list);
        f(7, "rank_db_rank_top", rank_db_rank_top);
        f(8, "rank_db_rank_friend", rank_db_rank_friend);
        f(9, "boss_db_state", boss_db_state);
        f(10, "boss_db_rank_top", boss_db_rank_top);
        f(11, "boss_db_rank_friend", boss_db_rank_friend);
        f(12, "event_db_fix", event_db_fix);
    }
};

struct OptimizationProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1103;

    int32_t pet_ui_clear_count = 0;
    int32_t pet_popup_clear_count = 0;

    void Fields(auto& f) {
        f(1, "pet_ui_clear_count", pet_ui_clear_count);
        f(2, "pet_popup_clear_count", pet_popup_clear_count);
    }
};

// Switches of client functions, by name.
struct UpdateFunctionControlProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1157;

    RowMap<std::string, int32_t> tDic;

    int32_t GetFunctionValue(std::string_view func_name) const;  // -1 for an unknown name.

    void Fields(auto& f) { f(1, "tDic", tDic); }
};

// The content revision that belongs to a version of the client.
struct VersionAsset {
    int32_t platform = 0;
    std::optional<std::string> app_version;
    int32_t revision = 0;
    int32_t number_of_files = 0;

    void Fields(auto& f) {
        f(1, "platform", platform);
        f(2, "app_version", app_version);
        f(3, "revision", revision);
        f(4, "number_of_files", number_of_files);
    }
};

struct VersionAssetProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1040;

    RowMap<std::string, VersionAsset> and_dic;  // by the client's version text
    RowMap<std::string, VersionAsset> ios_dic;

    void Fields(auto& f) {
        f(1, "and_dic", and_dic);
        f(2, "ios_dic", ios_dic);
    }
};

// When a village is shown.
struct VillageTimeData {
    int32_t village_id = 0;
    std::string start;
    std::string end;
    int32_t priority = 0;

    void Fields(auto& f) {
        f(1, "village_id", village_id);
        f(2, "start", start);
        f(3, "end", end);
        f(4, "priority", priority);
    }
};

struct VillageProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1102;

    std::vector<VillageTimeData> tList;

    void Fields(auto& f) { f(1, "tList", tList); }
};

struct PushMsg {
    std::optional<std::string> title;
    std::optional<std::string> msg;

    void Fields(auto& f) {
        f(1, "title", title);
        f(2, "msg", msg);
    }
};

// A local notification in every language.
struct PushMsgInfo {
    RowMap<std::string, PushMsg> tDic;  // by language code
    int32_t push_type = 0;
    int32_t push_after = 0;

    const PushMsg* GetMsg(std::string_view lancode) const { return tDic.Find(lancode); }

    void Fields(auto& f) {
        f(1, "tDic", tDic);
        f(2, "push_type", push_type);
        f(3, "push_after", push_after);
    }
};

struct PushMsgInfoProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1057;

    RowMap<int32_t, PushMsgInfo> tDic;

    const PushMsgInfo* GetMsgInfo(int32_t push_id) const { return tDic.Find(push_id); }

    void Fields(auto& f) { f(1, "tDic", tDic); }
};

}  // namespace gh
