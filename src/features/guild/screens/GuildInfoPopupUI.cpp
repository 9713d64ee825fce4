#include "features/guild/screens/GuildInfoPopupUI.h"

#include "app/Game.h"
#include "core/UtilTimeText.h"
#include "features/arena/RankData.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/GuildEmblem.h"
#include "features/guild/requests/GuildMembershipRequests.h"
#include "features/guild/screens/GuildLeavePopupState.h"
#include "features/guild/screens/GuildMemberCard.h"
#include "features/guild/screens/GuildPopupState.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"
#include "ui/MessagePopupState.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {

const PopupClass<GuildInfoPopupUI> registered("Popup_GuildInfoUI2");

// Others only show the guild, such as a ranking.
bool IsToJoin(GUILD_INFO_TYPE type) {
    using enum GUILD_INFO_TYPE;
    return type == FIND || type == GUILD_REQUEST || type == GUILD_RECOMMEND;
}

// The guild takes the player at once.
bool IsAutoJoin(const GuildOpening& given) {
    return given.type == GUILD_INFO_TYPE::GUILD_REQUEST ||
           GuildState::IsOpenTo(given.guild->guild_info.member_join_type, UserStat::MyStat().Level());
}

// Whoever has left a guild must wait for some time before returning.
int32_t WaitFor(int32_t guildId) {
    return GuildDataManager::myGuildInfo().GetGuildRejoinLimitTime(guildId);
}

std::string RejoinNotice(int32_t guildId) {
    return LocalizedText::Get("Common_NoticeGuildRejoinLimitTime", Util::RemainTimeDaysAndTime(WaitFor(guildId)));
}

// What the player should know before joining.
std::string JoinNotice(const GuildOpening& given) {
    const int32_t id = given.guild->guild_info.guild_id;
    if (WaitFor(id) > 0) return RejoinNotice(id);
    const std::string notice =
        LocalizedText::Get(IsAutoJoin(given) ? "GuildInfoPopupUI_AutoJoin" : "GuildInfoPopupUI_RequestAndJoin");
    const int32_t price = GuildLeavePopupState::Price();
    return price > 0 ? notice + " " + LocalizedText::Get("GuildInfoPopupUI_LeavingCosts", price) : notice;
}

// Its invitation or recommendation is answered.
void Forget(GUILD_INFO_TYPE type, int32_t guildId) {
    using enum GuildPopupState::GUILD_TAB;
    const bool isInvited = type == GUILD_INFO_TYPE::GUILD_REQUEST;
    isInvited ? GuildDataManager::findGuildInfo().RemoveRecvInfo(guildId)
              : GuildDataManager::recommendGuildInfo().RemoveRecommendInfo(guildId);
    if (GuildPopupState::IsUpdateUI(isInvited ? FIND_GUILD : RECOMMEND_GUILD))
        Game::Popup<GuildPopupState>().UpdatePanelUI();
}

}  // namespace

void GuildInfoPopupUI::Open(GUILD_INFO_TYPE type, const std::shared_ptr<GuildTotalInfo>& guild) {
    if (!guild) return;
    // Whom a guild has invited, it takes at once, wherever it was found.
    const bool isInvited =
        IsToJoin(type) && GuildDataManager::findGuildInfo().GetGuildInfoByGuildId(guild->guild_info.guild_id);
    Game::Push<GuildInfoPopupUI>({.type = isInvited ? GUILD_REQUEST : type, .guild = guild});
}

void GuildInfoPopupUI::Start() {
    Observe(RankData::Instance());
    BindTap("Popup/Button_Close", [this] { Close(); }, kChoose);
    BindTap("Popup/Button_Join", &GuildInfoPopupUI::OnJoin, kChoose);
    const bool isToJoin = IsToJoin(given.type);
    SetActive("Popup/Button_Join", isToJoin);
    SetActive("Popup/Text_Bottom", isToJoin);
    SetTextById("Popup/Button_Join/Text",
                given.type == GUILD_REQUEST ? "GuildInfoPopupUI_JoinAccept" : "GuildInfoPopupUI_JoinRequest");
    GameLoop();
    ShowGuild();
}

void GuildInfoPopupUI::GameLoop() {
    SetText("Popup/Text_Bottom", JoinNotice(given));
}

void GuildInfoPopupUI::ShowGuild() const {
    GuildInfo& info = given.guild->guild_info;
    const auto leader = given.guild->LeaderInfo();
    GuildEmblem::CreateGuildEmblem(Find("Popup/GuildMark"), info.GuildMark(), info.league);
    SetText("Popup/Text_GuildName", info.guild_name);
    SetText("Popup/GuildLevel", info.LvText());
    SetText("Popup/Text_LvLimit", GuildState::GetJoinTypeName(info.member_join_type));
    SetText("Popup/Text_GuildMaster_Name", leader ? leader->username : "");
    SetText("Popup/Introduction", info.guild_introduce);
    SetText("Popup/Text_Members", given.guild->GuildMemberText());
    Records<GuildMemberCard>("Popup/GuildMember_List").Show(given.guild->member_Info);
}

void GuildInfoPopupUI::UpdateRankDB_UserInfo(int32_t, const std::vector<int64_t>&) {
    Records<GuildMemberCard>("Popup/GuildMember_List").Refresh();
}

// --- Joining it

bool GuildInfoPopupUI::Join(GUILD_INFO_TYPE type, const GuildTotalInfo& guild) {
    const int32_t id = guild.guild_info.guild_id;
    if (WaitFor(id) > 0) {
        MessagePopupState::OpenPopup({LocalizedText::Get("Common_Notice"), [id] { return RejoinNotice(id); }});
        return false;
    }
    const QFNetResultPtr request =
        type == GUILD_REQUEST ? QFNetwork::RequestPacket<QFReqGuildRequestUserAccept>(id)
                              : QFNetwork::RequestPacket<QFReqGuildRequestUserSend>(id, guild.ManagerPlatformIds());
    request->delSuccessCallback = [type, id](const QFNetResult& result) {
        if (result.isSucces) Forget(type, id);
    };
    return true;
}

void GuildInfoPopupUI::OnJoin() {
    if (Join(given.type, *given.guild)) Close();
}

}  // namespace gh
