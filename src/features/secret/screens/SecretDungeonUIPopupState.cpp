#include "features/secret/screens/SecretDungeonUIPopupState.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "core/UtilTimeText.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/SecretDungeonRows.h"
#include "engine/controls/ProgressBar.h"
#include "engine/controls/RadioButton.h"
#include "features/guides/screens/HelpPopupState.h"
#include "features/heroes/UnitIcon.h"
#include "features/secret/EventSecretDungeonInfo.h"
#include "features/secret/SecretBoss.h"
#include "features/secret/SecretDB.h"
#include "features/secret/requests/QFReqCommonSecretStageEventDetail.h"
#include "features/secret/requests/QFReqSecretStageDetail.h"
#include "features/secret/requests/QFReqSecretStageEventList.h"
#include "features/secret/requests/QFReqSecretStageList.h"
#include "features/secret/screens/SecretDungeonTutoPopupState.h"
#include "features/secret/screens/SecretStageListItemContainer.h"
#include "features/secret/screens/SecretUserListItemContainer.h"
#include "features/social/AmbrelUserDB.h"
#include "net/QFNetwork.h"
#include "net/QFServerManager.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"
#include "ui/rows/RecordList.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {

namespace {

const PopupClass<SecretDungeonUIPopupState> registered("SecretDungeon/Popup_SecretDungeon_UI", kFullScreen);

constexpr std::string_view kDungeonList = "SecretUI/Middle_Left/DungeonList",
                           kParticipants = "SecretUI/Middle_Right/02Friends/List/ScrollList",
                           kOwnRow = "SecretUI/Middle_Right/03User", kTabs = "SecretUI/Top_TapMenu";
constexpr int32_t kShortTime = 600;

const EventSecretDungeonInfo* AsEvent(const SecretDungeonUIPopupState::Dungeon& dungeon) {
    return dynamic_cast<const EventSecretDungeonInfo*>(dungeon.get());
}

using TAB_TYPE = SecretDungeonUIPopupState::TAB_TYPE;

// An event is on no tab before its first turn.
bool IsListedOn(TAB_TYPE tab, const SecretDungeonUIPopupState::Dungeon& dungeon) {
    const EventSecretDungeonInfo* event = AsEvent(dungeon);
    const bool hasBegun = !event || QFNetwork::EstimatedCurrentServerTime() >= event->StartTime();
    const bool isOpen = !dungeon->IsExpired() && !dungeon->IsCleared() && hasBegun;
    return tab == TAB_TYPE::CHALLENGE ? isOpen : !isOpen && dungeon->IsExpired() && dungeon->IsRewardable();
}

// The events come first.
std::vector<SecretDungeonUIPopupState::Dungeon> DungeonsOn(TAB_TYPE tab) {
    const SecretDB& secrets = SecretDB::Instance();
    std::vector<SecretDungeonUIPopupState::Dungeon> listed;
    const auto add = [&](const auto& dungeons) {
        std::ranges::copy_if(dungeons, std::back_inserter(listed),
                             [=](const auto& dungeon) { return IsListedOn(tab, dungeon); });
    };
    add(secrets.eventStageList);
    add(secrets.stageList);
    add(secrets.myStageList);
    return listed;
}

}  // namespace

void SecretDungeonUIPopupState::Deselect() {
    if (Game::IsStackedSubGameState(kId)) Game::Popup<SecretDungeonUIPopupState>().selectedDungeon = nullptr;
}

// --- Opening

