/*
 * Flattens one side's guild battle log into one record per try and keeps the list sorted.
 * SetJsonToData empties and refills the list, then ends in SortRecord with the order last chosen.
 * side_ picks both the JSON keys and the nickname to sort by.
 */
#include "features/guildbattle/GuildBattleAttempts.h"

#include <algorithm>
#include <string_view>
#include <tuple>

#include "net/replies/Reading.h"
#include "player/UserStat.h"

namespace gh {

void GuildBattleAttempts::SetJsonToData(JSONRef json) {
    const bool isAttack = side_ == Side::ATTACK;
    list.clear();
    const JSONRef members =
        json[isAttack ? "guild_battle_log_offence_data_list" : "guild_battle_log_defence_data_list"];
    for (const JSONRef member : CommonPacket::Elements(members)) {
        for (const JSONRef attempt : CommonPacket::Elements(member["history"])) {
            auto& record = list.emplace_back(FromJSON<GuildBattleAttempt>(member));
            ReadJSON(attempt, record);
            record.user_id = member[isAttack ? "offence_user_id" : "defence_user_id"].Int64();
        }
    }
    SortRecord(order_);
}

void GuildBattleAttempts::SortRecord(Order order) {
    order_ = order;
    std::ranges::sort(list, {}, [this](const GuildBattleAttempt& attempt) {
        const bool byTime = order_ == Order::TIME, isOwn = attempt.user_id == UserStat::MyStat().Userid;
        const std::string& name = side_ == Side::ATTACK ? attempt.offence_user_nickname : attempt.defence_user_nickname;
        // Tuples compare from left to right. By USER, the player's own tries carry false and so
        // come first, and the others follow by name. TIME blanks both parts, and the negated date
        // puts 200 before 100.
        return std::tuple(!byTime && !isOwn, std::string_view(byTime || isOwn ? std::string_view() : name),
                          -attempt.date_add_time, attempt.user_id);
    });
}

}  // namespace gh
