/*
 * Runs the main screen of the tower: the choice of mode, the list of floors, the enemies of the
 * chosen floor and the way into the party screen. Start binds the controls, but the floors appear
 * after the network callback, when ShowWhenReady sets a mode and a default floor. SetDifficult
 * rebuilds floors_ and the list through InitList, so SetDefaultStage has to follow it. chosen_
 * holds the floor that the start button enters. In hell that button may first have new heroes
 * drawn, and the party screen is then not opened from here.
 */
#include "features/tower/screens/TowerOfTreasureUIPopupState.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/setup/BattleEnemy.h"
#include "battle/setup/BattleInfo.h"
#include "core/UtilText.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/TowerRows.h"
#include "engine/animation/Animation.h"
#include "engine/base/Time.h"
#include "engine/controls/Button.h"
#include "engine/controls/SpriteText.h"
#include "features/guides/screens/HelpPopupState.h"
#include "features/parties/EnemyIcons.h"
#include "features/parties/PartyDB.h"
#include "features/parties/PartySaving.h"
#include "features/parties/screens/PartySelectMode.h"
#include "features/social/PlayerPhoto.h"
#include "features/social/QFSocial.h"
#include "features/tower/HellModeInfo.h"
#include "features/tower/TowerDungeonTimer.h"
#include "features/tower/requests/QFReqTowerHellChallengeUnitReset.h"
#include "features/tower/requests/QFReqTowerState.h"
#include "features/tower/screens/TowerDungeonHellTutoPopupState.h"
#include "features/tower/screens/TowerDungeonPartySelectPopupState.h"
#include "features/tower/screens/TowerDungeonRewardPopupState.h"
#include "features/tutorials/AbstractTutorialProcess.h"
#include "features/tutorials/TutorialManager.h"
#include "net/QFNetwork.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"
#include "ui/rows/RecordList.h"

