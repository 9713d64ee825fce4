/*
 * Fills the packets about the own guild's missions and puts the server's answers into the shared
 * MyGuildInfo record, then onto the mission panel and into the chat where these exist. The guild's
 * id is read from that record when a packet is made. An answer can come after the player has left
 * the mission tab or closed the guild popup, so the handlers ask for the shown panel or the
 * stacked popup before they draw.
 */
#include "features/guild/requests/GuildMissionRequests.h"

#include "app/Game.h"
#include "features/chat/QFChatUI.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/requests/QFReqGuildMemberState.h"
#include "features/guild/screens/GuildBingoTopRankPopupState.h"
#include "features/guild/screens/GuildInfoPanel.h"
#include "features/guild/screens/GuildMissionPanel.h"
#include "features/guild/screens/GuildPopupState.h"
#include "features/social/requests/QFReqMessageList.h"
#include "net/QFNetwork.h"
#include "player/PlayerInfo.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using GUILD_TAB = GuildPopupState::GUILD_TAB;

MyGuildInfo& OwnGuild() {
    return GuildDataManager::myGuildInfo();
}

}  // namespace

void RequestOfOwnGuild::MakePacket(JSONObject& json) {
    json.AddField("guild_id", OwnGuild().userInfo.guild_id);
}

void QFReqGuildMissionState::ReceivePacket(JSONRef json, QFNetResult&) {
    // A player who has left the guild before the answer came gets no missions written into the
    // record.
    if (OwnGuild().userInfo.IsMember()) OwnGuild().SetMyMissionInfo(json);
}

// --- Reporting

void QFReqGuildMemberMissionAction::MakePacket(JSONObject& json, const std::vector<int32_t>& missions) {
    // This struct derives from IProtocol directly, so the guild's id has to be added by calling
    // the other struct's static method.
    RequestOfOwnGuild::MakePacket(json);
    json.AddField("mission_index_list", missions);
}

void QFReqGuildMemberMissionAction::ReceivePacket(JSONRef json, QFNetResult&) {
    OwnGuild().SetMyMissionInfo(json);
    OwnGuild().guildMemberMissionUnitInfoUpdate = false;
    QFChatUI* chat = QFChatUI::Instance();
    // An answer without the list announces nothing in the chat, but the record and the panel are
    // still brought up to date.
    if (const JSONRef missions = json["mission_index_list"]; !missions.IsNull() && chat)
        chat->SendGuildMissionCompleted_V2(FromJSON<std::vector<int32_t>>(missions));
    if (GuildMissionPanel* panel = GuildMissionPanel::Shown()) panel->UpdateUIByMissionAction();
}

// --- The bingo

void QFReqGuildMemberMissionFinish::ReceivePacket(JSONRef json, QFNetResult&) {
    GuildMissionPanel* panel = GuildMissionPanel::Shown();
    if (!panel) return;
    if (const JSONRef reward = json["guild_bingo_reward"]; !reward.IsNull()) {
        GameUI::ToastPopupMessege(LocalizedText::Get("QFReqGuildMemberMissionFinish_CompletedMission", reward.Int32()));
    }
    QFReqMessageList::Fetch();
    OwnGuild().guildMissionData.SetMissionDone();
    if (QFChatUI* chat = QFChatUI::Instance()) {
        chat->SendGuildSystemNotify_V2("QFChatUI_GuildBingoFinishGuildSend", 0, PlayerInfo::username,
                                       UserStat::MyStat().Userid);
    }
    panel->SetBingoState(GuildMissionBingo::BINGO_BUTTON_FADEOUT);
}

void QFReqGuildMissionFinishList::ReceivePacket(JSONRef json, QFNetResult&) {
    auto& ranks = GuildDataManager::guildMissionTopRank();
    // Emptied first, so that no ranks of an earlier answer remain when this one brings none.
    ranks.clear();
    ReadJSON(json["server_mission_state"]["mission_past_finish_list"], ranks);
    // The ranks are stored in either case; the popup opens only over the mission panel.
    if (GuildMissionPanel::Shown()) Game::PushSubGameState(GuildBingoTopRankPopupState::kId);
}

// --- A new period

void QFReqGuildUpdateMissionGuild::ReceivePacket(JSONRef, QFNetResult&) {
    // With no guild popup on the stack there is no panel to refresh, so the whole member state is
    // asked for instead.
    if (!Game::IsStackedSubGameState(GuildPopupState::kId)) {
        QFNetwork::RequestPacketByUnLock<QFReqGuildMemberState>();
        return;
    }
    // The record is asked for before the panel, as in GuildBasicPanel::Load, because the panel's
    // RequestPacket sends only for a record that is already requested.
    OwnGuild().GuildPacketData.RequestPacket();
    auto* info = dynamic_cast<GuildInfoPanel*>(Game::Popup<GuildPopupState>().GetPanel(GUILD_TAB::GUILD_INFO));
    if (info) info->RequestPacket(GuildBasicPanel::GUILD_PANEL_PACKET_SEND_TYPE::NORMAL);
}

}  // namespace gh
