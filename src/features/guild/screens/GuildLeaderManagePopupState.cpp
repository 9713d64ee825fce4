#include "features/guild/screens/GuildLeaderManagePopupState.h"

#include <string>

#include "app/Game.h"
#include "core/UtilTimeText.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/GuildMember.h"
#include "features/guild/requests/GuildMembershipRequests.h"
#include "net/QFNetwork.h"
#include "ui/GameUI.h"

namespace gh {
namespace {
namespace mandate {

const PopupClass<GuildLeaderManagePopupState> registered("Popup_GuildMandate");

const GeneralProtocol& General() {
    return *Game::RSC().general;
}

// Why the leader cannot be replaced yet, or nothing.
std::string WhyNot(const GuildMember& leader) {
    constexpr int64_t kDay = 86400;
    const int64_t away = QFNetwork::EstimatedCurrentServerTime() - leader.last_join;
    const int64_t left = General().guild_master_reset_condition - away;
    if (left <= 0) return {};
    return LocalizedText::Get("GuildLeaderManagePopupState_NotUseGuildLeaderRequest", (left + kDay - 1) / kDay);
}

}  // namespace mandate
}  // namespace

void GuildLeaderManagePopupState::Start() {
    BindTap("Popup/Button_Close", [this] { Close(); }, kChoose);
    BindTap("Popup/Button_Request", [this] { OnRequest(); }, kChoose);
    SetTextById("Popup/Text_Guide", "GuildLeaderManagePopupState_RuleInfo",
                Util::TimeStringToTime(mandate::General().guild_master_reset_condition),
                Util::TimeStringToTime(mandate::General().guild_master_reset_target));
    const auto& leader = GuildDataManager::myGuildInfo().leaderInfo;
    SetText("Popup/Text_Leader", leader ? leader->username : "");
    CloseFor("Popup/Button_Request", leader ? mandate::WhyNot(*leader) : "");
}

void GuildLeaderManagePopupState::OnRequest() {
    const auto leader = GuildDataManager::myGuildInfo().leaderInfo;
    Close();
    if (!leader) return;
    GameUI::OpenMessageTwoButtonPopupFromDynamic(
        LocalizedText::Get("Common_Warning"),
        LocalizedText::Get("GuildLeaderManagePopupState_RequestConfirmText", leader->username),
        LocalizedText::Get("Common_Cancel"), LocalizedText::Get("Common_Confirm"),
        [id = leader->userid] { QFNetwork::RequestPacket<QFReqGuildMemberDelegate>(id); });
}

}  // namespace gh
