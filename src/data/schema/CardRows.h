#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "data/schema/MetaInfo.h"
#include "data/schema/RowMap.h"

namespace gh {

// A kind of card that can be made.
struct CardMakeInfo {
    int32_t index = 0;
    int32_t attribute = 0;
    int32_t img_id = 0;

    void Fields(auto& f) {
        f(1, "index", index);
        f(2, "attribute", attribute);
        f(3, "img_id", img_id);
    }
};

struct CardMakeInfoProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1149;

    std::vector<CardMakeInfo> list;

    void Fields(auto& f) { f(1, "list", list); }
};

// The heroes and skills that a card ticket can yield.
struct CardTicketInfo {
    std::vector<int32_t> unit_rsc_ids;
    std::vector<int32_t> card_awakend_skills;

    void Fields(auto& f) {
        f(1, "unit_rsc_ids", unit_rsc_ids);
        f(2, "card_awakend_skills", card_awakend_skills);
    }
};

struct CardTicketInfoProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1151;

    RowMap<int32_t, CardTicketInfo> tDic;

    void Fields(auto& f) { f(1, "tDic", tDic); }
};

// The rarity of a card's skill, and the heroes that cannot have it.
struct CardAwakendSkillInfo {
    int32_t rarity = 0;
    std::vector<int32_t> block_unit_rsc_ids;

    void Fields(auto& f) {
        f(1, "rarity", rarity);
        f(2, "block_unit_rsc_ids", block_unit_rsc_ids);
    }
};

struct CardAwakendSkillInfoProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1150;

    RowMap<int32_t, CardAwakendSkillInfo> tDic;

    void Fields(auto& f) { f(1, "tDic", tDic); }
};

struct CardRepairInfo {
    int32_t repair = 0;

    void Fields(auto& f) { f(1, "repair", repair); }
};

struct CardRepairInfoProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1152;

    RowMap<int32_t, CardRepairInfo> tDic;

    void Fields(auto& f) { f(1, "tDic", tDic); }
};

// The cost of taking a card off.
struct CardUndressInfo {
    int32_t type = 0;
    int32_t cost = 0;

    void Fields(auto& f) {
        f(1, "type", type);
        f(2, "cost", cost);
    }
};

struct CardUndressInfoProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1153;

    RowMap<int32_t, CardUndressInfo> tDic;

    void Fields(auto& f) { f(1, "tDic", tDic); }
};

// A card's picture in each rarity.
struct CardImgInfo {
    int32_t normal = 0;
    int32_t rare = 0;
    int32_t legend = 0;

    void Fields(auto& f) {
        f(1, "normal", normal);
        f(2, "rare", rare);
        f(3, "legend", legend);
    }
};

struct CardImgInfoProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1154;

    RowMap<int32_t, CardImgInfo> tDic;

    void Fields(auto& f) { f(1, "tDic", tDic); }
};

// A card that is handed out with a set skill and options.
struct FixedCardInfo {
    int64_t fixed_card_id = 0;
    int32_t unit_rsc_id = 0;
    int32_t awakened_skill = 0;
    int32_t option1_type = 0;
    int32_t option1_capacity = 0;
    int32_t option2_type = 0;
    int32_t option2_capacity = 0;
    int32_t option3_type = 0;
    int32_t option3_capacity = 0;

    void Fields(auto& f) {
        f(1, "fixed_card_id", fixed_card_id);
        f(2, "unit_rsc_id", unit_rsc_id);
        f(3, "awakened_skill", awakened_skill);
        f(4, "option1_type", option1_type);
        f(5, "option1_capacity", option1_capacity);
        f(6, "option2_type", option2_type);
        f(7, "option2_capacity", option2_capacity);
        f(8, "option3_type", option3_type);
        f(9, "option3_capacity", option3_capacity);
    }
};

struct FixedCardInfoProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1155;

    RowMap<int64_t, FixedCardInfo> tDic;

    void Fields(auto& f) { f(1, "tDic", tDic); }
};

struct CardRarityInfo {
    int32_t rarity = 0;
    int32_t card_work_time = 0;
    int32_t option_count_1 = 0;
    int32_t option_count_2 = 0;
    int32_t option_count_3 = 0;

    void Fields(auto& f) {
        f(1, "rarity", rarity);
        f(2, "card_work_time", card_work_time);
        f(3, "option_count_1", option_count_1);
        f(4, "option_count_2", option_count_2);
        f(5, "option_count_3", option_count_3);
    }
};

struct CardRarityInfoProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1156;

    RowMap<int32_t, CardRarityInfo> tDic;

    void Fields(auto& f) { f(1, "tDic", tDic); }
};

struct CardInstant {
    int32_t ticket_instant_rsc_id = 0;
    int32_t img_id = 0;

    // Not in the file: the client fills these.
    std::string field_name;
    std::string field_detail;

    void Fields(auto& f) {
        f(1, "ticket_instant_rsc_id", ticket_instant_rsc_id);
        f(2, "img_id", img_id);
    }
};

struct CardInstantProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1158;

    RowMap<int32_t, CardInstant> tDic;

    void Fields(auto& f) { f(1, "tDic", tDic); }
};

struct CardInstantListProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1159;

    RowMap<int32_t, std::vector<int32_t>> tDic;

    void Fields(auto& f) { f(1, "tDic", tDic); }
};

}  // namespace gh