void SecretDungeonUIPopupState::Start() {
    bars = {.frame = true, .titleKey = "Common_SecretDungeon"};
    SecretDB& secrets = SecretDB::Instance();
    drawnAt_ = askedForList_ = askedForEvents_ = 0;
    const bool onlyPays = secrets.EnterableCount() == 0 && secrets.RewardableCount() > 0;
    current_tab = onlyPays ? TAB_TYPE::COMPLETED : TAB_TYPE::CHALLENGE;
    Get<RadioButton>(Format("{0}/{1}", kTabs, onlyPays ? "02_Complete" : "01_Challenge")).SetValue(true);
    BindTap(Format("{0}/01_Challenge", kTabs), [this] { OnTabButton(TAB_TYPE::CHALLENGE); });
    BindTap(Format("{0}/02_Complete", kTabs), [this] { OnTabButton(TAB_TYPE::COMPLETED); });
    BindClick(Format("{0}/03_Refresh", kTabs), &SecretDungeonUIPopupState::OnRefreshButton);
    BindTap("SecretUI/Close_Button", [this] { Close(/*immediately=*/false); });
    Records<SecretStageListItemContainer>(kDungeonList).OnTap("Touch", [this](const Dungeon& dungeon) {
        OnDungeonSelected(dungeon);
    });
    BindActions();
    HelpPopupState::SetHelpBtn(RootObj(), "SecretUI/Top_TapMenu/04HelpButton", HelpPopupState::MenuIndex::Secret_Info);
    UpdateTipText();
    SetRightUserListUI();
    UpdateDungeonOpenCooltimeTimer();
    if (!UserDataManager::CurrentUserData()->isSecretDungeonTuto()) {
        GameUI::DelayedAction(
            [] {
                if (Game::IsStackedSubGameState(kId)) SecretDungeonTutoPopupState::Open();
            },
            0.1f);
    }
    secrets.ClearNotChallengedStageList();
    Observe(secrets);
    Observe(AmbrelUserDB::Instance());
}

void SecretDungeonUIPopupState::UpdateTipText() const {
    SetTextById("SecretUI/Middle_Left/InfoBox/Info_TEXT", current_tab == TAB_TYPE::CHALLENGE
                                                              ? "SecretDungeonUIPopupState_Tip_Challenge"
                                                              : "SecretDungeonUIPopupState_Tip_Completed");
}

// --- Notices of the caches

void SecretDungeonUIPopupState::UpdateSecretDB_State() {
    if (!IsOpen()) return;
    SetLeftListUI();
    SetRightUserListUI();
}

void SecretDungeonUIPopupState::UpdateSecretDB_ListDetail() {
    if (IsOpen()) SetRightUserListUI();
}

// The ranking may know that the boss is dead before the list calls it beaten.
void SecretDungeonUIPopupState::UpdateSecretDB_EventDetail() {
    if (!IsOpen()) return;
    SetRightUserListUI();
    const EventSecretDungeonInfo* event = AsEvent(selectedDungeon);
    if (event && !event->isSuccess && event->boss_hp <= 0) RequestRefresh(*event);
}

// --- The list

void SecretDungeonUIPopupState::SetLeftListUI() {
    drawnAt_ = QFNetwork::EstimatedCurrentServerTime();
    const std::vector<Dungeon> completed = DungeonsOn(TAB_TYPE::COMPLETED);
    const std::vector<Dungeon> listed =
        current_tab == TAB_TYPE::COMPLETED ? completed : DungeonsOn(TAB_TYPE::CHALLENGE);
    const auto showCount = [this](std::string_view tab, int64_t count) {
        SetActive(Format("{0}/{1}/Count_Frame", kTabs, tab), count > 0);
        SetText(Format("{0}/{1}/Count_Frame/Count_Number", kTabs, tab), std::to_string(count));
    };
    showCount("01_Challenge", SecretDB::Instance().EnterableCount());
    showCount("02_Complete", std::ssize(completed));

    SetActive("SecretUI/Text_None", listed.empty());
    SetTextById("SecretUI/Text_None", current_tab == TAB_TYPE::CHALLENGE
                                          ? "SecretDungeonUIPopupState_NoneDungeonList"
                                          : "SecretDungeonUIPopupState_NoneRewardDungeonList");
    SetActive("SecretUI/Middle_Right", !listed.empty());
    SetActive("SecretUI/Middle_Left", !listed.empty());
    Records<SecretStageListItemContainer>(kDungeonList).Show(listed);

    const auto same = std::ranges::find_if(listed, [this](const Dungeon& dungeon) {
        return selectedDungeon && dungeon->stage_id == selectedDungeon->stage_id;
    });
    OnDungeonSelected(same != listed.end() ? *same : listed.empty() ? nullptr : listed.front());
}

void SecretDungeonUIPopupState::OnDungeonSelected(const Dungeon& dungeon) {
    selectedDungeon = dungeon;
    Records<SecretStageListItemContainer>(kDungeonList).Select(dungeon);
    if (!dungeon) return SetRightUserListUI();
    const EventSecretDungeonInfo* event = AsEvent(dungeon);
    const QFNetResultPtr request =
        event ? QFNetwork::RequestPacketByServerId<QFReqCommonSecretStageEventDetail>(
                    QFServerManager::GetCurrentGuildServer(), event->event_id)
              : QFNetwork::RequestPacket<QFReqSecretStageDetail>(dungeon->owner_id, dungeon->stage_id);
    request->delSuccessCallback = [this, dungeon](const QFNetResult& result) {
        if (!result.isSucces && selectedDungeon == dungeon) selectedDungeon = nullptr;
    };
}

