/*
 * Keeps the record of past guild battles: the daily results, the attacks on both sides and what
 * each member did. One reply fills everything, and the members come last because their wins and
 * losses are counted from the two lists of attacks. Each list of attacks remembers its order, so a
 * new reply is shown as the last one was sorted. Members are taken from the guild's current list,
 * with the reply adding to them.
 */
#include "features/guildbattle/GuildBattleRecordInfoData.h"

#include <algorithm>
#include <tuple>

#include "app/Game.h"
#include "data/schema/GhRSC.h"
#include "data/schema/GuildBattleRows.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/GuildMember.h"
#include "features/guildbattle/requests/GuildBattleStateRequests.h"
#include "features/guildbattle/screens/GuildBattleHistoryPopupState.h"
#include "net/replies/Reading.h"
#include "player/PlayerInfo.h"
#include "player/UserStat.h"
#include "ui/LocalizedText.h"

namespace gh {

// --- The attacks

void GuildBattleRecordDataList::Init() {
    // The kind of record, attack or defence, is kept through this; only the order falls back to
    // time.
    recordList.clear();
    currentSortType = RECORD_SORT_TYPE::TIME;
}

void GuildBattleRecordDataList::SetJsonToData(JSONRef bases) {
    recordList.clear();
    // The reply groups the attacks by base. They are flattened into one list, as the sorting goes
    // across bases.
    for (const JSONRef attacks : CommonPacket::Elements(bases)) {
        for (const JSONRef attack : CommonPacket::Elements(attacks))
            recordList.push_back(FromJSON<GuildBattleBaseScoreData>(attack));
    }
    // The order chosen last is applied again, since the new entries arrive in that of the reply.
    SortRecord(currentSortType);
}

void GuildBattleRecordDataList::SortRecord(RECORD_SORT_TYPE order) {
    currentSortType = order;
    if (order == RECORD_SORT_TYPE::TIME) {
        std::ranges::sort(recordList, {}, [](const GuildBattleBaseScoreData& attack) {
            // Negated times put the newest first; attacks of the same second go by the attacker's
            // id.
            return std::tuple(-attack.date_add_time, attack.offence_user_id);
        });
        return;
    }
    const bool isAttack = currentRecordType == RECORD_TYPE::ATTACK;
    std::ranges::sort(recordList, {}, [isAttack](const GuildBattleBaseScoreData& attack) {
        // Attacks know the player by user id, while in the defence list the nickname decides.
        const bool isOwn = isAttack ? attack.offence_user_id == UserStat::MyStat().Userid
                                    : attack.defence_nickname == PlayerInfo::username;
        const std::string& name = isAttack ? attack.offence_nickname : attack.defence_nickname;
        // False sorts before true, so the player's own entries lead. Their name is blanked, which
        // leaves only the time to order them; the others go by name and then from the newest. The
        // view points into the entry itself, so no string is copied for a comparison.
        return std::tuple(!isOwn, std::string_view(isOwn ? std::string_view() : name), -attack.date_add_time);
    });
}

// --- The members

int32_t GuildBattleRecordMemberInfoData::GetOffenceCount() const {
    const GuildBattleTimeInfoData& times = GuildDataManager::guildBattleInfo().guild_battle_time;
    // A stored count holds only for the day in which it was updated, both ends excluded. With a
    // start of 100 and a finish of 200, an update at 150 counts, while one at 90 gives way to the
    // initial number of attacks.
    const bool isOfToday = times.guild_battle_daily_battle_start < update_offenceCount_time &&
                           update_offenceCount_time < times.guild_battle_daily_account_finish;
    return isOfToday ? offenceCount : Game::RSC().guild_battle_info->guild_battle_initial_attack_point;
}

std::string GuildBattleRecordMemberInfoData::RecordText(int32_t won, int32_t lost) {
    // Without a single fight there is a text of its own in place of zeros.
    if (won + lost == 0) return LocalizedText::Get("Common_GuildBattleNotHistorys");
    // The text takes the total first and then the wins: 3 won and 2 lost give 5 and 3.
    return LocalizedText::Get("Common_GuildBattleRcordInfo", won + lost, won);
}

// --- All

void GuildBattleRecordInfoData::Init(SERVER_TYPE server) {
    GuildBattleSimpleData::Init(server);
    recordListData.clear();
    defenceListData.Init();
    attackListData.Init();
    defence_guild_info = offence_guild_info = {};
    memberDataList.clear();
}

std::shared_ptr<QFNetResult> GuildBattleRecordInfoData::Ask(SERVER_TYPE server, bool isLocked) {
    return AskServer<QFReqGuildBattleLogList>(server, isLocked);
}

void GuildBattleRecordInfoData::SetJsonToData(JSONRef json) {
    recordListData.clear();
    ReadJSON(json["guild_battle_log_daily_list"], recordListData);
    std::ranges::sort(recordListData, {}, [](const GuildBattleRecordData& day) {
        // The latest day comes first, and within a day the log type decides. The id is widened
        // before the minus so that it cannot overflow.
        return std::tuple(-int64_t{day.daily_id}, day.log_type);
    });
    ReadJSON(json["guild_battle_guild_defence"], defence_guild_info);
    ReadJSON(json["guild_battle_guild_offence"], offence_guild_info);
    defenceListData.SetJsonToData(json["guild_battle_defence_log_info"]);
    attackListData.SetJsonToData(json["guild_battle_offence_log_info"]);
    // Must follow both lists of attacks, from which it counts.
    ReadMembers(json["guild_battle_member_offence_count"]);
}

void GuildBattleRecordInfoData::ReadMembers(JSONRef entries) {
    memberDataList.clear();
    // The pointer to a member selects which side of an attack is matched with the user, so that
    // one count serves attackers and defenders.
    const auto count = [](const GuildBattleRecordDataList& attacks, int64_t GuildBattleBaseScoreData::* fighter,
                          int64_t userId, bool won) {
        return static_cast<int32_t>(std::ranges::count_if(attacks.recordList, [=](const auto& attack) {
            return attack.*fighter == userId && attack.IsWon() == won;
        }));
    };
    // Going through the current members leaves out entries of those no longer in the guild, and a
    // member without an entry is skipped as well.
    for (const auto& mate : GuildDataManager::myGuildInfo().MemberList) {
        const JSONRef entry = entries[std::to_string(mate->userid)];
        if (entry.IsNull()) continue;
        auto& member = memberDataList.emplace_back(FromJSON<GuildBattleRecordMemberInfoData>(entry));
        // Identity, name and level come from the guild's member list and replace whatever the
        // entry may have held.
        member.userId = mate->userid;
        member.platformId = mate->platform_uid;
        member.userName = mate->username;
        member.userLevel = mate->UserLevel();
        // These go through the whole list of attacks for each number, so they cover every attack
        // in the reply and not just today's.
        member.attackWin = count(attackListData, &GuildBattleBaseScoreData::offence_user_id, mate->userid, true);
        member.attackLose = count(attackListData, &GuildBattleBaseScoreData::offence_user_id, mate->userid, false);
        member.defWin = count(defenceListData, &GuildBattleBaseScoreData::defence_user_id, mate->userid, true);
        member.defLose = count(defenceListData, &GuildBattleBaseScoreData::defence_user_id, mate->userid, false);
    }
    std::ranges::sort(memberDataList, {}, [](const GuildBattleRecordMemberInfoData& member) {
        // The player leads, then the highest contribution; name and user id settle ties, so the
        // order is the same each time.
        return std::tuple(member.userId != UserStat::MyStat().Userid, -int64_t{member.contribution},
                          std::string_view(member.userName), member.userId);
    });
}

void GuildBattleRecordInfoData::SetUI() {
    using Screen = GuildBattleHistoryPopupState;
    // The screen is looked up only when it is open; otherwise the data just waits in the lists.
    if (Game::IsStackedSubGameState(Screen::kId)) Game::Popup<Screen>().SetUI();
}

}  // namespace gh
