/*
 * Describes player growth and the start of an account as plain structs that a visitor can walk.
 * Fields passes the visitor f a number, a name and the member itself, so one list of fields serves
 * whatever walks the table. The level rows stay a vector, while the contents that open at a level
 * sit in a RowMap and are looked up by level.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "data/schema/MetaInfo.h"
#include "data/schema/Protected.h"
#include "data/schema/RowMap.h"

namespace gh {

// The experience that a player level needs.
struct UserLevel {
    int32_t user_lv = 0;
    int32_t exp_for_next_level = 0;
    int32_t exp_floor_this_level = 0;
    int32_t max_stamina = 0;

    void Fields(auto& f) {
        f(1, "user_lv", user_lv);
        f(2, "exp_for_next_level", exp_for_next_level);
        f(3, "exp_floor_this_level", exp_floor_this_level);
        f(4, "max_stamina", max_stamina);
    }
};

struct UserLevelProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1001;

    std::vector<UserLevel> list;

    void Fields(auto& f) { f(1, "list", list); }
};

struct LevelContents {
    int32_t content_id = 0;
    int32_t img_id = 0;

    void Fields(auto& f) {
        f(1, "content_id", content_id);
        f(2, "img_id", img_id);
    }
};

// What opens at a player level.
struct UserLevelContents {
    int32_t lv = 0;
    std::vector<LevelContents> contents;

    void Fields(auto& f) {
        f(1, "lv", lv);
        f(2, "contents", contents);
    }
};

struct UserLevelContentsProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1063;

    RowMap<int32_t, UserLevelContents> tDic;  // by player level

    // Null both for a level without a key and for a key that the file holds without a row, so test
    // the pointer before use. It stays valid as long as the map lives.
    const UserLevelContents* GetUserLevelContents(int32_t lv) const { return tDic.Find(lv); }

    void Fields(auto& f) { f(1, "tDic", tDic); }
};

// The slots of a new account.
struct InitAccountProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1058;

    int32_t init_unit_slot = 0;
    int32_t init_item_slot = 0;
    int32_t init_pet_slot = 0;
    int32_t init_rune_slot = 0;
    int32_t init_card_slot = 0;

    void Fields(auto& f) {
        // Protected holds a reference to the member, so what f writes through the wrapper lands in
        // init_unit_slot itself. Passing the bare member would tell f to expect a plain number
        // instead of a value record.
        f(1, "init_unit_slot", Protected{init_unit_slot});
        f(2, "init_item_slot", Protected{init_item_slot});
        f(3, "init_pet_slot", Protected{init_pet_slot});
        f(4, "init_rune_slot", Protected{init_rune_slot});
        f(5, "init_card_slot", Protected{init_card_slot});
    }
};

}  // namespace gh
