#include "features/guild/screens/GuildMissionPanel.h"

#include <algorithm>

#include "app/Game.h"
#include "core/SaturatingAdd.h"
#include "core/UtilTimeText.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/controls/ProgressBar.h"
#include "engine/words/Says.h"
#include "features/guides/screens/HelpPopupState.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/GuildEmblem.h"
#include "features/guild/requests/GuildMissionRequests.h"
#include "features/guild/screens/GuildBoardPopupState.h"
#include "features/guild/screens/GuildOptionPopupState.h"
#include "features/guild/screens/GuildPopupState.h"
#include "features/guildbattle/screens/GuildBattleMapUIPopupState.h"
#include "net/QFNetwork.h"
#include "net/QFServerManager.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"

namespace gh {
namespace {
namespace missions {

constexpr std::string_view kGauge = "Contents/Guild_EXPinfo/GaugeBar",
                           kGlow = "Contents/Guild_EXPinfo/GaugeBar/outlineEffect", kGaugeSound = "Guild_Exp_Gage",
                           kTakePart = "Bingo_Menu/3_RewardParticipation";

MyGuildInfo& Guild() {
    return GuildDataManager::myGuildInfo();
}

// For the buttons that need the present period.
std::function<void()> InPeriod(std::function<void()> action) {
    return [action = std::move(action)] {
        if (!GuildPopupState::BingoRemainCheck()) action();
    };
}

}  // namespace missions
}  // namespace

GuildMissionPanel* GuildMissionPanel::Shown() {
    if (!GuildPopupState::IsUpdateUI(GuildPopupState::GUILD_TAB::MISSION)) return nullptr;
    return dynamic_cast<GuildMissionPanel*>(Game::Popup<GuildPopupState>().GetCurrentPanel());
}

GuildRefreshTimeInfo* GuildMissionPanel::Record() const {
    return &missions::Guild();
}

GuildMissionBingo& GuildMissionPanel::Bingo() const {
    return Object().Get("Bingo").GetOrAddComponent<GuildMissionBingo>();
}

GuildMissionInfoPopup& GuildMissionPanel::InfoPopup() const {
    return Object().Get("Mission_Info_Popup").GetOrAddComponent<GuildMissionInfoPopup>();
}

void GuildMissionPanel::init(PopupState& owner) {
    using missions::InPeriod;
    GuildRefreshTimePanel::init(owner);
    Bingo().SetUIInit(*this);
    InfoPopup().Init([this] { Bingo().SetSelectBlockInfo(-1); });
    BindTap("Bingo_Menu/2_RewardPreview/TabButton_Reward", InPeriod([this] { SetBingoView(false); }));
    BindTap("Bingo_Menu/2_RewardPreview/TabButton_Bingo", InPeriod([this] { SetBingoView(true); }));
    BindTap(missions::kTakePart, InPeriod([this] { OnParticipationReward(); }), "Guild_Menu_Select_Ten");
    BindTap("Bingo_Menu/4_Top5", InPeriod([] { QFNetwork::RequestPacket<QFReqGuildMissionFinishList>(); }), kChoose);
    BindTap("Contents/Guild_EXPinfo/Profit_Button", InPeriod(GuildBattleMapUIPopupState::Open));
    BindTap("Contents/Button_GuildOption", InPeriod([] { Game::PushSubGameState(GuildOptionPopupState::kId); }),
            kChoose);
    BindTap("Contents/Button_GuildBoard", InPeriod(GuildBoardPopupState::OnOpen), kChoose);
    HelpPopupState::SetHelpBtn(&Object(), "Contents/HelpButton", HelpPopupState::MenuIndex::Guild_Info, "");

    const bool inWords = QFServerManager::IsChinaServerAndLanguage();
    SetActive("Bingo/Time_panel/Text_bingo_Vorad", inWords);
    SetActive("Bingo/Time_panel/Bingo_icon", !inWords);
}

// --- Drawing it

void GuildMissionPanel::SetUI() {
    GuildRefreshTimePanel::SetUI();
    SetActive("Bingo/Loading", false);
    SetActive("Bingo/Blocks", true);
    SetActive("Bingo_Menu/2_RewardPreview/TabButton_Reward", true);
    SetActive("Bingo_Menu/2_RewardPreview/TabButton_Bingo", false);
    Bingo().SetBlockOpenUI(false);
    Bingo().SetUI();
    ShowLineCount();
    ShowRemainTime();
    UpdateGuildUI();
    SetParticipationBtn();
    SetActive("Contents/Button_GuildOption",
              missions::Guild().userInfo.join_state == GuildState::GUILD_JOIN_STATE::LEADER);
    SetActive(missions::kGlow, false);
}

void GuildMissionPanel::SetUIWait() {
    SetActive("Bingo/Loading", true);
    SetActive("Bingo/Blocks", false);
    Bingo().SetLoadingUI(true);
    UpdateGuildUI();
}

void GuildMissionPanel::HideUI() {
    levelUp_.Stop();
    QFSound::StopSEByName(missions::kGaugeSound);
    Bingo().Hide();
    OpenMissionInfo(-1);
    SetActive(missions::kGlow, false);
}

void GuildMissionPanel::update() {
    GuildRefreshTimePanel::update();
    if (Record()->IsDataCompleted()) ShowRemainTime();
}

void GuildMissionPanel::ShowRemainTime() const {
    constexpr int32_t kSoon = 600;
    const int32_t left = missions::Guild().guildMissionData.missionRemainTime();
    SetTextById("Bingo/Time_panel/Text_time", "Common_RemainTime",
                Util::TimeStampToTimeString(left, false, kSoon, "[#f00000]"));
}

void GuildMissionPanel::ShowLineCount() const {
    SetText("Bingo/Time_panel/Text_bingo", Format("{0}/{1}", missions::Guild().MissionLineDoneCount(),
                                                  Game::RSC().general->guild_mission_bingo_count));
}

void GuildMissionPanel::UpdateGuildUI() const {
    GuildInfo& guild = missions::Guild().guildInfo;
    ShowLevel(guild.guild_experience);
    SetText("Contents/Guild_Name", guild.guild_name);
    GuildEmblem::CreateGuildEmblem(Find("Contents/Emblem/GuildMark"), guild.GuildMark(), guild.league);
}

void GuildMissionPanel::ShowLevel(int32_t experience) const {
    const GuildInfo guild{.guild_experience = experience};
    SetText("Contents/Guild_EXPinfo/Guild_Level", guild.LvText());
    SetText("Contents/Guild_EXPinfo/Guild_EXP", guild.ExpText());
    Get<ProgressBar>(missions::kGauge).value = guild.ExpPercent();
    SetText("Contents/Guild_EXPinfo/GaugeBar/EXP_TextNum", guild.ExpPercentText());
}

void GuildMissionPanel::SetParticipationBtn() const {
    const MyGuildInfo& guild = missions::Guild();
    const int32_t joined = guild.GetMissionUnitJoinCount(), asked = Game::RSC().general->guild_mission_reward_count;
    const bool isTaken = guild.userInfo.isMissionStreakRewarded();
    const ObjectPart button(Get(missions::kTakePart));
    button.SetActive("black", isTaken);
    button.SetActive("outline", !isTaken && joined >= asked);
    button.SetText("Text_num", Format("{0}/{1}", std::min(joined, asked), asked));
    Says::On(button.Get("Text_num"), !isTaken && joined >= asked ? "{0}, its reward waits" : "");
    button.CloseFor("",
                    joined < asked ? LocalizedText::Get("GuildMissionPanel_NotEnoughCountFixed", asked - joined) : "");
    if (auto& refusal = button.Get<Control>("").refusal) refusal = missions::InPeriod(refusal);
}

// --- What a mission asks for

void GuildMissionPanel::OpenMissionInfo(int32_t index) const {
    InfoPopup().Open(index);
    SetActive("Mission_Info_Hint", GetMissionInfoIndex() < 0);
}

int32_t GuildMissionPanel::GetMissionInfoIndex() const {
    return InfoPopup().Index();
}

// --- The board

void GuildMissionPanel::SetBingoState(GuildMissionBingo::BINGO_STATE state, GuildMissionBingo::Step step) const {
    Bingo().UpdateAni(state, std::move(step));
}

void GuildMissionPanel::SetBingoView(bool showsMissions) const {
    SetActive("Bingo_Menu/2_RewardPreview/TabButton_Reward", showsMissions);
    SetActive("Bingo_Menu/2_RewardPreview/TabButton_Bingo", !showsMissions);
    Bingo().SetBlockOpenUI(!showsMissions);
    Bingo().UpdateAni(GuildMissionBingo::BINGO_REWARD_OPEN);
}

void GuildMissionPanel::UpdateUIByMissionAction() const {
    SetParticipationBtn();
    ShowLineCount();
    using enum GuildMissionBingo::BINGO_STATE;
    const auto state = Bingo().BingoState();
    if (state == NONE || state == BLOCK_SELECT || state == PARTICIPATION_REWARD_LOOP)
        Bingo().UpdateAni(GuildMissionBingo::GetCurrentBingoState());
}

void GuildMissionPanel::OnRefreshInput() {
    Bingo().SetSelectBlockInfo(-1);
    GuildRefreshTimePanel::OnRefreshInput();
}

void GuildMissionPanel::OnParticipationReward() const {
    if (missions::Guild().userInfo.isMissionStreakRewarded())
        GameUI::ToastPopupMessegeWithTextID("Common_AlreadyMissionReward");
    else
        QFNetwork::RequestPacket<QFReqGuildMemberMissionReward>(QFGuild::MISSION_REWARD_TYPE::MISSION_STREAK);
}

// --- The guild gains experience

void GuildMissionPanel::GuildLevelUpAni(int32_t experience) {
    int32_t& total = missions::Guild().guildInfo.guild_experience;
    const int32_t before = std::exchange(total, SaturatingAdd(total, experience));
    levelUp_.Stop();
    levelUp_ = GameUI::Instance()->StartRoutine(FillGauge(before, experience));
}

Routine GuildMissionPanel::FillGauge(int32_t from, int32_t gain) {
    constexpr int32_t kSteps = 50;
    SetActive(missions::kGlow, true);
    QFSound::PlaySE(missions::kGaugeSound, /*loop=*/true);
    for (int32_t step = 1; step <= kSteps; ++step) {
        ShowLevel(SaturatingAdd(from, gain / kSteps * step));
        co_await NextFrame{};
    }
    QFSound::StopSEByName(missions::kGaugeSound);
    UpdateGuildUI();
    SetActive(missions::kGlow, false);
    if (parentPopup) Popup().UpdateBottomUI();
}

}  // namespace gh
