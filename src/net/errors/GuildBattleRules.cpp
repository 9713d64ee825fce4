// The guild battle.

#include "features/guild/GuildDataManager.h"
#include "features/guild/requests/QFReqGuildMemberState.h"
#include "features/guild/screens/GuildInfoPanel.h"
#include "features/guild/screens/GuildPopupState.h"
#include "features/guildbattle/GuildBattleData.h"
#include "features/guildbattle/GuildBattleDataManager.h"
#include "features/guildbattle/screens/GuildBattleMapUIPopupState.h"
#include "net/errors/ErrorPolicy.h"
#include "net/errors/Steps.h"

namespace gh::ServerErrors {
namespace {

// Decides what follows when the server refuses a guild battle request. AddAttacks gives the direct
// answers, such as a toast, fresh data for one of the two guilds and a redrawn map, while
// AddScreens closes the popups after the dialog. The small functions are the steps of these rules
// and share the data in guildBattleInfo. Whether the map popup is open decides several answers,
// and a player who is no longer in the guild has the member state fetched and the map closed.
constexpr auto kMap = GUILD_BATTLE_MAP_UI_POPUP_STATE;

// Both guilds are fetched through here. The refresh time is reset first, then the packet is
// forced.
void FetchAtOnce(GuildBattleData& guild) {
    guild.RefreshTimeInit();
    guild.ForcedPacket();
}

void RefreshOwnGuild() {
    FetchAtOnce(GuildDataManager::guildBattleInfo().guild_my_info);
}

void RefreshEnemyGuild() {
    GuildBattleDataManager& battle = GuildDataManager::guildBattleInfo();
    // The opponent may be on another server, so the server is set before the fetch is forced.
    battle.guild_enemy_info.SetServerType(battle.OpponentsServer());
    FetchAtOnce(battle.guild_enemy_info);
}

// The second refusal means that there is none.
void LookForOpponent() {
    GuildDataManager::guildBattleInfo().guild_enemy_info.LookAgain();
}

void RefreshMap() {
    auto* map = Opened<GuildBattleMapUIPopupState>();
    // The battle rules also run while the map is closed; there is nothing to redraw then.
    if (!map) return;
    map->SetUI(map->GuildWarMap);
    if (map->IsBaseMapPartyActive()) map->baseMapUI.SetCurrentBaseInit();
}

void RefreshGuildInfoTab() {
    // The popup may show another tab. The cast then gives null and nothing is refreshed.
    if (auto* info = dynamic_cast<GuildInfoPanel*>(Game::Popup<GuildPopupState>().GetCurrentPanel()))
        info->OnForcedRefresh();
}

void AddAttacks(RuleTable& requests) {
    // The season code is worth a dialog only to a player who is looking at the map; with the map
    // closed it passes silently.
    requests.For("QFReqGuildBattleOffenceState")
        .On(FAILURE_NOT_EXIST_GUILD_INFO, LookForOpponent, RefreshMap)
        .On(FAILURE_GUILD_BATTLE_NOT_LEAGUE_SEASON, If(IsOpen(kMap), ErrorDialog))
        .Otherwise(ErrorDialog);
    requests.For("QFReqBattleStartGuild")
        .On({FAILURE_NOT_EXIST_GUILD_INFO, FAILURE_GUILD_BATTLE_DISPATCH_USER_NOT_GUILD_MEMBER,
             FAILURE_GUILD_BATTLE_NOT_EXIST_DEFENCE_USER},
            Toast("QFReqBattleStartGuild_NetErrorNotExistUser"), RefreshEnemyGuild, RefreshMap)
        .On(FAILURE_GUILD_BATTLE_DEFENCE_USER_ID_MISMATCH, Toast("GuildBattleMapUIPopupState_RefreshInfo"),
            RefreshEnemyGuild, If(IsOpen(kMap), RefreshMap, ErrorDialog))
        .On(FAILURE_GUILD_BATTLE_INVALID_DISPATCH_INFO, Toast("QFReqBattleStartGuild_INVALID_DISPATCH_INFO"),
            RefreshEnemyGuild, RefreshMap)
        .Otherwise(ErrorDialog);
    // The refresh follows the screen in front: the map first, then the guild popup, and a dialog
    // if neither is open.
    requests.For({"QFReqBattleVirtualGuildState", "QFReqBattleStartVirtualGuild"})
        .Always(Toast("GuildVirtualBattlePartySelectPopupState_NotUseVirtualGuildBattle"),
                If(IsOpen(kMap), RefreshOwnGuild, If(IsOpen(GUILD_UI_POPUP_STATE), RefreshGuildInfoTab, ErrorDialog)));
}

void AddScreens(RuleTable& afterDialog) {
    const Step leaveMap = Do(Send<QFReqGuildMemberState>(), Close(kMap));

    // The map closes for every code, so a lost membership only has to add the request for the
    // member state; leaveMap would close it twice.
    afterDialog
        .For({"QFReqGuildBattleOffenceState", "QFReqOpenGuildBattleStateParty", "QFReqGuildBattleDefenceState",
              "QFReqGuildUpdateBattleGuild", "QFReqGuildUpdateBattleMember"})
        .Always(Close(kMap))
        .On(FAILURE_GUILD_NOT_GUILD_MEMBER, Send<QFReqGuildMemberState>());
    // Normally only the base setting closes. Whoever has lost the rank or the membership leaves
    // the map as well.
    afterDialog.For({"QFReqGuildBattleDefenceMemberSelect", "QFReqGuildBattleDefenceMemberTarget"})
        .Always(Close(GUILD_BATTLE_DEFENCE_BASE_SETTING_POPUP_STATE))
        .On({FAILURE_GUILD_NOT_GUILD_LEADER, FAILURE_GUILD_NOT_GUILD_MEMBER}, leaveMap);
    // Whoever was expelled meanwhile would be refused at every tap.
    afterDialog.For({"QFReqBattleStartGuild", "QFReqGuildBattleDispatchInfo", "QFReqGuildBattleRankStateGuild"})
        .On(FAILURE_GUILD_NOT_GUILD_MEMBER, leaveMap);
    afterDialog.For("QFReqRankRewardGuild")
        .Always(Close(GUILD_BATTLE_REWARD_POPUP_STATE))
        .On(FAILURE_GUILD_NOT_GUILD_MEMBER, leaveMap);
    afterDialog.For("QFReqGuildBattleLogList")
        .Always(Close(GUILD_BATTLE_HISTORY_POPUP_STATE))
        .On(FAILURE_GUILD_NOT_GUILD_MEMBER, leaveMap);
    afterDialog.For("QFReqGuildBattleRankStateTop")
        .Always(Close(GUILD_BATTLE_RANK_POPUP_STATE))
        .On(FAILURE_GUILD_NOT_GUILD_MEMBER, leaveMap);
}

}  // namespace

void AddGuildBattleRules(ErrorPolicy& policy) {
    AddAttacks(policy.requests);
    AddScreens(policy.afterDialog);
}

}  // namespace gh::ServerErrors
