/*
 * Runs a mode's party screen from opening to battle. Start wires the deck, the enemies, the hero
 * list and the buttons, and SetUI redraws whatever depends on the party after each change. A start
 * goes through TryToStart, which locks the screen, then the mode's StartAction, then
 * ShowCostAndStart, whose effect leads to StartBattle. The lock and the repeat state in BattleInfo
 * are shared by these steps: a refusal must release the first, and a shortage ends the second.
 */
#include "features/parties/screens/DungeonPartySelectPopupState.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/setup/BattlePrepareState.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/GhRSC.h"
#include "engine/controls/Button.h"
#include "features/heroes/UnitScrollList.h"
#include "features/parties/DeckHeroes.h"
#include "features/parties/PartyDB.h"
#include "features/parties/PartyDeck.h"
#include "features/parties/screens/EnemyWaves.h"
#include "features/parties/screens/PartySelectMode.h"
#include "features/parties/screens/RepeatButtons.h"
#include "features/tutorials/TutorialManager.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"
#include "ui/rows/RecordView.h"

namespace gh {

namespace {

constexpr std::string_view kStartWithRepeat = "PartySelectUI/Start_Auto",
                           kPlainStart = "PartySelectUI/Start_Default_Button",
                           kCloseButton = "PartySelectUI/Close_Button";

}  // namespace

PartyDeck& DungeonPartySelectPopupState::Deck() const {
    return Get<PartyDeck>("PartySelectUI/02Party/Attack_Party/PartyDeck_ATTACK");
}

EnemyWaves& DungeonPartySelectPopupState::Enemies() const {
    return Get<EnemyWaves>("PartySelectUI/02Party/Defence_Party");
}

UnitScrollList& DungeonPartySelectPopupState::Heroes() const {
    return Get<UnitScrollList>("PartySelectUI/03Scroll/01Left_Normal/04UnitList/Background/ScrollList");
}

// --- Opening

void DungeonPartySelectPopupState::Start() {
    isRootObjFromPopupPool = true;
    bars = {.frame = true};
    PartyDB::Instance().partySet.BackupToPreviousPartyList();
    Deck().SetServerParty(PartyType());
    Deck().SetDelSelectPosition([this](PartySlot&, int64_t) { SetUI(); });
    BuildEnemies();
    BuildHeroes();
    BuildStart();
    BindTap(kCloseButton, [this] { OnClose(); }, clickSound);
    QFSound::PlayBGM("4.MASTER_GLIMMERHOLD_Lobby");
    SetUIEnable(true);
    // A run that is still on starts the next battle without a tap. The call is put off so that
    // Start finishes first, and StartRepeated checks again that the screen is open and unlocked.
    if (OffersRepeat() && BattleInfo::Instance().AutoRepeatPlay() != Repeat::None)
        GameUI::DelayedFrameAction([this] { StartRepeated(); });
}

void DungeonPartySelectPopupState::BuildEnemies() {
    std::vector<EnemyWaves::Wave> waves;
    // Only the first waves count: a waveList of three ids with ShownWaves at 2 gives two entries.
    // The deck views are numbered by position, so the order must stay that of the stage.
    for (const int32_t wave : Battle::CurrentStage().waveList | std::views::take(ShownWaves()))
        waves.push_back(EnemiesOf(wave));
    Enemies().Show(std::move(waves));
}

size_t DungeonPartySelectPopupState::ShownWaves() const {
    return static_cast<size_t>(Battle::CurrentStage().wave_cnt);
}

std::vector<SimplePartySlot> DungeonPartySelectPopupState::EnemiesOf(int32_t waveId) const {
    const WaveDetail* wave = Game::RSC().wave_detail->GetWaveDetail(waveId);
    // An id without a row gives an empty wave instead of none, which keeps the later waves at
    // their positions.
    return wave ? SimplePartySlot::AllOf(wave->tUnitList) : std::vector<SimplePartySlot>();
}

void DungeonPartySelectPopupState::BuildHeroes() {
    DeckHeroes& heroes = DeckHeroes::Of(Deck());
    heroes.mark = [this](UnitIconInfo& entry) { Mark(entry); };
    // The order matters: Claim is asked last, so a hero whom the deck or the mode refuses is never
    // claimed.
    heroes.admits = [this, &heroes](const QFUnitInstance& hero) {
        return Deck().AcceptsListedHero(hero) && Admits(hero) && heroes.Claim(hero);
    };
    heroes.mayChoose = [this] { return !isUILocked; };
    heroes.changed = [this] {
        // The list can report a change when the screen is no longer open, and SetUI needs the
        // objects of an open one.
        if (IsOpen()) SetUI();
    };
}

std::vector<DungeonPartySelectPopupState::Hero> DungeonPartySelectPopupState::ListedHeroes() const {
    return DeckHeroes::Mine();
}

// --- While it is open

void DungeonPartySelectPopupState::SetUI() {
    Deck().UpdateParty(Party::active_member_max_count);
    DeckHeroes::Of(Deck()).Show(Heroes(), ListedHeroes());
    if (OffersRepeat()) RepeatButtons(Get(kStartWithRepeat)).ShowPoints();
}

// The flag and the shop lock are set before the test for an open screen, so that End can release
// the shop buttons in any case.
void DungeonPartySelectPopupState::SetUIEnable(bool enable) {
    isUILocked = !enable;
    GameUI::TopShopButtonLock = isUILocked;
    if (!IsOpen()) return;
    Deck().ControlIsEnabled(enable);
    Heroes().scrollList().SetIsScrollable(enable);
    Enemies().SetUILock(isUILocked);
    // The two Auto buttons are not in this list and stay enabled, which is why their handlers test
    // isUILocked themselves.
    for (const std::string_view button : {"Start_Auto/Start_Button", "Start_Default_Button", "Close_Button"})
        Get<Button>(Format("PartySelectUI/{0}", button)).SetControlIsEnabled(enable);
}

// --- The start

void DungeonPartySelectPopupState::BuildStart() {
    SetActive(kStartWithRepeat, OffersRepeat());
    SetActive(kPlainStart, !OffersRepeat());
    // A start by hand ends the run first. TryToRepeat then finds Repeat::None and lets the battle
    // begin without asking for a repeat point.
    const auto start = [this] {
        EndRepeat();
        TryToStart();
    };
    const ObjectPart buttons(Get(kStartWithRepeat));
    BindTap(kPlainStart, start, clickSound);
    buttons.BindTap("Start_Button", start, clickSound);
    buttons.BindTap("Auto_Button_off", [this] { OnAutoPlayButton(); }, "UI_Button_Final");
    buttons.BindTap(
        "Auto_Button_on",
        [this] {
            if (!isUILocked) EndRepeat();
        },
        "UI_Button_Final");
    StopAutoPlay();
}

// Cost text and payment effect both take their path from here, so they land on whichever of the
// two start buttons is showing.
std::string DungeonPartySelectPopupState::StartButton() const {
    return OffersRepeat() ? Format("{0}/Start_Button", kStartWithRepeat) : std::string(kPlainStart);
}

void DungeonPartySelectPopupState::ShowCost(int32_t cost) const {
    SetText(StartButton() + "/Text/Text_Chance", Price().TextOf(cost));
}

// The lock is set before StartAction, so a second tap during the checks or the effect does
// nothing. A StartAction that refuses must call SetUIEnable(true), or the screen stays locked.
void DungeonPartySelectPopupState::TryToStart() {
    if (isUILocked) return;
    SetUIEnable(false);
    StartAction();
}

bool DungeonPartySelectPopupState::IsPartyValid() const {
    return Deck().CheckVaildParty(/*showMessage=*/true);
}

// Compares and tells, but pays nothing. On a shortage the run ends too, otherwise the next opening
// of the screen would try to start again by itself.
bool DungeonPartySelectPopupState::TryToPay(int32_t cost) const {
    if (Price().IsAffordable(cost)) return true;
    EndRepeat();
    Price().tellShortage();
    return false;
}

void DungeonPartySelectPopupState::ShowCostAndStart(int32_t cost) {
    const auto start = [this] {
        // The effect calls back later, when the screen may have closed; without this test a battle
        // would start from a closed screen.
        if (IsOpen()) Game::Instance()->StartRoutine(StartBattle());
    };
    GameUI::ShowCostEnergyEffect(Get<Button>(StartButton()), Price().type, -cost, start);
}

// The steps wait for each other: the party is sent first, then the mode's own BeforeBattle runs,
// and only then does the preparation begin with the current stage.
Routine DungeonPartySelectPopupState::StartBattle() {
    co_await Deck().SendPartySettingCoroutine();
    co_await BeforeBattle();
    BattlePrepareState::Of(StartState()).Begin(StartRequest::OfCurrentStage());
}

Routine DungeonPartySelectPopupState::BeforeBattle() {
    co_return;
}

// --- Auto-repeat

void DungeonPartySelectPopupState::OnAutoPlayButton() {
    if (isUILocked) return;
    if (!TutorialManager::IsTutorialCleared(TutorialType::AutoBattle))
        return GameUI::ToastPopupMessegeWithTextID("GameUI_NeedPassTutorial");
    if (!IsRepeatUnlocked()) return;
    // Set only after the tutorial and the mode's own condition have passed, since any state but
    // None makes later openings start by themselves.
    BattleInfo::Instance().SetAutoRepeatPlay(Repeat::Reserve);
    StartRepeated();
}

void DungeonPartySelectPopupState::StartRepeated() {
    if (!IsOpen() || isUILocked) return;
    // Comes before TryToStart, so a party picked anew here is the one that StartAction judges.
    BeforeRepeat();
    TryToStart();
}

// True means that the start may go on, which includes a battle outside a run. With 0 points the
// run ends and points are offered; with 1 or more ShowStart is called and the battle proceeds.
bool DungeonPartySelectPopupState::TryToRepeat() const {
    if (BattleInfo::Instance().AutoRepeatPlay() == Repeat::None) return true;
    if (UserStat::MyStat().AutoPlayP() < 1) {
        EndRepeat();
        PartySelectMode::OfferRepeatPoints();
        return false;
    }
    RepeatButtons(Get(kStartWithRepeat)).ShowStart();
    return true;
}

// Changes only how the buttons look; the state of the run is changed by EndRepeat.
void DungeonPartySelectPopupState::StopAutoPlay() {
    RepeatButtons(Get(kStartWithRepeat)).ShowRunning(false);
}

// --- Closing

void DungeonPartySelectPopupState::OnClose() {
    if (Game::GameState == Game::BATTLE_STATE) BattleInfo::Instance().ReturnToPreviousStage();
    Deck().SendPartySetting();
    Close(/*immediately=*/false);
}

void DungeonPartySelectPopupState::OnPressBackKey() {
    if (isUILocked) return;
    QFSound::PlaySE(clickSound);
    OnClose();
}

void DungeonPartySelectPopupState::End() {
    // Stands outside the test for the root, because the shop buttons must be unlocked even when
    // the screen's objects are gone. Deck and Enemies are looked up below the root, so without one
    // they cannot be reached.
    SetUIEnable(true);
    if (RootObj()) {
        DeckHeroes::Of(Deck()).chosen = 0;
        Deck().DropUnsaved();
        Deck().Clear();
        Enemies().End();
    }
}

}  // namespace gh
