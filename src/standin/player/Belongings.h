#pragma once

#include <algorithm>
#include <cstdint>
#include <list>
#include <vector>

#include "standin/player/Goods.h"
#include "standin/player/Refusal.h"

// The things that a player owns one by one, as the stand-in server keeps them. No two share an id, whatever their kind.
// The wearer names what it wears, and 0 is nothing. Times are UTC.
namespace gh::StandIn {

// The things of one kind, oldest first. A thing keeps its address while others come and go.
template <class T>
struct Belongings : std::list<T> {
    T* Find(int64_t id) {
        const auto found = std::ranges::find(*this, id, &T::id);
        return found == this->end() ? nullptr : &*found;
    }
    // Refuses the request when the player has no such thing.
    T& At(int64_t id) {
        T* found = Find(id);
        Require(found, T::kMissing);
        return *found;
    }
    const T* Find(int64_t id) const { return const_cast<Belongings*>(this)->Find(id); }
    const T& At(int64_t id) const { return const_cast<Belongings*>(this)->At(id); }
};

// A stat bonus, or a rune's blessing or curse. Type 0 is none.
struct Bonus {
    int32_t type = 0, capacity = 0, attribute = 0;

    bool operator==(const Bonus&) const = default;
    void Fields(auto&& f) { f("type", type), f("capacity", capacity), f("attribute", attribute); }
};

struct OwnedHero {
    static constexpr int32_t kMissing = Code::FAILURE_NOT_EXIST_UNIT;

    int64_t id = 0;
    int32_t rsc_id = 0, quality = 0;
    int32_t level = 1, exp = 0;  // Player::AddExp keeps them in step.
    int32_t powerup = 0, powerup_bonus_rate = 0, breakouts = 0, bless = 0, bless_active = 0;
    int32_t skill1_rate = 0, skill2_rate = 0;
    bool advanced = false, locked = false;
    int32_t working_state = 0;  // a Unit::UnitState
    int64_t secret_cooltime = 0;
    int64_t weapon = 0, armor = 0, accessory = 0, card = 0, costume = 0, rune1 = 0, rune2 = 0;
    bool rune2_open = false;
    std::vector<int32_t> rune2_conditions;  // Those that are met.

    bool operator==(const OwnedHero&) const = default;
    void Fields(auto&& f) {
        f("id", id), f("rsc_id", rsc_id), f("quality", quality), f("level", level), f("exp", exp);
        f("powerup", powerup), f("powerup_bonus_rate", powerup_bonus_rate), f("breakouts", breakouts);
        f("bless", bless), f("bless_active", bless_active), f("skill1_rate", skill1_rate);
        f("skill2_rate", skill2_rate), f("advanced", advanced), f("locked", locked);
        f("working_state", working_state), f("secret_cooltime", secret_cooltime);
        f("weapon", weapon), f("armor", armor), f("accessory", accessory), f("card", card), f("costume", costume);
        f("rune1", rune1), f("rune2", rune2), f("rune2_open", rune2_open), f("rune2_conditions", rune2_conditions);
    }
};

struct JewelSocket {
    int32_t shape = 0;  // a Jewel::JEWEL_SHAPE
    int64_t jewel = 0;

    bool operator==(const JewelSocket&) const = default;
    void Fields(auto&& f) { f("shape", shape), f("jewel", jewel); }
};

struct OwnedEquipment {
    static constexpr int32_t kMissing = Code::FAILURE_NOT_EXIST_EQUIPMENT;

    int64_t id = 0;
    int32_t rsc_id = 0, powerup = 0, transcends = 0;
    bool locked = false;
    Bonus base;
    std::vector<Bonus> options, extra_options, transcend_options;
    std::vector<JewelSocket> sockets;

    bool operator==(const OwnedEquipment&) const = default;
    void Fields(auto&& f) {
        f("id", id), f("rsc_id", rsc_id), f("powerup", powerup), f("transcends", transcends), f("locked", locked);
        f("base", base), f("options", options), f("extra_options", extra_options);
        f("transcend_options", transcend_options), f("sockets", sockets);
    }
};

struct OwnedJewel {
    static constexpr int32_t kMissing = Code::FAILURE_NOT_EXIST_JEWEL;

    int64_t id = 0;
    int32_t rsc_id = 0, level = 1, legend_skill = 0;
    Bonus option;

    bool operator==(const OwnedJewel&) const = default;
    void Fields(auto&& f) {
        f("id", id), f("rsc_id", rsc_id), f("level", level), f("legend_skill", legend_skill), f("option", option);
    }
};

struct OwnedRune {
    static constexpr int32_t kMissing = Code::FAILURE_NOT_EXIST_ITEM;

    int64_t id = 0;
    int32_t rsc_id = 0, rarity = 1, level = 1, exp = 0;
    bool locked = false;
    Bonus blessing, curse;

    bool operator==(const OwnedRune&) const = default;
    void Fields(auto&& f) {
        f("id", id), f("rsc_id", rsc_id), f("rarity", rarity), f("level", level), f("exp", exp);
        f("locked", locked), f("blessing", blessing), f("curse", curse);
    }
};

struct OwnedCard {
    static constexpr int32_t kMissing = Code::FAILURE_NOT_EXIST_CARD;

    int64_t id = 0;
    int32_t rsc_id = 0;  // Of the hero whom it shows.
    int32_t rarity = 1, skill = 0, repair_fragments = 0, repair_kits = 0;
    bool locked = false;
    int64_t work_start = 0, work_finish = 0;
    std::vector<Bonus> options;

    bool operator==(const OwnedCard&) const = default;
    void Fields(auto&& f) {
        f("id", id), f("rsc_id", rsc_id), f("rarity", rarity), f("skill", skill);
        f("repair_fragments", repair_fragments), f("repair_kits", repair_kits), f("locked", locked);
        f("work_start", work_start), f("work_finish", work_finish), f("options", options);
    }
};

struct OwnedPet {
    static constexpr int32_t kMissing = Code::FAILURE_NOT_EXIST_PET;

    int64_t id = 0;
    int32_t rsc_id = 0, level = 1, exp = 0, exceeds = 0;
    int64_t secret_cooltime = 0;

    bool operator==(const OwnedPet&) const = default;
    void Fields(auto&& f) {
        f("id", id), f("rsc_id", rsc_id), f("level", level), f("exp", exp), f("exceeds", exceeds);
        f("secret_cooltime", secret_cooltime);
    }
};

struct OwnedCostume {
    static constexpr int32_t kMissing = Code::FAILURE_NOT_EXIST_COSTUME;

    int64_t id = 0;
    int32_t rsc_id = 0;

    bool operator==(const OwnedCostume&) const = default;
    void Fields(auto&& f) { f("id", id), f("rsc_id", rsc_id); }
};

struct OwnedTicket {
    static constexpr int32_t kMissing = Code::FAILURE_NOT_EXIST_TICKET;

    int64_t id = 0;
    GoodsType type = NONE;
    int32_t rsc_id = 0;

    bool operator==(const OwnedTicket&) const = default;
    void Fields(auto&& f) { f("id", id), f("type", type), f("rsc_id", rsc_id); }
};

}  // namespace gh::StandIn
