#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "data/schema/MetaInfo.h"
#include "data/schema/RowMap.h"

namespace gh {

struct CollectionData {
    int32_t goods_type = 0;
    int32_t rsc_id = 0;
    int32_t bless = 0;
    int32_t state = 0;

    void Fields(auto& f) {
        f(1, "goods_type", goods_type);
        f(2, "rsc_id", rsc_id);
        f(3, "bless", bless);
        f(4, "state", state);
    }
};

struct CollectionRewardData {
    int32_t reward_type = 0;
    int32_t reward_amount = 0;
    int32_t reward_rsc_id = 0;

    void Fields(auto& f) {
        f(1, "reward_type", reward_type);
        f(2, "reward_amount", reward_amount);
        f(3, "reward_rsc_id", reward_rsc_id);
    }
};

// A collection of goods, and the rewards for completing it.
struct CollectionInfoData {
    int32_t id = 0;
    int32_t index = 0;
    int32_t goods_count = 0;
    int32_t reward_count = 0;
    std::vector<CollectionData> goods_data;
    std::vector<CollectionRewardData> reward_data;
    std::optional<std::string> collection_name;

    void Fields(auto& f) {
        f(1, "id", id);
        f(2, "index", index);
        f(3, "goods_count", goods_count);
        f(4, "reward_count", reward_count);
        f(5, "goods_data", goods_data);
        f(6, "reward_data", reward_data);
        f(7, "collection_name", collection_name);
    }
};

struct CollectionProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1101;

    RowMap<int32_t, std::vector<CollectionInfoData>> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

struct CollectionUnitInfo {
    int32_t unit_rsc_id = 0;
    int32_t quality = 0;
    int32_t bless = 0;
    int32_t state = 0;

    void Fields(auto& f) {
        f(1, "unit_rsc_id", unit_rsc_id);
        f(2, "quality", quality);
        f(3, "bless", bless);
        f(4, "state", state);
    }
};

struct RewardInfo {
    int32_t goods_type = 0;
    int32_t amount = 0;
    int32_t rsc_id = 0;

    void Fields(auto& f) {
        f(1, "goods_type", goods_type);
        f(2, "amount", amount);
        f(3, "rsc_id", rsc_id);
    }
};

// A collection of heroes, and the rewards for completing it.
struct CollectionUnitData {
    int32_t id = 0;
    int32_t unit_count = 0;
    std::vector<CollectionUnitInfo> collection_unit_list;
    int32_t goods_count = 0;
    std::vector<RewardInfo> reward_info_list;
    int32_t index = 0;
    int32_t state = 0;
    std::optional<std::string> collection_name;
    int32_t event_id = 0;
    int64_t event_end_time = 0;
    int64_t event_start_time = 0;

    void Fields(auto& f) {
        f(1, "id", id);
        f(2, "unit_count", unit_count);
        f(3, "collection_unit_list", collection_unit_list);
        f(4, "goods_count", goods_count);
        f(5, "reward_info_list", reward_info_list);
        f(6, "index", index);
        f(7, "state", state);
        f(8, "collection_name", collection_name);
        f(9, "event_id", event_id);
        f(10, "event_end_time", event_end_time);
        f(11, "event_start_time", event_start_time);
    }
};

struct CollectionUnitProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1095;

    std::vector<CollectionUnitData> list;

    void Fields(auto& f) { f(1, "list", list); }
};

struct SummonCollectionGroup {
    int32_t mission_id = 0;
    int32_t type = 0;
    int32_t quality = 0;
    int32_t group = 0;
    int32_t count = 0;
    int32_t bless = 0;
    int32_t diff_attribute = 0;
    int32_t is_secret = 0;

    void Fields(auto& f) {
        f(1, "mission_id", mission_id);
        f(2, "type", type);
        f(3, "quality", quality);
        f(4, "group", group);
        f(5, "count", count);
        f(6, "bless", bless);
        f(7, "diff_attribute", diff_attribute);
        f(8, "is_secret", is_secret);
    }
};

struct SummonCollectionGroupProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1122;

    RowMap<int32_t, std::vector<SummonCollectionGroup>> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

struct SummonCollectionReward {
    int32_t mission_id = 0;
    int32_t provision_type_1 = 0;
    int32_t reward_id_1 = 0;
    int32_t provision_type_2 = 0;
    int32_t reward_id_2 = 0;
    int32_t reward_count = 0;

    void Fields(auto& f) {
        f(1, "mission_id", mission_id);
        f(2, "provision_type_1", provision_type_1);
        f(3, "reward_id_1", reward_id_1);
        f(4, "provision_type_2", provision_type_2);
        f(5, "reward_id_2", reward_id_2);
        f(6, "reward_count", reward_count);
    }
};

struct SummonCollectionRewardProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1120;

    RowMap<int32_t, SummonCollectionReward> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

struct SummonCollectionRewardDetail {
    int32_t reward_id = 0;
    int32_t type = 0;
    int32_t rsc_id = 0;
    int32_t maximum = 0;

    void Fields(auto& f) {
        f(1, "reward_id", reward_id);
        f(2, "type", type);
        f(3, "rsc_id", rsc_id);
        f(4, "maximum", maximum);
    }
};

struct SummonCollectionRewardDetailProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1121;

    RowMap<int32_t, std::vector<SummonCollectionRewardDetail>> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

struct SummonMissionCompletionCost {
    int32_t type = 0;
    int32_t quality = 0;
    int32_t bless = 0;
    int32_t attribute = 0;
    int32_t cost = 0;

    void Fields(auto& f) {
        f(1, "type", type);
        f(2, "quality", quality);
        f(3, "bless", bless);
        f(4, "attribute", attribute);
        f(5, "cost", cost);
    }
};

struct SummonMissionCompletionCostProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1148;

    std::vector<SummonMissionCompletionCost> list;

    void Fields(auto& f) { f(1, "list", list); }
};

}  // namespace gh
