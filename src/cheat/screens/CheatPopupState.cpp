/*
 * Serves many cheat menus with one class: each row of kMenus ties a menu id to a screen and to two
 * pages of buttons, one for battle and one for the village. MenuOfScreen finds the menu for the
 * current state and screen, and Start shows the page that fits the game state. AddButton links
 * each label to the CheatDoor found by it, which does the work when tapped. MarkSwitches then asks
 * the doors which of them are on, so the marks follow the doors and not the taps.
 */
#include "cheat/screens/CheatPopupState.h"

#include "app/ContentsManager.h"
#include "app/Game.h"
#include "cheat/CheatDoors.h"
#include "engine/controls/Button.h"
#include "engine/scene/Template.h"

namespace gh {
namespace {

using Labels = std::span<const std::string_view>;
using enum SUB_GAME_STATE;

// The labels in these arrays are keys as well as captions: AddButton looks up the door by the
// exact text, so a new spelling here has to match what CheatDoor::Behind knows. Their order is the
// order of the buttons.
constexpr std::string_view rootBattleName[] = {"Wave Clear",    "Damage 1",  "Not Die Hero",
                                               "Not Die Enemy", "Critical",  "ATK 100Double",
                                               "Speed 5x",      "Speed 20x", "show Awaken All"};
constexpr std::string_view battleName[] = {"Wave Clear", "Damage 1",      "Not Die Hero", "Not Die Enemy",
                                           "Critical",   "ATK 100Double", "Speed 20x",    "show Awaken All"};
// The collection menu takes the first six of these, from PVE to BossRaid Day. A label put in among
// them would change that page too.
constexpr std::string_view villageName[] = {"PVE",         "PVP",          "Battle Log", "Open Awaken",
                                            "Notice Test", "BossRaid Day", "Review",     "RSCTest"};
constexpr std::string_view cheatName[] = {"cheat1", "cheat2", "cheat3", "cheat4", "cheat5", "cheat6"};
// With eight buttons to a row, these 36 labels fill four rows and half of a fifth.
constexpr std::string_view lobbymainName[] = {"PVE",
                                              "PVP",
                                              "Battle Log",
                                              "Open Awaken",
                                              "God Limit",
                                              "Notice Test",
                                              "BossRaid Day",
                                              "Review",
                                              "RSCTest",
                                              "Open Advance",
                                              "PlayerSetting",
                                              "Unit Effect",
                                              "Screen Clear",
                                              "Backward Ver",
                                              "GameCenter Reset",
                                              "Debug",
                                              "Clear Today",
                                              "- 1min",
                                              "- 1hour",
                                              "- 1day",
                                              "+ 1min",
                                              "+ 1hour",
                                              "+ 1day",
                                              "Time View",
                                              "Time Init",
                                              "HELP_TIME_INIT",
                                              "GUILD_BATTLE_INFO",
                                              "MEMORY_STAUTS",
                                              "PVG",
                                              "PET_ICON_ON",
                                              "PET_OPTIMIZE_ON",
                                              "SecretBattle",
                                              "JewelRecommendLog",
                                              "SkipCardMake",
                                              "World Raid Packet",
                                              "World Raid Data Init"};
constexpr std::string_view heromanageName[] = {"All Open",         "UnitLv",       "UnitExp",
                                               "UnitPowerUp",      "UnitBreakOut", "EquipmentCreate",
                                               "EquipmentPowerUp", "JewelCreate",  "JewelPowerUP"};
constexpr std::string_view InGameName[] = {
    "Wave Clear",    "Damage 1",    "Not Die Hero",     "Not Die Enemy",   "Critical",       "Cure Critical",
    "ATK 100Double", "Speed 5X",    "Speed 20x",        "show Awaken All", "Miss 100%",      "Accuracy 100%",
    "Defense 0%",    "Status View", "BuffList",         "DeBuffList",      "Speed 0.5X",     "Open Awaken",
    "Screen Clear",  "PVPSTOP",     "Attribute_Ignore", "SKill CoolTime",  "Copy Enemy Pet", "Clear Enemy Pet",
    "Copy My Pet",   "Clear My Pet"};

// Holds only views of the constant arrays and texts above, so copying a page is cheap. An empty
// title leaves the heading as the prefab has it.
struct Page {
    std::string_view object = {};  // Below "Popup/CheatObj". Without one, there is nothing to do in that state.
    Labels labels = {};
    std::string_view title = {};
};

constexpr Page kBattle{"Battle", battleName}, kVillage{"Village", villageName};
constexpr Page kCheats{"LobbyMain", cheatName, "Cheat - LobbyMain"};

// A row that leaves its pages out gets the common ones, while a row that gives empty braces gets a
// page without an object, for which Start shows only the empty text.
struct Menu {
    SUB_GAME_STATE id, screen;  // It belongs to the screen on top; SUB_GAME_STATE_MAX for none.
    Page battle = kBattle, village = kVillage;
};

// Each id may stand here once, as Start takes the first row that matches. The same holds for each
// screen, except SUB_GAME_STATE_MAX, which MenuOfScreen doesn't search for.
constexpr Menu kMenus[] = {
    {CHEAT_POPUP_STATE, SUB_GAME_STATE_MAX, {"Battle", rootBattleName}, kCheats},
    {CHEAT_POPUP_ACHIEVEMENTS_STATE, ACHIEVEMENT_POPUP_STATE},
    {CHEAT_POPUP_BLACK_MARKET_STATE, BLACK_MARKET_POPUP_STATE},
    {CHEAT_POPUP_BOSS_STATE, WORLD_BOSS_UI_POPUP_STATE},
    {CHEAT_POPUP_RELICS_STATE, ARTIFACT_POPUP_STATE},
    {CHEAT_POPUP_SECRET_DUNGEON_STATE, SECRET_DUNGEON_UI_POPUP_STATE},
    {CHEAT_POPUP_STORE_STATE, SHOP_UI_POPUP_STATE},
    {CHEAT_POPUP_SUMMON_STATE, STORE_HOUSE_POPUP_STATE},
    {CHEAT_POPUP_WORLD_MAP_STATE, WORLD_MAP_UI_POPUP_STATE},
    {CHEAT_POPUP_COLLECTION_STATE,
     COLLECTION_UI_POPUP_STATE,
     kBattle,
     {"Collection", Labels(villageName).first(6), "Cheat - Collection"}},
    {CHEAT_POPUP_HERO_EXPLORE_STATE, EXPLORE_LIST_POPUP_STATE, kBattle, kCheats},
    {CHEAT_POPUP_LOBBY_MAIN_STATE, SUB_GAME_STATE_MAX, {}, {"LobbyMain", lobbymainName, "Cheat - LobbyMain"}},
    {CHEAT_POPUP_HERO_MANAGE_STATE, HERO_PUB_UI_POPUP_STATE, {}, {"HeroManage", heromanageName, "Cheat - HeroManage"}},
    {CHEAT_POPUP_IN_GAME_STATE, SUB_GAME_STATE_MAX, {"InGame", InGameName, "Cheat - InGame"}, {}},
    {CHEAT_POPUP_EQUIP_STATE, SUB_GAME_STATE_MAX, {}, {}},
    {CHEAT_POPUP_JEWEL_STATE, SUB_GAME_STATE_MAX, {}, {}},
    {CHEAT_POPUP_RUNE_STATE, SUB_GAME_STATE_MAX, {}, {}},
};

// Runs before the game starts and registers the class once for each id, so a new row in the table
// needs no further registration. The PopupClass objects are temporary; only what their constructor
// does remains.
const bool registered = [] {
    for (const Menu& menu : kMenus) PopupClass<CheatPopupState>("Cheat/Popup_Cheat", !kFullScreen, menu.id);
    return true;
}();

// The columns lie about 183 apart, and their number also sets how many buttons make a row, as
// AddButton divides by it.
constexpr float kColumns[] = {-640, -457, -274, -91, 93, 276, 459, 640};
constexpr float kFirstRow = 102, kRowHeight = 105, kDepth = -5;

}  // namespace

// Battle comes first and has one menu whatever screen is on top. States other than battle and play
// get the root menu, and only in play does the screen decide.
SUB_GAME_STATE CheatPopupState::MenuOfScreen() {
    if (Game::GameState == Game::BATTLE_STATE) return CHEAT_POPUP_IN_GAME_STATE;
    if (Game::GameState != Game::PLAY_STATE) return CHEAT_POPUP_STATE;
    const SUB_GAME_STATE screen = Game::TopSubGameState();
    // SUB_GAME_STATE_MAX stands for no screen, but rows without a screen carry it too. A search
    // for it would stop at the first of them, CHEAT_POPUP_STATE, and the lobby menu would not be
    // reached.
    const auto* menu =
        screen == SUB_GAME_STATE_MAX ? std::end(kMenus) : std::ranges::find(kMenus, screen, &Menu::screen);
    return menu == std::end(kMenus) ? CHEAT_POPUP_LOBBY_MAIN_STATE : menu->id;
}

void CheatPopupState::Start() {
    // Finds a row as long as sub_game_state is one of the ids registered from kMenus; the result
    // is dereferenced without a check.
    const Menu& menu = *std::ranges::find(kMenus, sub_game_state, &Menu::id);
    const Page page = Game::GameState == Game::BATTLE_STATE ? menu.battle
                      : Game::GameState == Game::PLAY_STATE ? menu.village
                                                            : Page{};
    SetActive("Popup/Text_Empty", page.object.empty());
    // Leaves before page_ is set, so nothing after this line may be needed for an empty page.
    if (page.object.empty()) return;
    if (!page.title.empty()) SetText("Popup/00Title_Name", page.title);
    // Set before the loop, since AddButton and MarkSwitches both work on the children of this
    // object.
    page_ = &Get("Popup/CheatObj/" + std::string(page.object));
    page_->SetActive(true);
    for (const std::string_view label : page.labels) AddButton(label);
    MarkSwitches();
}

void CheatPopupState::AddButton(std::string_view label) {
    // The number of children so far gives the place, so the page must start without any. The tenth
    // button has index 9 and goes to row 1, column 1, at x -457 and y 102 - 105 = -3.
    const auto index = static_cast<size_t>(page_->ChildCount());
    const float row = static_cast<float>(index / std::size(kColumns));
    GameObject& object = ContentsManager::Load<Template>("Prefabs/Cheat/Btn")->Instantiate(page_);
    object.name = Format("{0}Btn", index);
    object.localPosition = {kColumns[index % std::size(kColumns)], kFirstRow - kRowHeight * row, kDepth};

    const CheatDoor* door = CheatDoor::Behind(label);
    auto& button = object.Get<Button>("");
    // Kept as a const CheatDoor pointer, the type that MarkSwitches asks for when it reads it
    // back.
    button.data = door;
    // A label without a door still takes its place in the grid, but its button is disabled, has no
    // meaning text and gets no handler.
    button.SetControlIsEnabled(door);
    const ObjectPart part(object);
    part.SetText("Text", label);
    part.SetText("Meaning", door ? door->meaning : "");
    if (door)
        part.BindClick("", [this, door] {
            door->open();
            // The door may have closed this popup, and then the buttons must be left alone.
            // Otherwise all are marked again, not just the one tapped.
            if (IsOpen()) MarkSwitches();
        });
}

void CheatPopupState::MarkSwitches() const {
    for (GameObject* object : page_->Children()) {
        const CheatDoor* door = object->Get<Button>("").Data<const CheatDoor*>();
        // A door that is no switch may have an empty isOn, which must be tested before the call;
        // its button then shows no mark, like one without a door.
        ObjectPart(object).SetActive("On", door && door->isOn && door->isOn());
    }
}

}  // namespace gh
