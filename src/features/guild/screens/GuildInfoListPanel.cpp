/*
 * Lists guilds to join, with one base for two tabs that differ in their record and their info
 * type. Record() hands out a list held by GuildDataManager; SetUI draws it, and SetUIWait shows
 * the loading sign instead. A look at a guild opens its popup directly or first asks the server
 * for it. The find tab adds the acceptance of invitations and a search by name.
 */
#include "features/guild/screens/GuildInfoListPanel.h"

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/controls/TextField.h"
#include "engine/text/Strings.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/GuildEmblem.h"
#include "features/guild/GuildName.h"
#include "features/guild/requests/GuildListRequests.h"
#include "features/guild/requests/QFReqOpenGuildManageState.h"
#include "net/QFNetwork.h"
#include "ui/GameUI.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {

constexpr std::string_view kGuilds = "GuildScrollList", kSearch = "SearchField";

struct GuildInfoUI : ScreenComponent<> {
    void Show(const GuildListInfo::Guild& guild) {
        // A reference into the shared record of the guild, not a copy of it.
        GuildInfo& info = guild->guild_info;
        SetText("Text_GuildName", info.guild_name);
        SetText("Text_GuildExplain", info.guild_introduce);
        SetText("Text_Guild_LV", info.LvText());
        SetText("Text_JoinCondition", GuildState::GetJoinTypeName(info.member_join_type));
        GuildEmblem::CreateGuildEmblem(Find("GuildMark"), info.GuildMark(), info.league);
    }
};

}  // namespace

void GuildInfoListPanel::init(PopupState& owner) {
    GuildRefreshTimePanel::init(owner);
    auto& list = Records<GuildInfoUI>(kGuilds);
    list.OnTap("Button_Info", [this](const GuildListInfo::Guild& guild) { OnInputInfo(guild); }, kChoose);
}

void GuildInfoListPanel::open() {
    GuildRefreshTimePanel::open();
    // Each opening starts at the top, wherever the player had scrolled before.
    Records<GuildInfoUI>(kGuilds).View().ScrollTo(0);
}

void GuildInfoListPanel::SetUI() {
    GuildRefreshTimePanel::SetUI();
    ShowList(true);
    Records<GuildInfoUI>(kGuilds).Show(Record()->guilds);
}

void GuildInfoListPanel::SetUIWait() {
    ShowList(false);
}

// The list and the loading sign take turns, so exactly one of them is active after each call.
void GuildInfoListPanel::ShowList(bool isLoaded) const {
    SetActive(kGuilds, isLoaded);
    SetActive("Loading", !isLoaded);
}

// The members come with the first look at the guild.
void GuildInfoListPanel::OnInputInfo(const GuildListInfo::Guild& guild) const {
    // An empty member list is the sign that the guild has not been fetched yet. Once it is filled,
    // further taps open the popup without a request.
    if (!guild->member_Info.empty()) return GuildInfoPopupUI::Open(GetInfoType(), guild);
    // The type is static and no part of the request's arguments, so it has to be set before the
    // request goes out. A tap on another guild overwrites it.
    QFReqOpenGuildManageState::infoType = GetInfoType();
    QFNetwork::RequestPacket<QFReqOpenGuildManageState>(guild->guild_info.guild_id);
}

// --- Invitations and the search

GuildListInfo* GuildFindPanel::Record() const {
    // The address of one record that the manager keeps, so the panel does not own it, and it is
    // not null.
    return &GuildDataManager::findGuildInfo();
}

void GuildFindPanel::init(PopupState& owner) {
    GuildInfoListPanel::init(owner);
    // Adds to the same list that the base has just bound, so both buttons of a row work on the
    // same guild.
    Records<GuildInfoUI>(kGuilds).OnTap(
        "Button_Accept", [this](const GuildListInfo::Guild& guild) { GuildInfoPopupUI::Join(GetInfoType(), *guild); },
        kChoose);
    SetTextById("Subtitle_Request", "GuildFindPanel_RecvGuildTitle", Game::RSC().general->guild_limit_request_user);
    auto& field = Get<TextField>(kSearch);
    field.keyboard = KeyboardKind::NamePhonePad;
    field.onCommit.Set(this, &GuildFindPanel::OnMsgCommit);
    // The button submits the field and does no search itself, which leaves the checks of the name
    // in OnMsgCommit.
    BindClick("Search_Button", [&field] { field.Submit(); });
}

void GuildFindPanel::open() {
    GuildInfoListPanel::open();
    Get<TextField>(kSearch).SetText("");
}

void GuildFindPanel::SuccessResendNotice() {
    GameUI::ToastPopupMessegeWithTextID("GuildFindPanel_RecvRefreshComplete");
}

void GuildFindPanel::OnMsgCommit() {
    auto& field = Get<TextField>(kSearch);
    const std::string name(Strings::Trim(field.Text()));
    if (name.empty()) return;
    const GuildNameFault fault = CheckGuildName(name);
    // A name that is too short stays, so the player can add to it. After any other outcome, a good
    // name included, the field is emptied; the search below uses the copy made above.
    if (fault != GuildNameFault::TooShort) field.SetText("");
    if (fault == GuildNameFault::None) QFNetwork::RequestPacket<QFReqGuildManageSearch>(name);
}

// --- Recommendations

GuildListInfo* GuildRecommendPanel::Record() const {
    // A different record from the one of the find tab, so fetching one list leaves the other as it
    // is.
    return &GuildDataManager::recommendGuildInfo();
}

void GuildRecommendPanel::SuccessResendNotice() {
    GameUI::ToastPopupMessegeWithTextID("GuildRecommendPanel_RecommendRefreshComplete");
}

}  // namespace gh
