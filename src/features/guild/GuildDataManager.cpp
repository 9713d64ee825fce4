/*
 * Looks after the guild records as a group: a table pairs each background record with the join
 * states it is meant for, NetInitPacket requests every row, and UpdateGuildPacket works through
 * the rows that suit the player's present state. The own guild comes first, because its join state
 * decides which rows apply. Clear empties the records together with the mission lists. The damage
 * tally of a battle is kept here as well, apart from the records, and is read back by the kind of
 * check.
 */
#include "features/guild/GuildDataManager.h"

#include <algorithm>
#include <initializer_list>
#include <iterator>

#include "app/AtLogout.h"
#include "app/Game.h"
#include "core/SaturatingAdd.h"
#include "features/guild/GuildMissionManager.h"
#include "features/guild/screens/GuildInfoPopupUI.h"

namespace gh {
namespace {

const AtLogout registered(GuildDataManager::Clear);

using JoinState = GuildState::GUILD_JOIN_STATE;

// Besides the own guild: for whom a record is fetched, and whether that waits until the player is in the village.
struct BackgroundRecord {
    // A function rather than a reference, so that the table can be constexpr while the record
    // itself is looked up through PerRun at each call.
    GuildPacketInfo& (*Get)();
    JoinState least, most;
    bool villageOnly = false;
};

// Gives every record's getter the same return type; pointers to functions returning different
// derived references could not share one table column.
template <class Record>
GuildPacketInfo& The() {
    return PerRun<Record>();
}

// Both bounds count, and they are compared by the enum's numeric order, so a join state added
// between two others falls into the ranges around it.
constexpr BackgroundRecord kBackgroundRecords[] = {
    {The<FindGuildInfo>, JoinState::NONE, JoinState::NONE},
    {The<RecommendGuildInfo>, JoinState::NONE, JoinState::NONE},
    {The<GuildMarketInfoList>, JoinState::JUNIOR, JoinState::LEADER},
    {The<GuildRecvInfo>, JoinState::SENIOR, JoinState::LEADER, /*villageOnly=*/true},
};

struct BattleCheck {
    int32_t hardest = 0, total = 0;
    bool hasSpecific = false;
};

constexpr int32_t kSpecificDamage = static_cast<int32_t>(GuildDataManager::BATTLE_CHECK_TYPE::SPECIFIC_DAMAGE_777);

}  // namespace

// The results share ownership with the lists, so a change made through one reaches the record that
// the list holds. Nothing removes duplicates: a player who has applied here and is also in a
// listed guild is returned once for each.
std::vector<std::shared_ptr<GuildMember>> GuildDataManager::GetGuildMemberFromAll(int32_t serverId, int64_t userId) {
    std::vector<std::shared_ptr<GuildMember>> found;
    const auto search = [&](const auto& members) {
        std::ranges::copy_if(members, std::back_inserter(found), [=](const auto& member) {
            return member->server_id == serverId && member->userid == userId;
        });
    };
    search(myGuildInfo().MemberList);
    search(recvGuildInfo().RecvUserList);
    for (const GuildListInfo* list :
         std::initializer_list<const GuildListInfo*>{&findGuildInfo(), &recommendGuildInfo()})
        for (const auto& guild : list->guilds) search(guild->member_Info);
    // The popup's guild is read only while the popup is stacked.
    if (Game::IsStackedSubGameState(GuildInfoPopupUI::kId))
        search(Game::Popup<GuildInfoPopupUI>().given.guild->member_Info);
    return found;
}

void GuildDataManager::Clear() {
    myGuildInfo().Init();
    myGuildInfo().userInfo = {};
    myGuildInfo().MissionState.Init();
    // With guildInfoInit false, UpdateGuildPacket returns at once until the own guild has been
    // received anew.
    myGuildInfo().guildInfoInit = myGuildInfo().guildBattleServerLogin = false;
    recvGuildInfo().Init();
    findGuildInfo().Init();
    recommendGuildInfo().Init();
    guildMarketInfoList().Init();
    guildMissionTopRank().clear();
    GuildMissionManager::ClearSaveCheckMissionList();
    GuildMissionManager::guildMissionBannerQue.clear();
    ClearBattleCheck();
    guildBattleInfo().Init();
    guildBattleInfo().guild_virtual_battle.Init();
}

void GuildDataManager::NetInitPacket() {
    for (const BackgroundRecord& row : kBackgroundRecords) row.Get().RequestPacket();
}

void GuildDataManager::UpdateGuildPacket() {
    const bool isPlaying = Game::GameState == Game::PLAY_STATE || Game::GameState == Game::BATTLE_STATE;
    // Before the own guild is known, join_state says nothing yet about which rows apply.
    if (!isPlaying || !myGuildInfo().guildInfoInit) return;
    myGuildInfo().UpdatePacketByBackGround();
    const JoinState state = myGuildInfo().userInfo.join_state;
    for (const BackgroundRecord& row : kBackgroundRecords) {
        // PLAY_STATE is the village here; during a battle a villageOnly row is passed over and
        // gets its turn on a later tick.
        const bool isTime = !row.villageOnly || Game::GameState == Game::PLAY_STATE;
        if (isTime && state >= row.least && state <= row.most) row.Get().UpdatePacketByBackGround();
    }
    if (state == JoinState::NONE) GuildMissionManager::guildMissionBannerQue.clear();
}

// Blows of 500, 777 and 300 leave hardest 777, total 1577 and hasSpecific true; 500 and 300 alone
// leave 500, 800 and false, for which SPECIFIC_DAMAGE_777 reads 0.
void GuildDataManager::AddBattleDamage(int32_t damage) {
    auto& check = PerRun<BattleCheck>();
    check.hardest = std::max(check.hardest, damage);
    check.total = SaturatingAdd(check.total, damage);
    check.hasSpecific |= damage == kSpecificDamage;
}

int32_t GuildDataManager::GetBattleDamage(BATTLE_CHECK_TYPE type) {
    const auto& check = PerRun<BattleCheck>();
    switch (type) {
        case BATTLE_CHECK_TYPE::DAMAGE_OVER: return check.hardest;
        case BATTLE_CHECK_TYPE::DAMAGE_ACC: return check.total;
        case BATTLE_CHECK_TYPE::SPECIFIC_DAMAGE_777: return check.hasSpecific ? kSpecificDamage : 0;
    }
    // Reached only by a value cast to the type that matches none of its names.
    return 0;
}

void GuildDataManager::ClearBattleCheck() {
    PerRun<BattleCheck>() = {};
}

}  // namespace gh
