// The way into the dungeons that bring jewels, equipment, pets, runes and cores.

#include "app/Game.h"
#include "data/schema/DungeonRows.h"
#include "features/dungeons/screens/EquipmentDungeonSelectPopupState.h"
#include "features/dungeons/screens/RuneDungeonPopupState.h"
#include "features/dungeons/screens/RunePartySelectPopupState.h"
#include "features/dungeons/screens/UnitAdvanceDungeonPopupState.h"
#include "features/stages/screens/DungeonModeOpenDisplayPopupState.h"
#include "features/stages/screens/WorldMapUIPopupState.h"
#include "features/stages/screens/buttons/UIAdvanceDungeon.h"
#include "features/tutorials/Acts.h"
#include "features/tutorials/TutorialManager.h"

namespace gh::lessons {
namespace {

using enum DUNGEON_CATEGORY;

// --- Those that the village's icon leads to

const Lesson JewelDungeonProcess({.type = JewelDungeon, .kind = Forced, .total = 7, .start = FromResult},
                                 OpeningAt(JEWEL, TUTO_JEWEL_DUNGEON_MENU),
                                 {
                                     {5, SelectOnMap(JEWEL), RunOn},
                                     {6, Lock, AwaitTop(JEWEL_DUNGEON_POPUP_STATE),
                                      Explain(TUTO_JEWEL_DUNGEON_MENU_COMPLETED)},
                                     {7, Clear(JewelDungeon), StepOn},
                                 });

const Lesson EquipmentDungeonProcess(
    {.type = EquipmentDungeon, .kind = Forced, .total = 10, .start = FromResult},
    OpeningAt(EQUIPMENT, TUTO_EQUIPMENT_DUNGEON_MENU),
    {
        {5, SelectOnMap(EQUIPMENT), RunOn},
        {6, Lock, AwaitTop(EQUIPMENT_DUNGEUN_SELECT_POPUP_STATE), Explain(TUTO_EQUIPMENT_DUGGEON_MAP)},
        {7, Lock, AwaitTop(EQUIPMENT_DUNGEUN_SELECT_POPUP_STATE),
         PointAt(InPopup(EQUIPMENT_DUNGEUN_SELECT_POPUP_STATE,
                         "DungeonList/EquipDungeonListItem1/04Button/Button_On"))},
        {8, EquipmentDungeonSelectPopupState::OnNormalButton, RunOn},
        {9, Lock, AwaitTop(EQUIPMENT_DUNGEON_POPUP_STATE), Explain(TUTO_EQUIPMENT_DUNGEON_MENU_COMPLETED)},
        {10, Clear(EquipmentDungeon), StepOn},
    });

// --- Those that announce themselves on the map

Act ShowBanner(DUNGEON_CATEGORY category) {
    return [category] {
        if (const UIDungeon* button = UIDungeon::Of(category))
            DungeonModeOpenDisplayPopupState::OpenPopup(button->Dungeon()->dungeon_id);
    };
}

const Lesson PetDungeonProcess({.type = PetDungeon, .kind = Forced, .total = 8, .start = FromResult}, NewsAndIcon(),
                               {
                                   {3, Lock, Open(WORLD_MAP_UI_POPUP_STATE), AwaitTop(WORLD_MAP_UI_POPUP_STATE),
                                    ScrollMapTo(PET), Pause(1), ShowBanner(PET), RunOn},
                                   {4, AwaitTop(WORLD_MAP_UI_POPUP_STATE), Explain(PET_DUNGEON_INTRO)},
                                   {5, PointAt(MapButton(PET))},
                                   {6, SelectOnMap(PET), RunOn},
                                   {7, Lock, AwaitTop(PET_DUNGEON_POPUP_STATE), Explain(PET_DUNGEON_MENU)},
                                   {8, Clear(PetDungeon), StepOn},
                               });

// Closed until the server has told the floors.
constexpr const char* kStartForSouls = "DungeonUI/03Middle_SubPanel/01DungeonInfoPanel/04Start_Button";
constexpr const char* kStartForRunes = "RuneStoneDungeonUI/03Middle_SubPanel/01DungeonInfoPanel/04Start_Button";

void CloseStageList() {
    Game::Popup<WorldMapUIPopupState>().CloseDungeonListUI(true);
}

// Steps 1 to 4. The dungeon's screen goes on with the next. It closes when the server refuses the floors: then the
// lesson waits for the next visit. Whoever has come through an icon of the village sees another screen over the map.
std::vector<LessonStep> BannerOnMap(DUNGEON_CATEGORY category, EXPLAIN_STATE introduction) {
    return {{1, ShowBanner(category), RunOn},
            {2, AwaitTop(WORLD_MAP_UI_POPUP_STATE), CloseStageList, Explain(introduction)},
            {3, PointOnMap(category)},
            {4, StepOn, SelectOnMap(category)}};
}

void ShowAdvanceEntries() {
    Game::Popup<UnitAdvanceDungeonPopupState>().UpdateAsset();
    if (auto* button = UIDungeon::Of<UIAdvanceDungeon>(ADVANCE)) button->UpdateTryCount();
}

const Lesson AdvanceDungeonProcess({.type = AdvanceDungeon,
                                    .kind = Non_Forced,
                                    .total = 9,
                                    .start =
                                        [] { return TutorialManager::IsTutorialCleared(AdvanceDungeonIntro) ? 3 : 1; }},
                                   BannerOnMap(ADVANCE, ADVANCE_DUNGEON_INTRO),
                                   {
                                       {5, Lock, Clear(AdvanceDungeonIntro), AwaitTop(UNIT_ADVANCE_DUNGEON_POPUP_STATE),
                                        ShowAdvanceEntries, Explain(ADVANCE_DUNGEON_MENU)},
                                       {6, AwaitTop(UNIT_ADVANCE_DUNGEON_POPUP_STATE, kStartForSouls),
                                        PointAt(InPopup(UNIT_ADVANCE_DUNGEON_POPUP_STATE, kStartForSouls))},
                                       {7, [] { Game::Popup<UnitAdvanceDungeonPopupState>().OnStartButton(); }, RunOn},
                                       {8, Lock, AwaitTop(PARTY_SELECT_UI_POPUP_STATE), Explain(ADVANCE_DUNGEON_PARTY)},
                                       {9, Clear(AdvanceDungeon), StepOn},
                                   });

RunePartySelectPopupState& Party() {
    return Game::Popup<RunePartySelectPopupState>();
}

const Lesson RuneDungeonProcess(
    {.type = RuneDungeon,
     .kind = Non_Forced,
     .total = 15,
     .start = [] { return TutorialManager::IsTutorialCleared(RuneDungeonIntro) ? 3 : 1; },
     .last = RuneParty},
    BannerOnMap(RUNE, RUNE_DUNGEON_INTRO),
    {
        {5, Lock, Clear(RuneDungeonIntro), AwaitTop(RUNE_DUNGEON_POPUP_STATE), Explain(RUNE_DUNGEON_MENU_1)},
        // The circle takes a step of its own while the page over it is read.
        {6, AwaitTop(RUNE_DUNGEON_POPUP_STATE),
         ShowAt(InPopup(RUNE_DUNGEON_POPUP_STATE,
                        "RuneStoneDungeonUI/03Middle_SubPanel/01DungeonInfoPanel/02BossInfo/Text_Goal")),
         Explain(RUNE_DUNGEON_MENU_2)},
        {8, AwaitTop(RUNE_DUNGEON_POPUP_STATE, kStartForRunes),
         PointAt(InPopup(RUNE_DUNGEON_POPUP_STATE, kStartForRunes))},
        // The party screen takes the lesson up again. What else is explained until then must not step it.
        {9, StepOn, TutorialManager::PutDownQuest, [] { Game::Popup<RuneDungeonPopupState>().OnStartButton(); }},
        // The party screen, which has room for no mistake until its pet button has been pressed. Without room for more
        // runes it has not opened, and the next visit to the dungeon begins with its start button.
        {10, JumpIf([] { return !Party().IsOpen(); }, 8), Lock, Clear(RuneDungeon),
         AwaitTop(RUNE_PARTY_SELECT_POPUP_STATE),
         Hold([](bool isHeld) { Party().SetUIEnable(!isHeld); }, Until::LastStep),
         HoldAt(InPopup(RUNE_PARTY_SELECT_POPUP_STATE, "PartySelectUI/02Party/HeroPartyInfo"), 3)},
        {11, Explain(RUNE_DUNGEON_PARTY_1)},
        {12, PointAt(InPopup(RUNE_PARTY_SELECT_POPUP_STATE,
                             "PartySelectUI/02Party/Attack_Party/PartyDeck_ATTACK/AutoPartyPick_Button"))},
        {13, [] { Party().OnAutoSelection(); }, Explain(RUNE_DUNGEON_PARTY_2)},
        {14, PointAt(InPopup(RUNE_PARTY_SELECT_POPUP_STATE,
                             "PartySelectUI/02Party/Attack_Party/PartyDeck_ATTACK/Pet_Button"))},
        {15, [] { Party().PetButtonClick(); }, Clear(RuneParty), StepOn},
    });

}  // namespace
}  // namespace gh::lessons
