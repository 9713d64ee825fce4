/*
 * Runs the common part of the dungeon screens, from the list of floors to the party screen.
 * RefreshList builds the floors, picks a default one and sends it through Choose, the same path
 * that a tap takes. The list holds the selection, and OnStartButton reads it back from there.
 * Derived screens change single steps, such as the floors' states or the default floor, and must
 * supply ShowFloor.
 */
#include "features/dungeons/screens/FloorsPopupState.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/setup/BattleInfo.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/GhRSC.h"
#include "engine/controls/Button.h"
#include "features/parties/PartyDB.h"
#include "features/parties/screens/PartySelectUIPopupState.h"
#include "features/stages/DungeonDB.h"
#include "lobby/FollowUps.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"
#include "ui/rows/RecordList.h"

namespace gh {

namespace {

constexpr std::string_view kFloors = "03Middle_SubPanel/02DungeonStageList",
                           kStart = "03Middle_SubPanel/01DungeonInfoPanel/04Start_Button";

}  // namespace

std::string FloorsPopupState::In(std::string_view path) const {
    return Format("{0}/{1}", kind_.root, path);
}

// --- Opening

void FloorsPopupState::Start() {
    bars = {.frame = true};
    const auto dungeons = DungeonDB::Instance().dungeonSet.DungeonsOf(kind_.category);
    // The index is checked against the list, so a missing dungeon gives an empty title.
    SetText(In("Title"), !kind_.titleKey.empty()            ? LocalizedText::Get(kind_.titleKey)
                         : DungeonIndex() < dungeons.size() ? dungeons[DungeonIndex()]->field_name
                                                            : "");
    BindTap(In("Close_Button"), [this] { Close(/*immediately=*/false); });
    BindTap(In(kStart), [this] { OnStartButton(); });
    // Stays off until Choose has a floor to start.
    Get<Button>(In(kStart)).SetControlIsEnabled(false);
    Records<FloorRow>(In(kFloors)).OnTap("", [this](const DungeonFloor& floor) {
        // A locked floor only gives a message, and the former choice stays.
        if (floor.state == DungeonFloor::State::Locked) return GameUI::ToastPopupMessegeWithTextID("Common_LockStage");
        Choose(floor);
    });
    QFSound::PlayBGM("4.MASTER_GLIMMERHOLD_Lobby");
}

void FloorsPopupState::OnTop() {
    UserStat::MyStat().UpdateFarmingPUI();
}

// --- The floors

std::vector<DungeonFloor> FloorsPopupState::Floors() const {
    using enum DungeonFloor::State;
    std::vector<DungeonFloor> floors;
    for (const auto& [stage, floor] : DungeonDB::Instance().FloorsOf(kind_.category, DungeonIndex())) {
        // A floor is reached if it is the first or the one before it is cleared. Cleared, open,
        // open thus becomes Cleared, Ready, Locked.
        const bool isReached = floors.empty() || floors.back().state == Cleared;
        floors.push_back({stage, floor, stage->ClearStage ? Cleared : isReached ? Ready : Locked});
    }
    return floors;
}

// The result points into the given vector and is valid only while that stays unchanged.
const DungeonFloor* FloorsPopupState::DefaultFloor(const std::vector<DungeonFloor>& floors) const {
    if (floors.empty()) return nullptr;
    const auto next = std::ranges::find_if(
        floors, [](const DungeonFloor& floor) { return floor.state != DungeonFloor::State::Cleared; });
    // With every floor cleared, the last one is offered.
    return next == floors.end() ? &floors.back() : &*next;
}

void FloorsPopupState::RefreshList() {
    // A reply can arrive after the player has left the screen.
    if (!IsOpen()) return;
    auto& list = Records<FloorRow>(In(kFloors));
    list.Show(Floors());
    // An empty list has no default, so nothing is chosen here.
    if (const DungeonFloor* floor = DefaultFloor(list.All())) {
        list.ScrollTo(*floor);
        Choose(*floor);
    }
}

const std::optional<DungeonFloor>& FloorsPopupState::Chosen() const {
    return Records<FloorRow>(In(kFloors)).Selected();
}

// Selects the floor first, as OnStartButton relies on the list's selection, and then updates the
// button, the texts and the derived screen's panel.
void FloorsPopupState::Choose(const DungeonFloor& floor) {
    Records<FloorRow>(In(kFloors)).Select(floor);
    Get<Button>(In(kStart)).SetControlIsEnabled(true);
    SetText(In("03Middle_SubPanel/01DungeonInfoPanel/01StageTitle/Text"), floor.stage->field_name);
    SetText(In("03Middle_SubPanel/02InfoBox/Info_TEXT"), RestrictionOf(*floor.stage));
    ShowFloor(floor);
}

std::string FloorsPopupState::RestrictionOf(const Stage& stage) const {
    // A stage whose restriction is not in the table counts as unrestricted.
    const StageRestriction* rule = Game::RSC().stage_restriction->tDic.Find(stage.restriction);
    return rule ? rule->str_key : LocalizedText::Get("Common_NoRestriction");
}

// --- The start

void FloorsPopupState::OnStartButton() {
    if (!Chosen()) return;
    // Checked before any battle data are set, so the offer to go to the hero hall leaves them
    // untouched.
    if (const auto& inventory = kind_.inventory; inventory && inventory->isFull())
        return FollowUps::OfferHeroHall(inventory->slots, inventory->question);
    // A copy, because Chosen returns a reference to the list's own selection.
    const DungeonFloor floor = *Chosen();
    // Stage and party type come before the party screen, whose title is built from BattleInfo.
    BattleInfo::Instance().SetStageInfoWithFloor(floor.stage, floor.floor);
    PartyDB::Instance().partySet.currentType = kind_.party;
    OpenPartyScreen(floor);
    QFSound::PlaySE(kChoose);
}

void FloorsPopupState::OpenPartyScreen(const DungeonFloor& floor) {
    const Dungeon* dungeon = BattleInfo::CurrentDungeon;
    PartySelectUIPopupState::OpenPopup(Format("{0} {1}", dungeon ? dungeon->field_name : "", floor.stage->field_name),
                                       kind_.party, BattleInfo::AutoRepeatPlayState::None, /*isAgainGame=*/false);
}

}  // namespace gh