namespace gh {

namespace {

using enum TowerInfoDB::TOWER_MODE;

const PopupClass<TowerOfTreasureUIPopupState> registered("Popup_TowerDungeonListUI", kFullScreen);

// Both in seconds. kFade is the time until the screen is dark enough for the mode to change, and
// twice that is how long input stays locked.
constexpr float kMostSecondsForPhotos = 3, kFade = 0.5f;

// How the modes differ on this screen.
struct TowerModeLook {
    TowerInfoDB::TOWER_MODE mode;
    std::string_view button, background, allCleared, choice;
    std::string_view refusal;  // While it is closed.
};
constexpr TowerModeLook kModeLooks[] = {
    {NORMAL, "Mode_Button_Normal", "00BG/BackgroundNormal", "03DungeonInfoBox/02AllClearFrame", "ModeSelect_Button/01",
     ""},
    {HARD, "Mode_Button_Hard", "00BG/BackgroundHard", "03DungeonInfoBox/05AllClearFrame_Hard", "ModeSelect_Button/02",
     "TowerOfTreasureUIPopupState_CannotPlayHardMode"},
    {HELL, "Mode_Button_Hell", "00BG/BackgroundHell", "03DungeonInfoBox/05AllClearFrame_Hell", "ModeSelect_Button/03",
     "TowerOfTreasureUIPopupState_CannotPlayHellMode"},
};

std::string InTower(std::string_view path) {
    return Format("TowerDungeonSelectUI/{0}", path);
}

// The preference may be damaged.
TowerInfoDB::TOWER_MODE ModeLookedAtLast() {
    const int32_t mode = UserDataManager::CurrentUserData()->currentTowerMode();
    // SetDifficult can also store DISABLE, which has no row in the table, so it is read back as
    // NORMAL.
    const auto look = std::ranges::find(kModeLooks, mode, &TowerModeLook::mode);
    return look == std::end(kModeLooks) ? NORMAL : look->mode;
}

// Decides whether the remembered mode is used on opening, and is one of the ways by which the hard
// mode counts as open.
bool IsHardModeTaught() {
    return TutorialManager::IsTutorialCleared(TutorialType::TreasureTowerHard);
}

}  // namespace

TowerInfoDB& TowerOfTreasureUIPopupState::Tower() {
    return *UserStat::MyStat().tower_info;
}

// --- Opening

void TowerOfTreasureUIPopupState::Start() {
    bars = {.frame = true};
    // Floors and choice of an earlier opening are dropped. Until InitList has run there is nothing
    // to choose, and the start button does nothing.
    floors_.clear();
    chosen_.reset();
    BindTap(InTower("Close_Button"), [this] { Close(/*immediately=*/false); });
    BindTap(InTower("03DungeonInfoBox/04Start_Button"), &TowerOfTreasureUIPopupState::OnStartButton);
    BindClick(InTower("Reward_Button"), [this] { OnReward(); });
    for (const std::string_view arrow : {"05User_Up", "06User_Down"})
        BindClick(InTower(arrow), [this] { ScrollToMyFloor(0.2f); });
    // The general mode button and the buttons of the single modes share this, as SetDifficult
    // shows one of them at a time. A second tap closes the choice again.
    const auto toggle = [this] { SetActiveSelectModeUI(!Get(InTower("ModeSelect_Button")).ActiveSelf()); };
    BindClick(InTower("Mode_Button"), toggle);
    for (const TowerModeLook& look : kModeLooks) {
        BindClick(InTower(look.button), toggle);
        // The mode is copied for each button, because the loop variable is gone when the tap
        // comes.
        BindClick(InTower(look.choice), [this, mode = look.mode] { CommonTransitionMode(mode); });
    }
    list_ = Records<TowerFloorSlotListItemContainer>(InTower("02DungeonList"));
    list_->OnTap("Frame/Frame01", [this](const auto& floor) { OnFloorSelected(floor); });
    // Both arrows are kept, so that ShowUserPositionState need not look them up by path.
    up_ = Get(InTower("05User_Up"));
    down_ = Get(InTower("06User_Down"));
    HelpPopupState::SetHelpBtn(RootObj(), InTower("HelpButton"), HelpPopupState::MenuIndex::TreasureTower_Info);
    QFSound::PlayBGM("4.MASTER_GLIMMERHOLD_Lobby");
}

void TowerOfTreasureUIPopupState::OnInitPopupNetworkCallback() {
    // The answer may come after the screen has been closed.
    if (!IsOpen()) return;
    QFSocial::AskForMissingPhotos();
    OnInitRefreshCallback();
    // A second callback replaces a routine that is still waiting, so that two of them do not both
    // fill the screen.
    opening_.Stop();
    opening_ = StartRoutine(ShowWhenReady());
}

void TowerOfTreasureUIPopupState::OnInitRefreshCallback() {
    if (IsOpen()) Get<TowerDungeonTimer>(InTower("04Time")).StartTimer();
}

// The photos may never come.
Routine TowerOfTreasureUIPopupState::ShowWhenReady() {
    // The deadline is fixed once, when the condition is made. The wait ends when the thumbnails no
    // longer need a refresh or three seconds have passed, whichever is first.
    co_await Until([until = Time::ExactRealtime() + kMostSecondsForPhotos] {
        return !QFSocial::Instance().bNeedRefreshFriendsThumbnail || Time::ExactRealtime() >= until;
    });
    // Before SetDifficult, which lights the particle on the mode button if this lesson is playing.
    TeachHardMode();
    // Until the hard mode has been taught the general mode button stays, instead of the one of a
    // mode.
    SetDifficult(IsHardModeTaught() ? ModeLookedAtLast() : DISABLE);
    SetDefaultStage();
    Get<Animation>(InTower("BLACK_FadeInOut")).Play("TowerDungeon_FadeOut");
    GameUI::DelayedAction(
        [this] {
            // Opened a little later, and not at all if the screen has been closed in between.
            if (IsOpen()) TowerDungeonHellTutoPopupState::OnOpen();
        },
        0.1f);
}

void TowerOfTreasureUIPopupState::TeachHardMode() const {
    // Nothing to teach while the hard mode is closed, or when its lesson is no longer ahead.
    if (!Tower().IsTowerOpenByTowerMode(HARD) || !TutorialManager::IsAhead(TutorialType::TreasureTowerHard)) return;
    // Another lesson that is running is not interrupted. The lookup below may then find no process
    // for this one.
    if (!TutorialManager::IsTutorialPlaying()) TutorialManager::StartTutorial(TutorialType::TreasureTowerHard);
    constexpr int32_t kOnTheWay = 4;
    auto* lesson = TutorialManager::PlayingProcess(TutorialType::TreasureTowerHard);
    // A lesson up to step 4 is moved on from here. One that has got further is left where it is.
    if (lesson && lesson->Step <= kOnTheWay) {
        lesson->StepProcess();
        lesson->Process(-1);
    }
}

// --- The modes

void TowerOfTreasureUIPopupState::SetDifficult(TOWER_MODE mode) {
    // Set first, because the backgrounds and InitList below go by the current mode.
    m_difficult = mode;
    UserDataManager::CurrentUserData()->currentTowerMode.Set(mode);
    // DISABLE shows the general button. With any other mode it is hidden, and the loop below shows
    // that mode's own button.
    SetActive(InTower("Mode_Button"), mode == DISABLE);
    SetActive(InTower("Mode_Button/particle"),
              mode == DISABLE && TutorialManager::PlayingProcess(TutorialType::TreasureTowerHard));
    for (const TowerModeLook& look : kModeLooks) {
        // The button compares with the mode passed in, the background with GetDifficult(). With
        // DISABLE no row's button shows.
        SetActive(InTower(look.button), look.mode == mode);
        SetActive(InTower(look.background), look.mode == GetDifficult());
    }
    // Fills floors_ for the new mode but leaves chosen_ alone; callers go on with SetDefaultStage
    // to renew it.
    InitList();
}

void TowerOfTreasureUIPopupState::SetActiveSelectModeUI(bool isShown) const {
    SetActive(InTower("ModeSelect_Button"), isShown);
    // The states of the choices are worked out when they are shown, so a mode opened meanwhile is
    // right at the next opening.
    if (!isShown) return;
    for (const TowerModeLook& look : kModeLooks) {
        // The normal mode is open in any case. The hard one also stays open once its lesson is
        // done, even if the tower data says otherwise; hell depends on the tower data alone.
        const bool isOpen = look.mode == NORMAL || Tower().IsTowerOpenByTowerMode(look.mode) ||
                            (look.mode == HARD && IsHardModeTaught());
        // An open mode hands over an empty text, a closed one the refusal of its row.
        CloseFor(InTower(look.choice), isOpen ? "" : LocalizedText::Get(look.refusal));
        Get<SpriteText>(InTower(look.choice) + "/Text").color =
            look.mode == GetDifficult() ? Color{1, 0.92f, 0.016f, 1} : Color::White();
    }
}

void TowerOfTreasureUIPopupState::SetTutorialGoToHardMode() {
    SetActive(InTower("Mode_Button/particle"), false);
    // Shows the choice outright and does not toggle it, so one that is already open stays open.
    SetActiveSelectModeUI(true);
}

// The lock ends in any case: a reset may close the screen meanwhile.
void TowerOfTreasureUIPopupState::CommonTransitionMode(TOWER_MODE mode) {
    SetActiveSelectModeUI(false);
    Get<Animation>(InTower("BLACK_FadeInOut")).Play("TowerDungeon_FadeIn");
    // Locked until the change is over, so that no floor or mode is tapped while the screen is
    // dark. Counted from here, the mode changes after 0.5 seconds and input returns after 1.
    GameUI::LockInput();
    GameUI::DelayedAction(
        [this, mode] {
            if (!IsOpen()) return;
            SetDifficult(mode);
            SetDefaultStage();
            Get<Animation>(InTower("BLACK_FadeInOut")).Play("TowerDungeon_FadeOut");
        },
        kFade);
    // Kept apart from the change above, which returns early when the screen is closed and would
    // then leave the input locked.
    GameUI::DelayedAction(GameUI::UnlockInput, 2 * kFade);
}

// --- The floors

int32_t TowerOfTreasureUIPopupState::GetMyFloor() const {
    return Tower().GetFloorIdByTowerMode(GetDifficult());
}

// None once all are cleared, or before the first.
const TowerFloor* TowerOfTreasureUIPopupState::MyFloor() const {
    const int32_t stageId = Tower().GetStageIdByTowerMode(GetDifficult());
    // The projection follows stage without a check. That holds because floors_ has just real
    // floors; the two ends are added to a copy.
    const auto floor = std::ranges::find(floors_, stageId, [](const TowerFloor& one) { return one.stage->stage_id; });
    // Points into floors_, so it is good until InitList next clears them. Choose takes a copy.
    return floor == floors_.end() ? nullptr : &*floor;
}

// The normal tower is climbed, from its foot to the player's floor. The others lead down.
void TowerOfTreasureUIPopupState::InitList() {
    floors_.clear();
    for (Stage* stage : Tower().GetTowerModeInfoByTowerMode(GetDifficult())->Stages()) {
        // Rewards are grouped by dungeon, and within the group the one for this stage is sought.
        // If either is missing, the floor stays without a reward.
        const auto* rewards = Game::RSC().tower_reward_info->dic.Find(stage->dungeon_id);
        const TowerReward* reward = nullptr;
        if (rewards) {
            const auto own = std::ranges::find(*rewards, stage->stage_id, &TowerReward::stage_id);
            if (own != rewards->end()) reward = &*own;
        }
        // Numbers follow the order of the stages, from 1: with none stored yet, the first becomes
        // 0 + 1.
        floors_.push_back({static_cast<int32_t>(floors_.size()) + 1, stage, reward});
    }
    std::vector<TowerFloor> lines = floors_;
    // The list gets an entrance in front and a goal behind, both without a stage. Three stages
    // give 0, 1, 2, 3, 4; the normal tower turns that round to 4, 3, 2, 1, 0, so the entrance is
    // at the bottom.
    lines.insert(lines.begin(), TowerFloor());
    lines.push_back({.floor = static_cast<int32_t>(floors_.size()) + 1});
    if (GetDifficult() == NORMAL) std::ranges::reverse(lines);
    list_->Show(std::move(lines));
    // Jumps to the entrance first, the last line in the normal tower and the first in the others.
    // The one-second scroll that follows then starts from there.
    list_->View().ScrollTo(GetDifficult() == NORMAL ? list_->View().Count() - 1 : 0);
    ScrollToMyFloor(1);
}

// In the towers that lead down, the floor before it is seen too.
void TowerOfTreasureUIPopupState::ScrollToMyFloor(float seconds) const {
    // On floor 7 the normal tower scrolls to 7 and the others to 6. On floor 1 they go to 2 and to
    // the entrance, 0.
    const int32_t first = GetDifficult() == NORMAL ? std::max(GetMyFloor(), 2) : std::max(GetMyFloor() - 1, 0);
    const auto line = std::ranges::find(list_->All(), first, &TowerFloor::floor);
    if (line != list_->All().end()) list_->ScrollTo(*line, seconds);
}

void TowerOfTreasureUIPopupState::SetDefaultStage() {
    const TowerFloor* mine = MyFloor();
    // Having no floor can mean two things. With 50 floors, 51 means that all are cleared; a number
    // within the tower means that the player has not begun.
    ShowAllCleared(!mine && GetMyFloor() > std::ssize(floors_));
    if (mine) return Choose(*mine);
    // With no floor of the player's own nothing is chosen, and the start button goes away until a
    // floor is tapped.
    chosen_.reset();
    SetActive(InTower("03DungeonInfoBox/04Start_Button"), false);
}

void TowerOfTreasureUIPopupState::ShowAllCleared(bool isCleared) const {
    // Goes through all modes, so the frame of the mode shown before is put out as well.
    for (const TowerModeLook& look : kModeLooks)
        SetActive(InTower(look.allCleared), isCleared && look.mode == GetDifficult());
    SetActive(InTower("03DungeonInfoBox/01Right_Party"), !isCleared);
}

void TowerOfTreasureUIPopupState::OnFloorSelected(const TowerFloor& floor) {
    // The tap lies on a part of Frame, which a line shows when it has a stage, so stage can be
    // used here without a check.
    const int32_t reached = Tower().GetStageIdByTowerMode(GetDifficult());
    if (reached > 0 && floor.stage->stage_id > reached) return GameUI::ToastPopupMessegeWithTextID("Common_LockStage");
    // A second tap on the chosen floor changes nothing.
    if (chosen_ != floor) Choose(floor);
}

void TowerOfTreasureUIPopupState::Choose(const TowerFloor& floor) {
    chosen_ = floor;
    list_->Select(floor);
    // In a cleared tower a tapped floor brings the enemies back in place of the frame that says
    // all is done.
    ShowAllCleared(false);
    SetFloorInfo();
}

void TowerOfTreasureUIPopupState::SetFloorInfo() {
    if (!chosen_) return;
    SetText(InTower("03DungeonInfoBox/01Right_Party/01Title/01Text"), chosen_->stage->field_name);
    Get<EnemyIcons>(InTower("03DungeonInfoBox/01Right_Party/Party")).Show(ShownEnemies());
    // SetDefaultStage may have hidden the button when there was no floor to choose.
    SetActive(InTower("03DungeonInfoBox/04Start_Button"), true);
}

// The server makes up those of hell, and may replace those of any floor.
std::vector<WaveUnit> TowerOfTreasureUIPopupState::ShownEnemies() const {
    const auto& waves = chosen_->stage->waveList;
    // The normal mode shows the first wave, the others the second. A stage with too few waves
    // shows no enemies.
    const size_t shown = GetDifficult() == NORMAL ? 0 : 1;
    if (shown >= waves.size()) return {};
    const int32_t id = waves[shown];
    if (GetDifficult() == HELL) {
        const auto enemies = Tower().Hell().GetEnemyByWaveId(id);
        return {enemies.begin(), enemies.end()};
    }
    std::vector<WaveUnit> enemies;
    for (const BattleEnemy& wave : Game::TOTEnemy()) {
        // The list covers many waves, and more than one entry may carry this id; their units are
        // gathered together.
        if (wave.waveid != id) continue;
        for (const BattleEnemyUnitInfo* place : wave.battleEnemyUnitInfoList) {
            // A place whose unit the entry does not know is left out.
            if (const auto enemy = wave.GetUnit(place->unitid))
                enemies.push_back({place->pos, enemy->rsc_id, enemy->lv, place->size});
        }
    }
    const WaveDetail* wave = Game::RSC().wave_detail->GetWaveDetail(id);
    // The enemies from the server come first. If they gave none, the wave of the game data is
    // used, and without that too the result is empty.
    return enemies.empty() && wave ? wave->tUnitList : enemies;
}

// An arrow points to where the player stands, once that is out of view. Before the first floor there is no such place.
void TowerOfTreasureUIPopupState::ShowUserPositionState() const {
    bool isAbove = false, isBelow = false;
    const int32_t floor = GetMyFloor();
    const auto mine = std::ranges::find(list_->All(), floor, &TowerFloor::floor);
    if (floor > 0 && mine != list_->All().end()) {
        const RecordView& view = list_->View();
        // A line that has a row at present is judged by its position on screen. World y grows
        // upwards, so a greater value than the window's top is above.
        if (const TowerFloorSlotListItemContainer* row = list_->RowOf(*mine)) {
            const Rect window = view.View().WorldRect();
            const float y = row->Object().Position().y;
            isAbove = y > window.Max().y;
            // Between the two edges both stay false, and no arrow shows.
            isBelow = y < window.Min().y;
        } else if (const int first = view.FirstInView(); first >= 0) {
            isAbove = mine - list_->All().begin() < first;
            isBelow = !isAbove;
        }
    }
    for (const auto& [arrow, isShown] : {std::pair(&*up_, isAbove), std::pair(&*down_, isBelow)}) {
        // Nothing is done unless the arrow has to change, so the photo is set when an arrow
        // appears and not at every call.
        if (arrow->ActiveSelf() == isShown) continue;
        arrow->SetActive(isShown);
        if (isShown) PlayerPhoto::ShowMine(arrow);
    }
}

// --- The start

void TowerOfTreasureUIPopupState::OnStartButton() {
    // The hell check comes last, as it can show messages and send requests. When it says no, the
    // start ends here.
    if (!chosen_ || (GetDifficult() == HELL && !MayEnterHellFloor())) return;
    // A start by hand ends an automatic repeat that was set before.
    BattleInfo::Instance().SetAutoRepeatPlay(BattleInfo::AutoRepeatPlayState::None);
    QFSound::PlaySE(kChoose);
    StartProcess();
}

// Whoever enters a new floor gets new heroes for it first. The answer opens the party screen.
bool TowerOfTreasureUIPopupState::MayEnterHellFloor() {
    const HellModeInfo& hell = Tower().Hell();
    // A copy, because the callbacks below run later, when the choice may be a different one.
    const TowerFloor chosen = *chosen_;
    const int32_t floor = chosen.floor;
    if (hell.IsNotPlayFloor(floor)) {
        GameUI::ToastPopupMessegeWithTextID("TowerOfTreasureUIPopupState_NotEnterFloor");
        return false;
    }
    // Reached if the floor is not ruled out above but still may not be played; the message names
    // the limit of clears.
    if (!hell.IsPlayFloor(floor)) {
        GameUI::ToastPopupMessege(LocalizedText::Get("TowerOfTreasureUIPopupState_HellClearNotEnterFloor",
                                                     Game::RSC().general->tower_hell_limit_clear_count));
        return false;
    }
    // On the very first entry the state of the tower is asked for again, and the heroes are drawn
    // after a success without a question.
    if (hell.EnterHighestFloor() < 1 && floor == 1) {
        QFNetwork::RequestPacket<QFReqTowerState>()->delSuccessCallback = [this, chosen](QFNetResult& result) {
            if (result.isSucces) ResetTowerHellParty(chosen);
        };
        return false;
    }
    // True means that the heroes at hand serve for this floor, and the party screen can open at
    // once.
    if (!hell.IsNextFloorReset(floor)) return true;
    GameUI::OpenMessageTwoButtonPopup(LocalizedText::Get("TowerOfTreasureUIPopupState_NextFloorTitle", floor),
                                      LocalizedText::Get("TowerOfTreasureUIPopupState_NextFloorSummary"),
                                      LocalizedText::Get("Common_Cancel"), LocalizedText::Get("Common_Confirm"),
                                      [this, chosen] { ResetTowerHellParty(chosen); });
    // The question is still open, so the start stops here. Confirming goes on through
    // ResetTowerHellParty, not through StartProcess.
    return false;
}

// The tower may have begun anew since the player has asked for it.
void TowerOfTreasureUIPopupState::ResetTowerHellParty(const TowerFloor& chosen) const {
    // If the player confirms floor 5 but has chosen floor 6 or closed the screen by then, nothing
    // is drawn.
    if (IsOpen() && chosen_ == chosen) DrawHellHeroes(chosen.floor);
}

// The heroes of the floor before leave the party.
void TowerOfTreasureUIPopupState::DrawHellHeroes(int32_t floor) {
    const auto draw = [floor] { QFNetwork::RequestPacket<QFReqTowerHellChallengeUnitReset>(floor); };
    PartySet& parties = PartyDB::Instance().partySet;
    // The backup has to come before the clearing, since the comparison below measures against it.
    parties.BackupToPreviousPartyList();
    parties.GetPartyByPartyType(PartySet::ServerParty::Type::TreasureTower_Hell).Clear();
    // A hell party that was already empty leaves nothing to save, so the draw is asked for
    // directly.
    if (parties.GetChangedPartyListCompareToPreviousList().empty()) return draw();
    SaveChangedParties([draw](bool isSaved) {
        // If the save fails no draw is requested, so new heroes are not drawn while the old party
        // still stands on the server.
        if (isSaved) draw();
    });
}

void TowerOfTreasureUIPopupState::StartProcess() {
    if (!chosen_) return;
    // The energy is checked before anything is set up, so a shortage leaves the battle data and
    // the party type as they were.
    if (!BattlePrice::kEnergy.IsAffordable(Tower().CostOf(*chosen_->stage, chosen_->floor)))
        return BattlePrice::kEnergy.tellShortage();
    using enum PartySet::ServerParty::Type;
    // Comes before the party screen, which takes its floor from BattleInfo. The title below also
    // reads the current dungeon from there.
    BattleInfo::Instance().SetStageInfoWithFloor(chosen_->stage, chosen_->floor);
    // Hell has a party of its own; the normal and the hard tower share one.
    PartyDB::Instance().partySet.currentType = GetDifficult() == HELL ? TreasureTower_Hell : TreasureTower;
    TowerDungeonPartySelectPopupState::OnOpen(
        Util::GetStringByBuilder(BattleInfo::CurrentDungeon->field_name, " ", chosen_->stage->field_name), false);
}

void TowerOfTreasureUIPopupState::OnReward() const {
    // Hands over floors_ without the two ends, so the first entry is floor 1, whose reward also
    // gives the further conditions there.
    Game::Push<TowerDungeonRewardPopupState>({GetDifficult(), floors_});
}

}  // namespace gh
