#include "features/guild/screens/GuildPopupState.h"

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/controls/RadioButton.h"
#include "features/guides/GuideQuestManager.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/GuildEmblem.h"
#include "features/guild/requests/QFReqGuildMemberState.h"
#include "features/guild/screens/GuildBoardPopupState.h"
#include "features/guild/screens/GuildCreatePanel.h"
#include "features/guild/screens/GuildInfoListPanel.h"
#include "features/guild/screens/GuildInfoPanel.h"
#include "features/guild/screens/GuildMissionPanel.h"
#include "features/guild/screens/GuildRecruitPanel.h"
#include "features/guild/screens/GuildShopPanel.h"
#include "features/social/QFSocial.h"
#include "features/tutorials/GameUITutorial.h"
#include "features/tutorials/TutorialManager.h"
#include "lobby/GameUIResourceBar.h"
#include "net/QFNetwork.h"
#include "ui/GameUI.h"
#include "ui/LocalizedText.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

const PopupClass<GuildPopupState> registered("Popup_Guild", kFullScreen);

namespace screen {

using enum GuildPopupState::GUILD_TAB;
using GUILD_TAB = GuildPopupState::GUILD_TAB;
using JoinState = GuildState::GUILD_JOIN_STATE;
using Send = GuildBasicPanel::GUILD_PANEL_PACKET_SEND_TYPE;

struct TabRow {
    GUILD_TAB tab;
    std::string_view name;
    JoinState least, most;  // The members who find it.
    AbstractTabPanel& (*PanelOn)(GameObject& object);

    bool IsFor(JoinState state) const { return state >= least && state <= most; }
};

constexpr TabRow kTabs[] = {
    {FIND_GUILD, "0_FIND_GUILD", JoinState::NONE, JoinState::NONE, AbstractTabPanel::On<GuildFindPanel>},
    {RECOMMEND_GUILD, "1_RECOMMEND_GUILD", JoinState::NONE, JoinState::NONE, AbstractTabPanel::On<GuildRecommendPanel>},
    {CREATE_GUILD, "2_CREATE_GUILD", JoinState::NONE, JoinState::NONE, AbstractTabPanel::On<GuildCreatePanel>},
    {MISSION, "3_MISSION", JoinState::JUNIOR, JoinState::LEADER, AbstractTabPanel::On<GuildMissionPanel>},
    {GUILD_SHOP, "4_GUILD_SHOP", JoinState::JUNIOR, JoinState::LEADER, AbstractTabPanel::On<GuildShopPanel>},
    {GUILD_INFO, "5_GUILD_INFO", JoinState::JUNIOR, JoinState::LEADER, AbstractTabPanel::On<GuildInfoPanel>},
    {GUILD_RECRUIT, "6_GUILD_RECRUIT", JoinState::SENIOR, JoinState::LEADER, AbstractTabPanel::On<GuildRecruitPanel>},
};

std::string ButtonOf(const TabRow& row) {
    return "GuildUI/02Top_TapMenu/" + std::string(row.name);
}

MyGuildInfo& Guild() {
    return GuildDataManager::myGuildInfo();
}

bool IsOpen() {
    return Game::IsStackedSubGameState(GuildPopupState::kId);
}

}  // namespace screen
}  // namespace

// --- Its tabs

bool GuildPopupState::IsUpdateUI(GUILD_TAB tab) {
    return screen::IsOpen() && Game::Popup<GuildPopupState>().current_tap == tab;
}

bool GuildPopupState::IsMissionBingoAniLock() {
    const GuildMissionPanel* missions = GuildMissionPanel::Shown();
    return missions && missions->isMissionBingoAni();
}

GuildBasicPanel* GuildPopupState::GetPanel(GUILD_TAB tab) const {
    const auto index = static_cast<size_t>(tab);
    return current_tap != GUILD_TAB::NONE && index < panels_.size() ? panels_[index].get() : nullptr;
}

void GuildPopupState::UpdatePanelUI() const {
    if (GuildBasicPanel* panel = GetCurrentPanel()) panel->SetPanelUI();
}

