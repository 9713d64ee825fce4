/*
 * Builds a party for the rune dungeon and starts the battle for farming points. Start first rates
 * the heroes against the boss of the current stage, then empties the deck, and the player or the
 * automatic choice fills it. A hero's used flag marks the icon and bars the hero from the party.
 * StartAction goes through the checks, lowers the points and starts; a refusal gives the controls
 * back or, over a fought battle, ends that battle. The current stage must be set before the screen
 * opens.
 */
#include "features/dungeons/screens/RunePartySelectPopupState.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/HeroRows.h"
#include "features/heroes/UnitIconInfo.h"
#include "features/heroes/UnitManager.h"
#include "features/parties/PartyDeck.h"
#include "features/parties/screens/PartySelectMode.h"
#include "features/tutorials/TutorialManager.h"
#include "lobby/GameUIResourceBar.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"

namespace gh {

namespace {

const PopupClass<RunePartySelectPopupState> registered("Popup_RuneStoneDungeonPartySelectUI", kFullScreen);

constexpr std::string_view kUsedHeroes = "PartySelectUI/05HeroPartyPopup";

// A wave without a great enemy favours no element.
Unit::AttributeType BossAttribute() {
    // Looks at the first wave alone; a stage without waves, or a wave without a row, gives the
    // default element.
    const auto& waves = Battle::CurrentStage().waveList;
    const WaveDetail* wave = waves.empty() ? nullptr : Game::RSC().wave_detail->GetWaveDetail(waves.front());
    if (!wave) return {};
    // The first enemy of size 2 or more counts as the boss: among sizes 1, 1, 3 it is the third.
    const auto boss = std::ranges::find_if(wave->tUnitList, [](const WaveUnit& enemy) { return enemy.size >= 2; });
    const Unit* row = boss == wave->tUnitList.end() ? nullptr : Game::RSC().unit->dic.Find(boss->rsc_id);
    return row ? row->Attribute() : Unit::AttributeType{};
}

}  // namespace

void RunePartySelectPopupState::OpenPopup(Stage*) {
    Game::PushSubGameState(kId);
}

void RunePartySelectPopupState::SetUIText() {
    const Dungeon* dungeon = BattleInfo::CurrentDungeon;
    const Stage& stage = Battle::CurrentStage();
    SetText("PartySelectUI/02Party/Defence_Party/Dungeon_Name/TitleText",
            Format("{0} {1}", dungeon ? dungeon->field_name : "", stage.field_name));
}

void RunePartySelectPopupState::SetUI() {
    DungeonPartySelectPopupState::SetUI();
    ShowCost(Battle::CurrentStage().cost);
}

void RunePartySelectPopupState::Start() {
    // Comes before the base's Start, so that the values are ready for whatever the base sets up.
    UpdateUncryptedBattleValue();
    DungeonPartySelectPopupState::Start();
    bars->points = {GameUI::SetVisibleFarmingPUI};
    // The last party may hold heroes that are already used, so the deck starts empty. The pet may
    // stay.
    Deck().ExcludeAllMember(/*withPet=*/false);
    SetActive(kUsedHeroes, false);
    BindInput("PartySelectUI/02Party/HeroPartyInfo", [this](const POINTER_INFO& pointer) {
        // The list shows while the finger is down: a press or drag opens it, and lifting hides it.
        if (pointer.IsLift()) return SetActive(kUsedHeroes, false);
        if (pointer.event == PointerEvent::PRESS || pointer.event == PointerEvent::DRAG) SetActive(kUsedHeroes, true);
    });
    BindClick("PartySelectUI/02Party/Attack_Party/PartyDeck_ATTACK/AutoPartyPick_Button", [this] {
        if (!IsLocked()) OnAutoSelection();
    });
    TutorialManager::ContinueQuest(TutorialType::RuneDungeon, TutorialType::RuneParty);
}

// How strong each hero is against this boss, for the automatic choice.
void RunePartySelectPopupState::UpdateUncryptedBattleValue() {
    const Unit::AttributeType boss = BossAttribute();
    const auto* heroes = UnitManager::GetUnitDic(UserStat::MyStat().Userid);
    if (!heroes) return;
    for (const auto& hero : heroes->Values()) {
        // The value is stored in the shared hero object. Heroes that cannot join a party keep
        // their former one.
        if (hero->canPartyUnitList()) hero->UncryptedBattlePowerValue = hero->BattlePowerValue(boss, {});
    }
}

// --- The party

void RunePartySelectPopupState::Mark(UnitIconInfo& entry) const {
    entry.bRuneUsed = entry.m_unit && entry.m_unit->IsUsedRuneDungeon;
}

// Refusing also shows a toast, so this suits a hero the player has just picked. For a silent look
// at the same flag see Mark.
bool RunePartySelectPopupState::Admits(const QFUnitInstance& hero) const {
    if (hero.IsUsedRuneDungeon) GameUI::ToastPopupMessegeWithTextID("Common_IsUsedRuneDungeon_Restrction_PARTY");
    return !hero.IsUsedRuneDungeon;
}

void RunePartySelectPopupState::OnAutoSelection() {
    // The button and a repeat need the same steps: empty the deck, choose, redraw.
    BeforeRepeat();
}

// Those who have just fought may not fight again.
void RunePartySelectPopupState::BeforeRepeat() {
    // Must come before the choice, or the heroes of the last battle would still hold their places.
    Deck().ExcludeAllMember(/*withPet=*/false);
    Deck().AutoSelectionForRuneDungeon();
    SetUI();
}

void RunePartySelectPopupState::PetButtonClick() const {
    Deck().OnPetButton();
}

// --- The start

GAME_STATE RunePartySelectPopupState::StartState() const {
    return Game::RUNE_BATTLE_START_STATE;
}

const BattlePrice& RunePartySelectPopupState::Price() const {
    return BattlePrice::kFarmingPoints;
}

void RunePartySelectPopupState::StartAction() {
    const int32_t cost = Battle::CurrentStage().cost;
    // The order counts, as the first check that fails skips the others: points, then party, then
    // repeat.
    if (TryToPay(cost) && IsPartyValid() && TryToRepeat()) {
        // Lowers the local balance before the start: 50 points and a cost of 8 leave 42.
        UserStat::MyStat().SetFarmingP(UserStat::MyStat().FarmingP() - cost);
        return ShowCostAndStart(cost);
    }
    // Reached after any refusal. The repeat ends and the controls work again, so the player can
    // change the party.
    EndRepeat();
    SetUIEnable(true);
    EndRefusedReplay();
}

// Over a battle that has been fought there is nothing to go back to.
void RunePartySelectPopupState::EndRefusedReplay() {
    // In other game states the party screen stays open.
    if (Game::GameState != Game::BATTLE_STATE) return;
    Game::Popup<RunePartySelectPopupState>().OnClose();
    if (Battle* battle = Battle::Instance()) battle->BattleEnd();
}

}  // namespace gh
