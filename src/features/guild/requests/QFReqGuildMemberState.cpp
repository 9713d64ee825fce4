/*
 * Takes in the server's word on the player's guild and brings all that hangs on membership into
 * line: battle data, missions, chat, the guild popup, the village and the party list.
 * ReceivePacket compares the state before and after the answer, since several steps act on a
 * change rather than on the state itself. The helpers read the updated record, so they run after
 * it has been filled.
 */
#include "features/guild/requests/QFReqGuildMemberState.h"

#include "app/Game.h"
#include "features/chat/QFChatUI.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/GuildMissionManager.h"
#include "features/guild/screens/GuildMissionPanel.h"
#include "features/guild/screens/GuildPopupState.h"
#include "features/parties/requests/QFReqPartyList.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "lobby/VillageSideIconManager.h"
#include "net/QFNetwork.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using JoinState = GuildState::GUILD_JOIN_STATE;

// The guild battle's data are those of one guild.
void ReloadGuildBattle(MyGuildInfo& guild) {
    // A member whose battle login stands keeps the data. For others they are reset, and a member
    // asks for them again only while a battle is on.
    if (guild.userInfo.IsMember() && guild.guildBattleServerLogin) return;
    GuildBattleDataManager& battle = GuildDataManager::guildBattleInfo();
    battle.Init();
    guild.guildBattleServerLogin = false;
    const bool isBattle = battle.GuildBattleStateTime() == QFGuild::GUILD_BATTLE_STATE::BATTLE;
    if (guild.userInfo.IsMember() && isBattle) battle.guild_my_info.SendPacketByUnLock();
}

// Whoever has just joined or left may have changed the channel already, but still reads the former notice.
void JoinChat(const MyGuildInfo& guild, bool wasMember) {
    QFChatUI* chat = QFChatUI::Instance();
    if (!chat) return;
    // One who has just joined and is not on the guild channel gets both the notice and the
    // connection. If the channel was changed already, only membership differs from before, and the
    // notice alone is set. With neither difference nothing is done.
    const bool isMember = guild.userInfo.IsMember(), changesChannel = isMember != chat->IsGuildChatConnected();
    if (changesChannel || isMember != wasMember) chat->SetGuildNotice(isMember ? guild.guildInfo.guild_notice : "");
    if (changesChannel) chat->OnConnectGuildChat(guild.userInfo.guild_id);
}

void TellChange(const MyGuildInfo& guild) {
    const std::string change = guild.userInfo.IsMember()
                                   ? LocalizedText::Get("GuildPopupState_ChangeGuildInfo", guild.guildInfo.guild_name,
                                                        GuildState::GetJoinStateName(guild.userInfo.join_state))
                                   : LocalizedText::Get("GuildPopupState_NoGuild");
    GameUI::OpenMessagePopup(LocalizedText::Get("Common_Notice"), change, [] {
        // The player may close the guild popup before answering the message, so the stack is
        // looked at again here.
        if (Game::IsStackedSubGameState(GuildPopupState::kId)) Game::Popup<GuildPopupState>().OnJoinStateChanged();
    });
}

void LeaveVillageOfGuild() {
    // The icon is touched only in PLAY_STATE, while the party list is asked for in whatever state
    // the game is.
    if (Game::GameState == Game::PLAY_STATE) VillageSideIconManager::Instance().RemoveIcon(IconType::GuildBattle);
    QFNetwork::RequestPacket<QFReqPartyList>();  // Without those of the guild.
}

}  // namespace

void QFReqGuildMemberState::ReceivePacket(JSONRef json, QFNetResult&) {
    using enum VillageNotificationMarkCenter::NotificationType;
    MyGuildInfo& guild = GuildDataManager::myGuildInfo();
    // These three have to be read before SetMyGuildInfo overwrites the record; afterwards old and
    // new would be equal, and no joining or leaving would be noticed.
    const bool wasComplete = guild.IsDataCompleted(), wasMember = guild.userInfo.IsMember();
    const JoinState before = guild.userInfo.join_state;
    guild.SetMyGuildInfo(json);
    guild.guildInfoInit = true;
    const bool isMember = guild.userInfo.IsMember();
    ReloadGuildBattle(guild);
    GuildMissionManager::LoadCheckMission();
    JoinChat(guild, wasMember);

    if (Game::IsStackedSubGameState(GuildPopupState::kId)) {
        if (guild.userInfo.join_state != before) TellChange(guild);
        Game::Popup<GuildPopupState>().UpdateBottomUI();
        // The panel is drawn again only if the record was incomplete until now, for then it had no
        // full data to show. A member whose data were complete keeps the panel as it stands.
        if (GuildMissionPanel* missions = GuildMissionPanel::Shown(); missions && !wasComplete && isMember)
            missions->SetPanelUI();
    }
    if (wasMember && !isMember) LeaveVillageOfGuild();
    if (!wasMember && isMember && Game::GameState == Game::PLAY_STATE)
        VillageNotificationMarkCenter::Instance().SetMarkByType(GuildBattle, 1);
}

}  // namespace gh