void GuildPopupState::RefreshMemeberInfoAndUI() {
    if (!screen::IsOpen()) return;
    QFNetwork::RequestPacket<QFReqGuildMemberState>()->onAnswer = [] {
        if (screen::IsOpen()) Game::Popup<GuildPopupState>().UpdatePanelUI();
    };
}

bool GuildPopupState::BingoRemainCheck() {
    const MyGuildInfo& guild = screen::Guild();
    if (!screen::IsOpen() || !guild.userInfo.IsMember() || guild.guildMissionData.missionRemainTime() > 0) return false;
    GameUI::OpenMessagePopupWithTextID("Common_Notice", "GuildPopupState_RefreshGuildMemberState",
                                       RefreshMemeberInfoAndUI);
    return true;
}

void GuildPopupState::UpdateBottomUI() const {
    MyGuildInfo& own = screen::Guild();
    GuildInfo& guild = own.guildInfo;
    const ObjectPart strip(Get("GuildUI/05Bottom_Info"));
    strip.SetActive("0_NoGuild", !own.userInfo.IsMember());
    strip.SetActive("1_Member", own.userInfo.IsMember());
    if (!own.userInfo.IsMember()) return;
    strip.SetText("1_Member/Text_Guild", guild.guild_name);
    strip.SetText("1_Member/Text_GuildLv", guild.LvText());
    strip.SetText("1_Member/Text_TotalMember",
                  Format("({0}/{1})", own.MemberList.size(), Game::RSC().general->guild_limit_user));
    strip.SetText("1_Member/Text_MyPosition", GuildState::GetJoinStateName(own.userInfo.join_state));
    GuildEmblem::CreateGuildEmblem(strip.Find("1_Member/Emblem"), guild.GuildMark(), guild.league);
}

void GuildPopupState::ShowNewMarks() const {
    SetActive("GuildUI/02Top_TapMenu/6_GUILD_RECRUIT/Flag_NEW", GuildDataManager::recvGuildInfo().isNew);
}

// --- Opening

void GuildPopupState::Start() {
    BindTap("GuildUI/Close_Button", [this] { Close(); }, kChoose);
    for (const screen::TabRow& row : screen::kTabs) {
        auto& panel =
            static_cast<GuildBasicPanel&>(row.PanelOn(Get("GuildUI/03Middle_SubPanel/" + std::string(row.name))));
        panels_[static_cast<size_t>(row.tab)] = panel;
        panel.init(*this);
        panel.AbstractTabPanel::hide();
        BindTap(screen::ButtonOf(row), [this, tab = row.tab] { OnTab(tab); });
    }
    ShowPlace(/*isNew=*/false);
}

void GuildPopupState::ShowPlace(bool isNew) {
    const GuildUserInfo& self = screen::Guild().userInfo;
    bars = {.points = {self.IsMember() ? GameUI::SetVisibleGuildPointUI : GameUI::SetVisibleHonorPointUI},
            .frame = true,
            .titleKey = "Common_GuildTitle"};
    if (IsTop()) ShowBars();
    for (const screen::TabRow& row : screen::kTabs) SetActive(screen::ButtonOf(row), row.IsFor(self.join_state));
    self.IsMember() ? WelcomeMember()
    : TutorialManager::IsTutorialCleared(TutorialType::GuildNoneMember)
        ? void()
        : GameUI::OpenExplainPopup(EXPLAIN_STATE::GUILD_INTRO_MENU_1);
    ShowTab(FirstTab());
    UpdateBottomUI();
    LoadOwnGuild();
    for (const screen::TabRow& row : screen::kTabs) {
        const bool isOwnGuild = row.tab == GUILD_TAB::MISSION || row.tab == GUILD_TAB::GUILD_INFO;
        if (row.IsFor(self.join_state) && !isOwnGuild) GetPanel(row.tab)->Load(isNew);
    }
    ShowNewMarks();
}

