#include "features/tower/screens/TowerDungeonPartySelectPopupState.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleKind.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/TowerRows.h"
#include "engine/animation/Animation.h"
#include "engine/controls/Sprite.h"
#include "engine/controls/SpriteText.h"
#include "engine/words/Says.h"
#include "features/events/EventDB.h"
#include "features/events/requests/QFReqFixedEventStateInfo.h"
#include "features/heroes/UnitManager.h"
#include "features/parties/PartyDB.h"
#include "features/parties/PartyDeck.h"
#include "features/parties/requests/QFReqPartyList.h"
#include "features/parties/screens/EnemyWaves.h"
#include "features/parties/screens/PartySelectMode.h"
#include "features/stages/DungeonDB.h"
#include "features/tower/HellModeInfo.h"
#include "features/tower/TowerInfoDB.h"
#include "features/tower/requests/QFReqTowerState.h"
#include "features/tower/screens/TowerDungeonHellPartyTutoPopupState.h"
#include "features/tower/screens/TowerDungeonUnitSelectPopupState.h"
#include "lobby/GameUIResourceBar.h"
#include "net/QFNetwork.h"
#include "net/ServerReturnCodes.h"
#include "player/QFGoodsTypeInstance.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"

namespace gh {

namespace {

const PopupClass<TowerDungeonPartySelectPopupState> registered("Popup_TowerDungeonPartySelectUI", kFullScreen);

constexpr std::string_view kNotice = "PartySelectUI/04RewardInfoNoticePopup",
                           kRewards = "PartySelectUI/05RewardInfoPopup";
constexpr int32_t kMissions[] = {2, 3, 4};

std::string AmountOf(int32_t amount) {
    return QFGoodsTypeInstance::GetGoodsAmountDisplay(QFGoodsTypeInstance::AMOUNT_DISPLAY_TYPE::MUL_AMOUNT, amount);
}

const std::vector<TowerReward>* RewardsOfDungeon() {
    return Game::RSC().tower_reward_info->dic.Find(Battle::CurrentStage().dungeon_id);
}

template <class Request>
void FetchIfNeeded(const AbstractDB& cache, AbstractDB::Index part) {
    if (cache.IsbNeedUpdate(part) && !QFNetwork::IsExistPacketQueue<Request>())
        QFNetwork::RequestPacketByUnLock<Request>();
}

}  // namespace

void TowerDungeonPartySelectPopupState::OnOpen(std::string_view title, bool isContinue) {
    auto& screen = Game::Popup<TowerDungeonPartySelectPopupState>();
    screen._floorTitleText = title;
    isContinue ? screen._prevGameSpeed.Hold() : screen._prevGameSpeed.Forget();
    Game::PushSubGameState(kId);
}

// --- The floor

TowerInfoDB& TowerDungeonPartySelectPopupState::Tower() {
    return *UserStat::MyStat().tower_info;
}

int32_t TowerDungeonPartySelectPopupState::Mode() {
    return TowerInfoDB::GetTowerModeByStageLevel(Battle::CurrentStage().lv);
}

bool TowerDungeonPartySelectPopupState::IsHell() {
    return Mode() == TowerInfoDB::HELL;
}

int32_t TowerDungeonPartySelectPopupState::Floor() {
    return BattleInfo::Instance().CurrentTowerFloor;
}

TowerDungeonPartySelectPopupState::Type TowerDungeonPartySelectPopupState::PartyType() const {
    return IsHell() ? Type::TreasureTower_Hell : Type::TreasureTower;
}

GAME_STATE TowerDungeonPartySelectPopupState::StartState() const {
    return Game::TOWER_BATTLE_START_STATE;
}

const BattlePrice& TowerDungeonPartySelectPopupState::Price() const {
    return BattlePrice::kEnergy;
}

std::vector<SimplePartySlot> TowerDungeonPartySelectPopupState::EnemiesOf(int32_t waveId) const {
    return IsHell() ? SimplePartySlot::AllOf(Tower().Hell().GetEnemyByWaveId(waveId))
                    : DungeonPartySelectPopupState::EnemiesOf(waveId);
}

size_t TowerDungeonPartySelectPopupState::ShownWaves() const {
    return Mode() == TowerInfoDB::NORMAL ? 1 : DungeonPartySelectPopupState::ShownWaves();
}

// --- Opening

void TowerDungeonPartySelectPopupState::SetUIText() {
    SetText("PartySelectUI/02Party/Dungeon_Name/TitleText", _floorTitleText);
}

void TowerDungeonPartySelectPopupState::Start() {
    _currentMissionIndex = 0;
    DungeonPartySelectPopupState::Start();
    bars->points = {GameUI::SetVisibleFPUI};
    const bool hasOneWave = Mode() == TowerInfoDB::NORMAL;
    const ObjectPart tabs(Get("PartySelectUI/02Party/Defence_Party/02TapMenu"));
    tabs.SetActive("Normal", hasOneWave);
    tabs.SetActive("Hard", !hasOneWave);
    Enemies().BindTabs(hasOneWave ? "02TapMenu/Normal" : "02TapMenu/Hard");

    SetActive(kNotice, false);
    SetActive(kRewards, false);
    BindTap("PartySelectUI/02Party/BonusRewardInfo", &TowerDungeonPartySelectPopupState::OnReward, kChoose);
    for (const int32_t mode : {TowerInfoDB::NORMAL, TowerInfoDB::HARD, TowerInfoDB::HELL})
        SetActive(Format("PartySelectUI/02Party/BonusRewardInfo/ScrollIcon_{0}", mode + 1), mode == Mode());
    SetActive("PartySelectUI/03Scroll/02Button", IsHell());
    BindTap("PartySelectUI/03Scroll/02Button", &TowerDungeonPartySelectPopupState::OnChallengeUnitSetting, kChoose);

    FetchIfNeeded<QFReqPartyList>(PartyDB::Instance(), PartyDB::SubDB::Base);
    FetchIfNeeded<QFReqFixedEventStateInfo>(EventDB::Instance(), EventDB::SubDB::FixEvent);
    Observe(PartyDB::Instance());
    Observe(DungeonDB::Instance());
    Observe(EventDB::Instance());
    if (IsHell()) GameUI::DelayedAction(TowerDungeonHellPartyTutoPopupState::OnOpen, 0.1f);
}

// --- While it is open

void TowerDungeonPartySelectPopupState::SetUI() {
    if (IsHell()) ValidateCheck();
    DungeonPartySelectPopupState::SetUI();
    ShowCost(Tower().CostOf(Battle::CurrentStage(), Floor()));
    ShowHellHeroes();
    SetMissionState();
    SetActive(kRewards, false);
}

// The heroes may have been drawn anew since the party was made.
void TowerDungeonPartySelectPopupState::ValidateCheck() {
    const std::vector<int32_t> drawn = Tower().Hell().ChallengeUnitRscIds();
    for (const Hero& hero : Deck().GetUnitList()) {
        if (hero && std::ranges::count(drawn, hero->rsc_id) == 0) Deck().ExcludeMember(*hero);
    }
}

std::vector<DungeonPartySelectPopupState::Hero> TowerDungeonPartySelectPopupState::ListedHeroes() const {
    if (!IsHell()) return DungeonPartySelectPopupState::ListedHeroes();
    std::vector<Hero> heroes;
    if (!Tower().Hell().IsChallengeUnitSettting()) return heroes;
    const std::vector<int32_t> drawn = Tower().Hell().ChallengeUnitRscIds();
    std::ranges::copy_if(DungeonPartySelectPopupState::ListedHeroes(), std::back_inserter(heroes),
                         [&](const Hero& hero) { return std::ranges::count(drawn, hero->rsc_id) > 0; });
    return heroes;
}

void TowerDungeonPartySelectPopupState::ShowHellHeroes() const {
    SetActive("PartySelectUI/03Scroll/EmptyText", IsHell() && !Tower().Hell().IsChallengeUnitSettting());
}

void TowerDungeonPartySelectPopupState::OnChallengeUnitSetting() {
    if (!IsLocked()) Game::Push<TowerDungeonUnitSelectPopupState>();
}

// --- The missions

// In normal and hard, a party of heroes of no more than six, five or four stars. The server counts them in that order.
TowerDungeonPartySelectPopupState::Mission TowerDungeonPartySelectPopupState::MissionOf(int32_t number) const {
    const int32_t mode = Mode(), floor = Floor();
    if (!IsHell()) {
        const int32_t mostStars = Deck().CheckCurrentPartyQulity();  // 0 when a legend or a myth is among them.
        return {.number = number,
                .text = LocalizedText::Get(Format("TowerDungeonPartySelectPopupState_GuildUsing_{0}", number - 1)),
                .isDone = Tower().GetTowerClearStateByTowerMode(mode, floor) >= number,
                .isMet = mostStars > 0 && mostStars <= 8 - number};
    }
    using enum HellModeInfo::HELL_CLEAR_CONDITION;
    const auto condition = static_cast<HellModeInfo::HELL_CLEAR_CONDITION>(number);
    const bool isLost = condition == NOT_HERO_CHANGE && !Tower().Hell().IsFloorResetCountMission(floor);
    const bool isMissed =
        condition == NOT_HAVE_MYTH_HERO && (Deck().EditPartyMemberCount() == 0 || Deck().IsMythUnit());
    return {.number = number,
            .text = LocalizedText::Get(Format("TowerDungeonPartySelectPopupState_HellGuideUsing_{0}", number - 1)),
            .isDone = Tower().GetTowerClearStateMissionByTowerMode(mode, floor, number),
            .isMet = !isLost && !isMissed,
            .isLost = isLost};
}

// In normal and hard the hardest that the party meets, done or not; in hell the first that is still to be done.
TowerDungeonPartySelectPopupState::Mission TowerDungeonPartySelectPopupState::MissionToName() const {
    Mission named;
    bool areAllDone = true;
    for (const int32_t number : kMissions) {
        const Mission mission = MissionOf(number);
        areAllDone = areAllDone && mission.isDone;
        if (!mission.isMet) continue;
        if (!IsHell()) named = mission;
        if (IsHell() && !mission.isDone) return mission;
    }
    return IsHell() && areAllDone ? MissionOf(kMissions[0]) : named;
}

void TowerDungeonPartySelectPopupState::SetMissionState() {
    const Mission mission = MissionToName();
    SetActive("PartySelectUI/NoMission", mission.number == 0);
    if (std::exchange(_currentMissionIndex, mission.number) == mission.number) return;
    SetActive(kNotice, mission.number != 0);
    if (mission.number == 0) return;
    const ObjectPart words(Get(Format("{0}/RewardInfo", kNotice)));
    words.SetText("Cleared_TEXT", mission.text);
    words.SetText("NoticeReward_TEXT", mission.text);
    words.SetActive("Cleared_TEXT", mission.isDone);
    words.SetActive("Check_icon", mission.isDone);
    words.SetActive("NoticeReward_TEXT", !mission.isDone);
    Get<Animation>(Format("{0}/RewardInfo", kNotice)).Play();
}

void TowerDungeonPartySelectPopupState::OnReward() {
    if (IsLocked()) return;
    EndRepeat();
    SetActive(kRewards, true);
    SetRewardInfo();
}

void TowerDungeonPartySelectPopupState::SetRewardInfo() const {
    const auto* rewards = RewardsOfDungeon();
    const TowerReward first = rewards && !rewards->empty() ? rewards->front() : TowerReward{};
    const std::string amount = AmountOf(first.reward_qty_1);
    const std::string words = QFGoodsTypeInstance::GetCountedName(static_cast<QFGoodsType::Type>(first.reward_type_1),
                                                                  first.reward_qty_1, first.reward_id_1);
    SetActive(Format("{0}/Info_ex", kRewards), !IsHell());
    for (const int32_t number : kMissions) {
        ShowMission(MissionOf(number), amount);
        Says::On(Get(Format("{0}/Case{1}/Reward/Reward_Text", kRewards, number - 1)), words);
    }
}

void TowerDungeonPartySelectPopupState::ShowMission(const Mission& mission, const std::string& reward) const {
    constexpr Color kNormal{0.7372549f, 0.7372549f, 0.7372549f, 1}, kMet{1, 0.92156863f, 0, 1},
        kCompleted{0.39215687f, 0.39215687f, 0.39215687f, 1};
    const ObjectPart row(Get(Format("{0}/Case{1}", kRewards, mission.number - 1)));
    row.SetText("Info_TEXT", mission.text);
    row.SetText("Reward/Reward_Text", reward);
    row.Get<SpriteText>("Info_TEXT").color = row.Get<SpriteText>("Reward/Reward_Text").color =
        mission.isDone  ? kCompleted
        : mission.isMet ? kMet
                        : kNormal;
    row.SetActive("Check_icon", mission.isDone);
    const std::string_view icons[] = {"Reward/Reward_Icon_Normal", "Reward/Reward_Icon_Hard",
                                      "Reward/Reward_Icon_Hell"};
    for (int32_t mode = 0; const std::string_view icon : icons)
        row.SetActive(icon, mode++ == Mode() && !mission.isDone);
    row.SetActive("Info_TEXT/Underline", mission.isLost && !mission.isDone);
    row.Get<Sprite>("Info_TEXT/Underline").SetSize({row.Get<SpriteText>("Info_TEXT").ShownWidth(), 3});
}

// --- The start

bool TowerDungeonPartySelectPopupState::OffersRepeat() const {
    return !IsHell();
}

bool TowerDungeonPartySelectPopupState::IsRepeatUnlocked() const {
    return Mode() == TowerInfoDB::NORMAL ? TowerInfoDB::IsNormalTowerAutoBattle()
                                         : TowerInfoDB::IsHardTowerAutoBattle();
}

// By the reward of a first clear.
bool TowerDungeonPartySelectPopupState::WouldWasteFriendshipPoints() {
    const auto* rewards = RewardsOfDungeon();
    if (!rewards || Tower().GetTowerClearStateByTowerMode(Mode(), Floor()) > NOT_CLEAR) return false;
    const auto reward = std::ranges::find(*rewards, Battle::CurrentStage().stage_id, &TowerReward::stage_id);
    return reward != rewards->end() && reward->reward_type == static_cast<int32_t>(QFGoodsType::Type::FRIEND_POINT) &&
           UserStat::MyStat().FriendshipPoint() + reward->reward_qty > UserStat::FPLimit();
}

// A party that may not fight leaves auto-repeat on.
void TowerDungeonPartySelectPopupState::StartAction() {
    if (IsHell()) EndRepeat();
    const int32_t cost = Tower().CostOf(Battle::CurrentStage(), Floor());
    if (!IsPartyValid() || !TryToPay(cost)) return SetUIEnable(true);
    if (WouldWasteFriendshipPoints()) {
        EndRepeat();
        return GameUI::OpenMessageTwoButtonPopupWithTextID(
            "Common_Notice", "PartySelectUIPopupState_ConfirmForFPLimitOver", "Common_No", "Common_Yes",
            [this, cost] { ShowCostAndStart(cost); }, [this] { SetUIEnable(true); });
    }
    if (!TryToRepeat()) return SetUIEnable(true);
    ShowCostAndStart(cost);
}

// The floor that still runs is given up first.
Routine TowerDungeonPartySelectPopupState::BeforeBattle() {
    if (!BattleInfo::Instance().towerReplay) co_return;
    const QFNetResultPtr request = Battle::Kind().sendFinish(BATTLE_RESULT_STATE::GIVEUP);
    co_await request->Finished();
    if (request->isSucces) co_return;
    Game::Instance()->StopAllRoutines();  // This one too.
    EndWithRefusedReplay(request->retCode);
}

void TowerDungeonPartySelectPopupState::EndWithRefusedReplay(int32_t code) {
    BattleInfo::Instance().towerReplay = false;
    EndRepeat();
    const std::string_view reason =
        code == ServerReturnCodes::FAILURE_BATTLE_TOWER_RESET         ? "PartySelectUIPopupState_TowerResetError"
        : code == ServerReturnCodes::FAILURE_BATTLE_TOWER_WRONG_FLOOR ? "PartySelectUIPopupState_TowerWrongFloor"
                                                                      : "PartySelectUIPopupState_TowerReplayError";
    GameUI::OpenMessagePopupWithTextID("Common_Notice", reason, [] {
        QFNetwork::RequestPacket<QFReqTowerState>()->delSuccessCallback = [](QFNetResult& refresh) {
            if (!refresh.isSucces) return;
            Game::PopSubGameState(kId, true);
            if (Battle* battle = Battle::Instance()) battle->BattleEnd();
        };
    });
    SetUIEnable(true);
}

// --- Closing

void TowerDungeonPartySelectPopupState::OnClose() {
    _prevGameSpeed.Restore();
    EndRepeat();
    if (Game::GameState != Game::BATTLE_STATE || !Game::IsStackedSubGameState(Game::BATTLE_PAUSE_POPUP))
        return DungeonPartySelectPopupState::OnClose();
    BattleInfo::Instance().ReturnToPreviousStage();
    PartyDB::Instance().partySet.RollBackToPreviousPartyList();
    Close(/*immediately=*/false);
}

void TowerDungeonPartySelectPopupState::End() {
    BattleInfo::Instance().towerReplay = false;
    DungeonPartySelectPopupState::End();
}

}  // namespace gh