SecretDungeonUIPopupState::Dungeon SecretDungeonUIPopupState::ShownDungeon() const {
    return Records<SecretStageListItemContainer>(kDungeonList).Selected().value_or(nullptr);
}

void SecretDungeonUIPopupState::OnTabButton(TAB_TYPE tab) {
    if (current_tab == tab) return;
    QFSound::PlaySE(kClick);
    current_tab = tab;
    selectedDungeon = nullptr;
    UpdateSecretDB_State();
    UpdateTipText();
}

// --- The chosen dungeon

void SecretDungeonUIPopupState::SetRightUserListUI() const {
    ShowBoss();
    ShowButtons();
    auto& participants = Records<SecretUserListItemContainer>(kParticipants);
    auto& own = Get(kOwnRow).GetOrAddComponent<SecretUserListItemContainer>();
    constexpr std::string_view kTitle = "SecretUI/Middle_Right/02Friends/frame/Text";
    if (!selectedDungeon) {
        SetTextById(kTitle, "SecretDungeonUIPopupState_ContributionTitle", "-", "-");
        participants.Show({});
        return own.Show(nullptr);
    }
    constexpr int32_t kMostParticipants = 50;
    AsEvent(selectedDungeon) ? selectedDungeon->SortByDamage() : selectedDungeon->RankByDamage();
    // An event lists the player from the start.
    const auto fighters = std::ranges::count_if(selectedDungeon->userInfoList, [](const auto& fighter) {
        return !fighter->IsPlayer() || fighter->AttackCount() > 0;
    });
    SetTextById(kTitle, "SecretDungeonUIPopupState_ContributionTitle", fighters, kMostParticipants);
    participants.Show(selectedDungeon->userInfoList);
    own.Show(selectedDungeon->myInfo);
}

void SecretDungeonUIPopupState::ShowBoss() const {
    const ObjectPart title(Get("SecretUI/Middle_Right/01Title"));
    auto& icon = title.Get<UnitIcon>("01Frame_HeroIcon/HeroEmblems");
    auto& bar = title.Get<ProgressBar>("04Gauge/GaugeBar");
    if (!selectedDungeon) {
        icon.Clear();
        bar.value = 0;
        title.SetText("02Text_Dungeon", "");
        return title.SetText("04Gauge/Text", "0%");
    }
    const auto boss = SecretBoss::Hero(selectedDungeon->boss_rsc_id);
    icon.SetUnit(boss);
    title.SetText("02Text_Dungeon", boss->Row().field_name);
    const auto damaged = static_cast<float>(selectedDungeon->boss_damaged),
               total = static_cast<float>(selectedDungeon->boss_max_hp);
    bar.value = total > 0 ? std::min(damaged / total, 1.f) : 0;
    title.SetText("04Gauge/Text", bar.value == 1 ? "100%" : Format("{0:N3}%", bar.value * 100));
}

void SecretDungeonUIPopupState::ShowButtons() const {
    const ObjectPart panel(Get("SecretUI/Middle_Right"));
    const SecretDungeonInfo* dungeon = selectedDungeon.get();
    const EventSecretDungeonInfo* event = AsEvent(selectedDungeon);
    const bool isMine = dungeon && dungeon->myInfo;
    const bool pays = isMine && dungeon->IsRewardable(), isOpen = isMine && !pays && dungeon->IsEnterable();
    // The same party attacks again. If all its heroes are gone, another must be formed.
    const bool again =
        isOpen && !event && dungeon->myInfo->AttackCount() > 0 && dungeon->myInfo->DungeonParty()->MemberCount() > 0;
    const bool waits = isMine && !pays && !isOpen && event && !event->IsLastTurnUsed();
    panel.SetActive("02Friends/BT_RankReward", event);
    panel.SetActive("06Reward_Button", pays);
    panel.SetActive("05Start_Button_Restart", again);
    panel.SetActive("08Event_Button", waits);
    panel.SetActive("04Start_Button_Party", isMine && !pays && !again && !waits);
    panel.SetTextById("04Start_Button_Party/Text_YES", isOpen ? "Common_TeamSelect" : "Common_ChallengeCompleted");
    if (again) SetRestartCurrency();
    if (waits) UpdateDungeonTimer();
}

