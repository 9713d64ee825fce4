#pragma once

#include <cstdint>
#include <string>

#include "data/schema/MetaInfo.h"
#include "data/schema/RowMap.h"

namespace gh {

// A hero's costume: how it is obtained and which stats it adds.
struct CostumeInfo {
    int32_t costume_rsc_id = 0;
    int32_t unit_rsc_id = 0;
    int32_t img_id = 0;
    int32_t open_condition = 0;
    int32_t point_goods_id = 0;
    int32_t point_currency_id = 0;
    int32_t cash_goods_id = 0;
    int32_t cash_currency_id = 0;
    int32_t shop_package_id = 0;
    int32_t package_currency_id = 0;
    int32_t add_stat_type_1 = 0;
    int32_t add_stat_value_1 = 0;
    int32_t add_stat_type_2 = 0;
    int32_t add_stat_value_2 = 0;
    int32_t add_stat_type_3 = 0;
    int32_t add_stat_value_3 = 0;
    int32_t costume_new_version = 0;
    int32_t order_id = 0;

    // Not in the file: the client fills these.
    std::string costume_name;
    std::string costume_condition_name;
    std::string costume_condition_detail;

    void Fields(auto& f) {
        f(1, "costume_rsc_id", costume_rsc_id);
        f(2, "unit_rsc_id", unit_rsc_id);
        f(3, "img_id", img_id);
        f(4, "open_condition", open_condition);
        f(5, "point_goods_id", point_goods_id);
        f(6, "point_currency_id", point_currency_id);
        f(7, "cash_goods_id", cash_goods_id);
        f(8, "cash_currency_id", cash_currency_id);
        f(9, "shop_package_id", shop_package_id);
        f(10, "package_currency_id", package_currency_id);
        f(11, "add_stat_type_1", add_stat_type_1);
        f(12, "add_stat_value_1", add_stat_value_1);
        f(13, "add_stat_type_2", add_stat_type_2);
        f(14, "add_stat_value_2", add_stat_value_2);
        f(15, "add_stat_type_3", add_stat_type_3);
        f(16, "add_stat_value_3", add_stat_value_3);
        f(17, "costume_new_version", costume_new_version);
        f(18, "order_id", order_id);
    }
};

struct CostumeInfoProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1106;

    RowMap<int32_t, CostumeInfo> dic;

    void Add(const CostumeInfo& data) { dic.Set(data.costume_rsc_id, data); }  // Replaces a row of the same id.

    void Fields(auto& f) { f(1, "dic", dic); }
};

struct CostumeSkillEffectProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1107;

    RowMap<int32_t, RowMap<int32_t, int32_t>> dic;  // by costume id

    void Fields(auto& f) { f(1, "dic", dic); }
};

}  // namespace gh
