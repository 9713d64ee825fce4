#include "features/arena/screens/ArenaUIPopupState.h"

#include <algorithm>

#include "app/AtLogout.h"
#include "app/Game.h"
#include "battle/loop/HudObjects.h"
#include "core/UtilTimeText.h"
#include "data/schema/ArenaRows.h"
#include "data/schema/GhRSC.h"
#include "engine/controls/RadioButton.h"
#include "engine/controls/SpriteText.h"
#include "features/arena/ArenaDay.h"
#include "features/arena/ArenaDefence.h"
#include "features/arena/ArenaRankIcon.h"
#include "features/arena/RankData.h"
#include "features/arena/requests/QFReqCommonPVPUserStateNoti.h"
#include "features/arena/requests/QFReqPVPUserState.h"
#include "features/arena/requests/QFReqRankRewardPVP.h"
#include "features/arena/screens/ArenaBuffInfoPopupState.h"
#include "features/arena/screens/ArenaClassUPPopupState.h"
#include "features/arena/screens/ArenaDefenceLogPanel.h"
#include "features/arena/screens/ArenaDefencePartyPanel.h"
#include "features/arena/screens/ArenaRankingPanel.h"
#include "features/arena/screens/ArenaRewardPreviewPopupState.h"
#include "features/arena/screens/ArenaVersusListPanel.h"
#include "features/guides/screens/HelpPopupState.h"
#include "features/social/User.h"
#include "net/QFNetwork.h"
#include "net/QFServerManager.h"
#include "player/PlayerInfo.h"
#include "player/QFGoodsTypeInstance.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

const PopupClass<ArenaUIPopupState> registered("Popup_Arena", kFullScreen);
const AtLogout forgetForcedChange(ArenaUIPopupState::isForceChangedDefenceParty);

using Tab = ArenaUIPopupState::TAB_PANEL_TYPE;

struct TabRow {
    Tab tab;
    std::string_view panel, caption;
    AbstractTabPanel& (*PanelOn)(GameObject& object);
};
constexpr TabRow kTabs[] = {
    {Tab::VERSUS_LIST_PANEL, "01VersusListPanel", "ArenaUIPopupState_VersusList",
     AbstractTabPanel::On<ArenaVersusListPanel>},
    {Tab::RANKING_PANEL, "02RankingPanel", "ArenaUIPopupState_Rank", AbstractTabPanel::On<ArenaRankingPanel>},
    {Tab::DEFENCE_PARTY_PANEL, "03DefencePartyPanel", "ArenaUIPopupState_SetDefence",
     AbstractTabPanel::On<ArenaDefencePartyPanel>},
    {Tab::DEFENCE_LOG_PANEL, "04DefenceLogPanel", "ArenaUIPopupState_DefenceLog",
     AbstractTabPanel::On<ArenaDefenceLogPanel>},
};

constexpr std::string_view kInfo = "ArenaUI/05Bottom_Info";

std::string ButtonOf(Tab tab) {
    return Format("ArenaUI/02Top_TapMenu/0{0}", static_cast<int32_t>(tab));
}

// The standing in this league, or in the one before.
struct Standing {
    std::string_view rankKey;
    int32_t rank, score;
    RankerInfo::ArenaGrade grade;
    Color color;
};

Standing StandingFor(const AbstractTabPanel* tab) {
    constexpr Color kNow{1, 0.96f, 0.41f, 1}, kFormer{0.74f, 0.74f, 0.74f, 1};
    const RankerInfo& mine = RankData::Instance().arenaMyInfo->rankerInfo;
    const auto* ranking = dynamic_cast<const ArenaRankingPanel*>(tab);
    if (ranking && ranking->rank_type == ArenaRankingPanel::RankingType::PrevTopRanking)
        return {"ArenaUIPopupState_PrevPreRank", mine.prev_rank, mine.prev_score, mine.prev_grade, kFormer};
    return {"Common_PreRanking", mine.rank, mine.score, mine.grade, kNow};
}

}  // namespace

bool ArenaUIPopupState::isForceChangedDefenceParty = false;

// --- Grades

int32_t ArenaUIPopupState::GetGradeIconImgID(RankerInfo::ArenaGrade grade) {
    constexpr int32_t kNoGrade = 701;
    const auto& rows = Game::RSC().reward_rank_arena->list;
    const auto row = std::ranges::find(rows, static_cast<int32_t>(grade), &RewardRankArena::rsc_id);
    return row == rows.end() ? kNoGrade : row->img_id;
}

std::string ArenaUIPopupState::GetStringForGrade(RankerInfo::ArenaGrade grade) {
    using enum RankerInfo::ArenaGrade;
    constexpr struct {
        RankerInfo::ArenaGrade first, last;
        std::string_view key;
    } kClasses[] = {
        {Challenger, Challenger, "Common_ChallengerGrade"}, {Diamond1, Diamond4, "Common_DiamondGrade"},
        {Platinum1, Platinum3, "Common_PlatinumGrade"},     {Gold1, Gold3, "Common_GoldGrade"},
        {Silver1, Silver3, "Common_SilverGrade"},           {Bronze, Bronze, "Common_BronzeGrade"},
    };
    constexpr std::string_view kSteps[] = {"I", "II", "III", "IV"};
    for (const auto& [first, last, key] : kClasses) {
        if (grade >= first && grade <= last)
            return LocalizedText::Get(key, kSteps[static_cast<int32_t>(grade) - static_cast<int32_t>(first)]);
    }
    return "";
}