void SecretDungeonUIPopupState::SetRestartCurrency() const {
    const SecretDungeonTurn* turn = selectedDungeon->NextTurn();
    SetActive("SecretUI/Middle_Right/05Start_Button_Restart/Currency", turn);
    if (turn)
        Get<CurrencyText>("SecretUI/Middle_Right/05Start_Button_Restart/Currency")
            .SetCost(QFGoodsType::Type{turn->goods_type}, turn->goods_amount);
}

void SecretDungeonUIPopupState::UpdateThumbnail() const {
    if (!IsOpen()) return;
    Get(kOwnRow).GetOrAddComponent<SecretUserListItemContainer>().ShowPhoto();
    Records<SecretUserListItemContainer>(kParticipants).Refresh();
}

// --- Once a second

void SecretDungeonUIPopupState::GameLoop() {
    const auto& list = Records<SecretStageListItemContainer>(kDungeonList);
    list.ForEachRow([](auto& row, const auto&) { row.UpdateTimer(); });
    UpdateDungeonTimer();
    UpdateDungeonOpenCooltimeTimer();
    const auto stale = std::ranges::find_if(list.All(), [this](const Dungeon& dungeon) { return IsStale(*dungeon); });
    if (stale != list.All().end()) RequestRefresh(**stale);
}

void SecretDungeonUIPopupState::UpdateDungeonTimer() const {
    const EventSecretDungeonInfo* event = AsEvent(selectedDungeon);
    if (!event || event->IsCleared() || event->IsEnterable()) return;
    SetText("SecretUI/Middle_Right/08Event_Button/Text_Time",
            Util::TimeStampToTimeString(std::max<int64_t>(event->CurrentTurnRemainTime(), 0), true, kShortTime,
                                        "[#f00000]"));
}

// While the player has no dungeon of their own: when the next can be found.
void SecretDungeonUIPopupState::UpdateDungeonOpenCooltimeTimer() const {
    const SecretDB& secrets = SecretDB::Instance();
    const bool waits = secrets.MyEnterableCount() == 0;
    SetActive("SecretUI/Top_TapMenu/05Time", waits);
    if (!waits) return;
    constexpr std::string_view kTime = "SecretUI/Top_TapMenu/05Time/Time_Text";
    const int64_t remaining = secrets.MyDungeonClearTime() + Game::RSC().general->secret_dungeon_cool_time -
                              QFNetwork::EstimatedCurrentServerTime();
    if (remaining <= 0) return SetTextById(kTime, "SecretDungeonUIPopupState_CoolTimeSuccess");
    SetTextById(kTime, "Common_RemainTime", Util::TimeStampToTimeString(remaining, true, 0, "[#f00000]"));
}

// --- Asking anew

// It has closed since it was drawn, its reward is lost, or its turn is over.
bool SecretDungeonUIPopupState::IsStale(const SecretDungeonInfo& dungeon) const {
    const int64_t now = QFNetwork::EstimatedCurrentServerTime();
    if (dungeon.IsExpired())
        return drawnAt_ <= dungeon.close_time ||
               (drawnAt_ < dungeon.reward_limit_time && dungeon.reward_limit_time <= now);
    const auto* event = dynamic_cast<const EventSecretDungeonInfo*>(&dungeon);
    return event && event->CurrentTurnRemainTime() < 0;
}

void SecretDungeonUIPopupState::RequestRefresh(const SecretDungeonInfo& dungeon) {
    constexpr int64_t kPause = 30;
    const bool isEvent = dynamic_cast<const EventSecretDungeonInfo*>(&dungeon);
    int64_t& asked = isEvent ? askedForEvents_ : askedForList_;
    const int64_t now = QFNetwork::EstimatedCurrentServerTime();
    if (now < asked + kPause) return;
    asked = now;
    isEvent ? QFNetwork::RequestPacketByUnLock<QFReqSecretStageEventList>()
            : QFNetwork::RequestPacketByUnLock<QFReqSecretStageList>();
}

void SecretDungeonUIPopupState::OnRefreshButton() {
    if (isRefreshButtonPressed) return;
    isRefreshButtonPressed = true;
    AskForLists(/*withEvents=*/true);
    GameUI::DelayedAction([this] { isRefreshButtonPressed = false; }, 1);
}

}  // namespace gh
