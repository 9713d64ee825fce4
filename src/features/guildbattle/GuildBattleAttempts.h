#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/text/JSONRecord.h"

namespace gh {

// One of a member's tries at a base, or of an enemy's at a member's.
struct GuildBattleAttempt {
    int64_t user_id = 0;  // The member's.
    std::string offence_user_nickname, defence_user_nickname;
    int32_t offence_user_level = 0, defence_user_level = 0;
    int32_t battle_index = 0;
    int32_t try_count = 0;  // From 1.
    int32_t opened_wave = 0;
    int32_t battle_result = 0;  // 1 for a victory.
    int32_t contribution = 0;
    int64_t date_add_time = 0;

    void Fields(auto&& f) {
        f("offence_user_nickname", offence_user_nickname), f("defence_user_nickname", defence_user_nickname);
        f("offence_user_level", offence_user_level), f("defence_user_level", defence_user_level);
        f("battle_index", battle_index), f("try_count", try_count), f("opened_wave", opened_wave);
        f("battle_result", battle_result), f("contribution", contribution), f("date_add_time", AsDate(date_add_time));
    }
};

// The server can also list every single try by itself. No screen asks for that.
class GuildBattleAttempts {
public:
    enum class Side { ATTACK, DEFENCE };
    enum class Order { TIME, USER };  // The newest first, or the player's own and then by the members' names.

    std::vector<GuildBattleAttempt> list;

    explicit GuildBattleAttempts(Side side) : side_(side) {}

    void SetJsonToData(JSONRef json);  // Keeps the order.
    void SortRecord(Order order);

private:
    const Side side_;
    Order order_ = Order::TIME;
};

}  // namespace gh