// --- Opening

void ArenaUIPopupState::Start() {
    bars = {.frame = true, .titleKey = "Common_TeamFight"};
    selectedTabIndex = TAB_PANEL_TYPE::NONE;
    ticks_ = 0;
    BuildTabs();
    BindClick("ArenaUI/Close_Button", &ArenaUIPopupState::OnCloseButton);
    const ObjectPart info(Get(kInfo));
    info.BindClick("Property_Button", [] { Game::Push<ArenaBuffInfoPopupState>(); });
    info.BindClick("Reward_Button", [] { Game::Push<ArenaRewardPreviewPopupState>(); });
    info.BindClick("LimitRule_Button", [this] { OpenLimitRulePopup(); });
    HelpPopupState::SetHelpBtn(RootObj(), "ArenaUI/05Bottom_Info/01UserInfo/HelpButton",
                               HelpPopupState::MenuIndex::Arena_Info);

    ShowRuleButton();
    UpdateMyInfo();
    UpdateTimer();
    StartRoutine(TellRule());
    StartRoutine(TellForcedChange());
    if (ArenaDefence::IsDeserted()) return;  // The rule leaves the player nobody to defend with.
    Observe(RankData::Instance());
    PrepareDefence();
}

void ArenaUIPopupState::BuildTabs() {
    for (const auto& [tab, panel, caption, panelOn] : kTabs) {
        const std::string button = ButtonOf(tab);
        SetTextById(button + "/Text", caption);
        BindClick(button, [this, tab] { OnTabButton(tab); });
        AbstractTabPanel& built = panelOn(Get(Format("ArenaUI/03Middle_SubPanel/{0}", panel)));
        built.init(*this);
        tabPanelList.at(static_cast<size_t>(tab) - 1) = built;
    }
}

// Nobody may attack a player whom no one defends, so the representative hero steps in.
void ArenaUIPopupState::PrepareDefence() {
    if (!ArenaDefence::IsEmpty()) return RequestArenaInfo();
    const ArenaDefence::Parties before = ArenaDefence::Copy();
    ArenaDefence::LetRepresentativeStandIn();
    ArenaDefence::Save(before, [this](bool isSaved) {
        if (IsOpen()) isSaved ? RequestArenaInfo() : Close();
    });
}

void ArenaUIPopupState::RequestArenaInfo() {
    if (RankData::Instance().IsbNeedUpdate(RankData::SubDB::State)) {
        QFNetwork::RequestPacketByUnLock<QFReqPVPUserState>()->delSuccessCallback = [this](QFNetResult& result) {
            if (!result.isSucces && IsOpen()) Close();
        };
    } else {
        UpdateRankDB_State();
    }
    const int32_t last = UserDataManager::CurrentUserData()->arena_tab_index();
    UpdateTab(TAB_PANEL_TYPE{std::clamp(last, 1, static_cast<int32_t>(tabPanelList.size()))});
}

void ArenaUIPopupState::End() {
    UserDataManager::CurrentUserData()->arena_tab_index.Set(std::max(static_cast<int32_t>(selectedTabIndex), 1));
}

// --- The tabs

AbstractTabPanel* ArenaUIPopupState::OpenTab() {
    return Game::IsStackedSubGameState(kId) ? Game::Popup<ArenaUIPopupState>().CurrentTabPanel() : nullptr;
}

AbstractTabPanel* ArenaUIPopupState::CurrentTabPanel() const {
    return selectedTabIndex == TAB_PANEL_TYPE::NONE ? nullptr
                                                    : tabPanelList[static_cast<size_t>(selectedTabIndex) - 1].get();
}

void ArenaUIPopupState::UpdateTab(TAB_PANEL_TYPE tab) {
    if (tab == selectedTabIndex) {
        if (AbstractTabPanel* panel = CurrentTabPanel()) panel->update();
        return;
    }
    if (AbstractTabPanel* panel = CurrentTabPanel()) panel->hide();
    selectedTabIndex = tab;
    MarkTab();
    SetActive(kInfo, tab != TAB_PANEL_TYPE::DEFENCE_PARTY_PANEL);
    CurrentTabPanel()->open();
    UpdateMyInfo();
}

// The shop may have brought heroes.
void ArenaUIPopupState::OnTop() {
    if (auto* defence = dynamic_cast<ArenaDefencePartyPanel*>(CurrentTabPanel())) defence->update();
}

void ArenaUIPopupState::MarkTab() const {
    for (const TabRow& row : kTabs) Get<RadioButton>(ButtonOf(row.tab)).SetValue(row.tab == selectedTabIndex);
}

void ArenaUIPopupState::OnTabButton(TAB_PANEL_TYPE tab) {
    if (tab == selectedTabIndex) return;
    SaveDefenceThen([this, tab] { UpdateTab(tab); });
    GameUI::DelayedFrameAction([this] {  // The tap has marked it, although it may not open.
        if (IsOpen()) MarkTab();
    });
}

