/*
 * Lists the members of the player's guild who may defend a base, each with the parties and pets
 * set for the next day. A reply replaces the whole list, is sorted once, and is then shown if the
 * screen for setting the defence is open.
 */
#include "features/guildbattle/GuildBattleJoinMemberListData.h"

#include <algorithm>
#include <tuple>

#include "app/Game.h"
#include "features/guild/GuildDataManager.h"
#include "features/guildbattle/requests/GuildBattleStateRequests.h"
#include "features/guildbattle/screens/GuildBattleUniDefenceBaseSettingPopupState.h"
#include "net/replies/Reading.h"

namespace gh {

void GuildBattleJoinMemberListData::Init(SERVER_TYPE server) {
    GuildBattleSimpleData::Init(server);
    joinMemberDataList.clear();
}

std::shared_ptr<QFNetResult> GuildBattleJoinMemberListData::Ask(SERVER_TYPE server, bool isLocked) {
    return AskServer<QFReqGuildBattleDefenceMemberTarget>(server, isLocked);
}

void GuildBattleJoinMemberListData::SetJsonToData(JSONRef json) {
    // The reply also carries the guild's match, so the shared record is brought up to date along
    // with the list.
    GuildDataManager::guildBattleMyInfo().guild_battle_guild.SetJsonToData(json, "guild_battle_guild");
    joinMemberDataList.clear();
    for (const JSONRef entry : CommonPacket::Elements(json["guild_battle_targets_user_info"])) {
        auto member = FromJSON<GuildBattleJoinMemberData>(entry);
        if (member.user_id <= 0) continue;
        // Without parties the member still joins the list, with empty slots.
        if (const JSONRef parties = entry["party"]; !parties.IsNull())
            member.deck_info.SetJsonToData(parties, /*isDef=*/false);
        member.deck_info.SetJsonToPetData(entry["party_pet_info"], /*isDef=*/false);
        joinMemberDataList.push_back(std::move(member));
    }
    std::ranges::sort(joinMemberDataList, {}, [](const GuildBattleJoinMemberData& member) {
        // The score is negated to put the highest first: 500 and 300 become -500 and -300.
        // Widening it beforehand keeps even the lowest int32_t from overflowing, and equal scores
        // go by the lower user id.
        return std::tuple(-int64_t{member.past_score}, member.user_id);
    });
}

void GuildBattleJoinMemberListData::SetUI() {
    using Screen = GuildBattleUniDefenceBaseSettingPopupState;
    if (Game::IsStackedSubGameState(Screen::kId)) Game::Popup<Screen>().SetUI();
}

}  // namespace gh
