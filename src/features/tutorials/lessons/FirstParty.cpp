// The way to the third stage: what the dungeons pay, and the new heroes who join the party.

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/UnitScrollList.h"
#include "features/parties/PartyDeck.h"
#include "features/parties/screens/PartySelectUIPopupState.h"
#include "features/stages/screens/UIStageList.h"
#include "features/stages/screens/WorldMapUIPopupState.h"
#include "features/stages/screens/buttons/UINormalDungeon.h"
#include "features/tutorials/Acts.h"

namespace gh::lessons {
namespace {

// --- From the village to the stage

constexpr int kThirdStage = 2;

LessonStep PointAtWayToMap(int32_t number) {
    return {number, Lock, Await(IsVillageReady), HoldSideIcons,
            PointAt(InVillage("MainHUD/MainMenuUIGroup/Group/01NormalDungeonButton"))};
}

// The map has none while it shows another difficulty.
bool HasFirstDungeon() {
    return UIDungeon::Of(DUNGEON_CATEGORY::NORMAL) != nullptr;
}

WorldMapUIPopupState& Map() {
    return Game::Popup<WorldMapUIPopupState>();
}

void CloseStages() {
    Map().CloseDungeonListUI(true);
}

bool AreStagesStill() {
    return !UIDungeon::StageList() || UIDungeon::StageList()->IsStill();
}

GameObject* ThirdStage() {
    const GameObject* row = UIDungeon::StageList() ? UIDungeon::StageList()->ShowStageAt(kThirdStage) : nullptr;
    return row ? row->Find("DungeonList") : nullptr;
}

void SelectThirdStage() {
    if (const UIStageList* stages = UIDungeon::StageList()) stages->SelectStageAt(kThirdStage);
}

// --- What the dungeons pay

int32_t FromMapOrVillage() {
    return Game::IsStackedSubGameState(WORLD_MAP_UI_POPUP_STATE) ? 1 : -1;
}

GameObject* FirstReward() {
    const auto* dungeon = UIDungeon::Of<UINormalDungeon>(DUNGEON_CATEGORY::NORMAL);
    return dungeon ? dungeon->Find("DungeonClearRewardPreview") : nullptr;
}

const Lesson DungeonClearRewardProcess(
    {.type = DungeonClearReward,
     .kind = Forced,
     .total = 6,
     .start = FromMapOrVillage,
     .skipped = {DungeonClearReward, PartyManagement}},
    {PointAtWayToMap(-1),
     {0, Open(WORLD_MAP_UI_POPUP_STATE), RunOn},
     {1, Lock, AwaitTop(WORLD_MAP_UI_POPUP_STATE), PassOverUnless(HasFirstDungeon),
      ScrollMapTo(DUNGEON_CATEGORY::NORMAL), Explain(DUNGEON_CLEAR_REWARD_1)},
     {2, CloseStages, PointAt(InPopup(WORLD_MAP_UI_POPUP_STATE, "LBPlacement/RewardButton"))},
     {3, [] { Map().OpenRewards(); }, ShowAt(FirstReward), Explain(DUNGEON_CLEAR_REWARD_2)},
     {5, Lock, SelectOnMap(DUNGEON_CATEGORY::NORMAL), Await(AreStagesStill), PointAt(ThirdStage)},
     {6, SelectThirdStage, Clear(DungeonClearReward), StepOn, ThenStart(PartyManagement)}});

// --- The party

constexpr auto kLegend = UnitManager::GetFirstLegendUnit, kFromPack = UnitManager::GetThirdUnit;

PartySelectUIPopupState& PartyOfStage() {
    return Game::Popup<PartySelectUIPopupState>();
}

template <auto hero>
bool IsInParty() {
    return PartyOfStage().Deck().IsContainUnitID(hero().get());
}

// He is in it already, out exploring, or the player has never had him.
template <auto hero>
bool CantJoin() {
    const auto who = hero();
    return !who || !who->canPartyDeck(false) || PartyOfStage().Deck().IsContainUnitRSC(who.get(), false);
}

bool CanNobodyJoin() {
    return CantJoin<kLegend>() && CantJoin<kFromPack>();
}

template <int32_t count>
bool HasMembers() {
    return PartyOfStage().Deck().EditPartyMemberCount() >= count;
}

UnitScrollList* HeroesToJoin() {
    return PartyOfStage().IsOpen() ? &PartyOfStage().Heroes() : nullptr;
}

// Taps him for the player, unless the party has that many members without him.
template <auto hero, int32_t members>
void TakeAlong(AbstractTutorialProcess& lesson, const Act::Next& next) {
    const auto isDone = [] { return IsInParty<hero>() || CantJoin<hero>() || HasMembers<members>(); };
    if (!isDone()) PartyOfStage().Heroes().TapIcon(hero().get());
    Await(isDone).run(lesson, next);
}

void SaveParty(AbstractTutorialProcess&, const Act::Next& next) {
    PartyOfStage().Deck().SendPartySetting(next);
}

// A server that refuses the party closes its screen. The lesson goes on when the player opens it again.
bool IsPartyGone() {
    return !PartyOfStage().IsOpen();
}

// On the map a question may still stand before the party's screen.
int32_t FromPartyOrVillage() {
    const bool isOnTheWay = Game::IsStackedSubGameState(PARTY_SELECT_UI_POPUP_STATE) ||
                            Game::IsStackedSubGameState(WORLD_MAP_UI_POPUP_STATE);
    return isOnTheWay ? 5 : 1;
}

// The party's screen takes no taps on its heroes in steps 7 and 10.
const Lesson PartyManagementProcess(
    {.type = PartyManagement, .kind = Forced, .total = 13, .start = FromPartyOrVillage, .skipped = {PartyManagement}},
    {PointAtWayToMap(1),
     {2, Lock, Open(WORLD_MAP_UI_POPUP_STATE), AwaitTop(WORLD_MAP_UI_POPUP_STATE), PassOverUnless(HasFirstDungeon),
      ScrollMapTo(DUNGEON_CATEGORY::NORMAL), RunOn},
     {3, Lock, SelectOnMap(DUNGEON_CATEGORY::NORMAL), Await(AreStagesStill), PointAt(ThirdStage)},
     {4, SelectThirdStage, RunOn},
     {5, AwaitTop(PARTY_SELECT_UI_POPUP_STATE), JumpIf(IsInParty<kFromPack>, 12), JumpIf(CanNobodyJoin, 13),
      JumpIf(IsInParty<kLegend>, 9), Explain(TUTO_PARTY_MANAGEMENT_1)},

     {6, JumpIf(CantJoin<kLegend>, 9), PointInList(HeroesToJoin, kLegend)},
     {7, RunOn},
     {8, JumpIf(HasMembers<4>, 13), Lock, TakeAlong<kLegend, 3>, RunOn},

     {9, JumpIf(CantJoin<kFromPack>, 11), PointInList(HeroesToJoin, kFromPack)},
     {10, RunOn},
     {11, JumpIf(HasMembers<5>, 13), Lock, TakeAlong<kFromPack, 4>, SaveParty, JumpIf(IsPartyGone, 5), RunOn},

     {12, Explain(TUTO_PARTY_MANAGEMENT_2)},
     {13, Clear(PartyManagement), StepOn}});

}  // namespace
}  // namespace gh::lessons