void GuildPopupState::WelcomeMember() const {
    GuildBoardPopupState::UpdateInBackground();
    if (!TutorialManager::IsTutorialCleared(TutorialType::GuildMember))
        GameUI::OpenExplainPopup(EXPLAIN_STATE::GUILD_INTRO_MENU_2);
    GuideQuestManager::DoQuest(GuideQuest::QUEST_TYPE::JOIN_GUILD, 1);
}

// Whoever has no guild learns by it that one has accepted the request.
void GuildPopupState::LoadOwnGuild() {
    MyGuildInfo& guild = screen::Guild();
    if (guild.userInfo.IsMember() && guild.IsForcedGuildMemberState()) {
        guild.GuildPacketData.InitDataCompleted();
        guild.InitDataCompleted();
        UpdatePanelUI();
    }
    // A refused refresh leaves the missions incomplete.
    if (guild.userInfo.IsMember() && guild.GuildPacketData.IsDataCompleted() && guild.IsDataCompleted()) return;
    guild.GuildPacketData.RequestPacket();
    GetPanel(GUILD_TAB::GUILD_INFO)->RequestPacket(screen::Send::NORMAL);
}

// Whoever comes back from a match against a guild mate looks at the members.
GuildPopupState::GUILD_TAB GuildPopupState::FirstTab() {
    using PRACTICE = GuildVirtualBattleData::GUILD_VIRTUAL_BATTLE_TYPE;
    auto& practice = GuildDataManager::guildBattleInfo().guild_virtual_battle.virtualBattleType;
    auto& match = QFSocial::Instance().friendly_match_available;
    const bool isBack = practice == PRACTICE::GUILD_POPUP || match == QFSocial::FriendType::GuildMember;
    practice = PRACTICE::NONE;
    match = QFSocial::FriendType::None;
    if (!screen::Guild().userInfo.IsMember()) return GUILD_TAB::FIND_GUILD;
    return isBack ? GUILD_TAB::GUILD_INFO : GUILD_TAB::MISSION;
}

// --- Its life

void GuildPopupState::OnTab(GUILD_TAB tab) {
    if (tab == current_tap) return;
    if (BingoRemainCheck()) {
        GameUI::DelayedFrameAction([this] {
            if (IsOpen()) SetTabButton();
        });
        return;
    }
    QFSound::PlaySE(kChoose);
    ShowTab(tab);
}

void GuildPopupState::ShowTab(GUILD_TAB tab) {
    if (GuildBasicPanel* former = GetCurrentPanel()) former->hide();
    current_tap = tab;
    SetTabButton();
    GetCurrentPanel()->open();
}

void GuildPopupState::SetTabButton() const {
    if (current_tap != GUILD_TAB::NONE)
        Get<RadioButton>(screen::ButtonOf(screen::kTabs[static_cast<size_t>(current_tap)])).SetValue(true);
}

void GuildPopupState::GameLoop() {
    if (GuildBasicPanel* panel = GetCurrentPanel()) panel->update();
}

void GuildPopupState::Resume() {
    if (GuildBasicPanel* panel = GetCurrentPanel()) panel->resume();
}

void GuildPopupState::OnPressBackKey() {
    if (!IsMissionBingoAniLock()) PopupState::OnPressBackKey();
}

void GuildPopupState::End() {
    current_tap = GUILD_TAB::NONE;
    MyGuildInfo& guild = screen::Guild();
    if (guild.userInfo.IsMember() && guild.guildMissionData.missionRemainTime() < 1)
        guild.GuildPacketData.RequestPacket();
}

std::string GuildPopupState::InputHint() const {
    if (IsUpdateUI(GUILD_TAB::FIND_GUILD)) return LocalizedText::Get("Util_PlaceHolderFindGuild");
    const auto* founding = dynamic_cast<const GuildCreatePanel*>(GetCurrentPanel());
    if (!founding) return "";
    return LocalizedText::Get(founding->IsFocusName() ? "Util_PlaceHolderCreateGuildName"
                                                      : "Util_PlaceHolderCreateGuildIntroduction");
}

}  // namespace gh