void ArenaUIPopupState::OnCloseButton() {
    SaveDefenceThen([this] { Close(); });
}

// Whoever leaves the defence has it saved first.
void ArenaUIPopupState::SaveDefenceThen(std::function<void()> action, bool mayAsk) {
    auto* defence = dynamic_cast<ArenaDefencePartyPanel*>(CurrentTabPanel());
    if (!defence || ArenaDefence::IsDeserted()) return action();
    const int32_t members = ArenaDefencePartyPanel::EditPartyMemberCount();
    if (members == 0) return GameUI::ToastPopupMessegeWithTextID("Common_AlertMemberCountZero");
    const auto save = [defence = Ref(defence), action = std::move(action)] {
        if (defence) defence->SendPartySetting(action);
    };
    if (!mayAsk || members == Party::active_member_max_count) return save();
    GameUI::OpenMessageTwoButtonPopup(
        LocalizedText::Get("Common_Notice"),
        LocalizedText::Get("ArenaUIPopupState_ConfirmArenaDefenceWithOutFullParty", members),
        LocalizedText::Get("Common_No"), LocalizedText::Get("Common_Yes"), save);
}

// --- The player's standing

void ArenaUIPopupState::UpdateMyInfo() {
    const ObjectPart info(Get(kInfo));
    const ArenaDay today = ArenaDay::Today();
    info.SetTextById("Property_Button/Text", today.Element() == Unit::AttributeType::NONE
                                                 ? "Common_NoneBuffBonusOfAttribute"
                                                 : "ArenaUIPopupState_BuffBonusOfAttributeShort");
    info.SetActive("Property_Button/Icon", today.Element() != Unit::AttributeType::NONE);
    today.ShowIcon(info.Get("Property_Button/Icon"));
    info.SetText("01UserInfo/Text_Level", Hud::LevelText("Lv.", UserStat::MyStat().Level()));
    info.SetText("01UserInfo/Text_ID", PlayerInfo::username);

    const bool isKnown = RankData::Instance().IsbExist(RankData::SubDB::State);
    info.SetActive("01UserInfo/Icon_Rank", isKnown);
    info.SetActive("01UserInfo/Standing", isKnown);
    if (!isKnown) return;
    const auto [rankKey, rank, score, grade, color] = StandingFor(CurrentTabPanel());
    ArenaRankIcon::CreateArenaRankIcon(info.Find("01UserInfo/Icon_Rank"), grade, 1,
                                       RankData::Instance().arenaMyInfo->rankerInfo.raid_winner);
    info.SetText("01UserInfo/Standing/Text_BattlePoint",
                 QFGoodsTypeInstance::GetGoodsAmountDisplay(QFGoodsTypeInstance::AMOUNT_DISPLAY_TYPE::AMOUNT, score));
    info.SetText("01UserInfo/Standing/Text_Rank", rank < 1 ? "-" : LocalizedText::Get(rankKey, rank));
    info.Get<SpriteText>("01UserInfo/Standing/Text_Rank").color = color;
}

// While the results are being counted there is no league, and between that and the next one nothing to tell.
void ArenaUIPopupState::UpdateTimer() const {
    constexpr int32_t kSoon = 600;
    const LeagueTimes& league = RankData::Instance().league;
    const bool isCounting = league.IsCounted();
    const bool isPause = league.UntilStart() >= 1 && league.UntilSettled() < 0;
    const ObjectPart info(Get(kInfo));
    info.SetActive("RemainTime", !isCounting && !isPause);
    info.SetActive("Text_Accounting", isCounting);
    info.SetTextById("RemainTime/Text", "ArenaUIPopupState_PreLeft",
                     Util::TimeStampToTimeString(league.Left(), false, kSoon, "[#f00000]"));
}

void ArenaUIPopupState::GameLoop() {
    constexpr int32_t kUntilAskedAgain = 30;
    UpdateTimer();
    if (++ticks_ % kUntilAskedAgain == 0 && RankData::Instance().IsbExist(RankData::SubDB::State))
        QFNetwork::RequestPacketByUnLockServerId<QFReqCommonPVPUserStateNoti>(QFServerManager::GetCurrentGuildServer());
}

// A waiting reward comes first, then the celebration of a better grade.
void ArenaUIPopupState::UpdateRankDB_State() {
    RankData& arena = RankData::Instance();
    ShowRuleButton();
    UpdateMyInfo();
    UpdateTimer();
    if (!arena.arenaLastRewareded) {
        if (!QFNetwork::IsExistPacketQueue<QFReqRankRewardPVP>()) QFNetwork::RequestPacket<QFReqRankRewardPVP>();
        return;
    }
    const RankerInfo::ArenaGrade grade = arena.arenaMyInfo->rankerInfo.grade;
    if (grade == RankerInfo::ArenaGrade::None || grade >= arena.arenaPrevGrade) return;
    arena.arenaPrevGrade = grade;
    ArenaClassUPPopupState::OpenPopup(grade);
}

}  // namespace gh
