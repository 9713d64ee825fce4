/*
 * Sets up the shared boss floors screen for the rune dungeon and leads from a chosen floor to its
 * own party screen. Start also resets auto repeat, links the help button and goes on with the
 * tutorial.
 */
#include "features/dungeons/screens/RuneDungeonPopupState.h"

#include "battle/setup/BattleInfo.h"
#include "data/schema/DungeonRows.h"
#include "features/dungeons/screens/RunePartySelectPopupState.h"
#include "features/guides/screens/HelpPopupState.h"
#include "features/items/SlotExpandType.h"
#include "features/runes/RuneManager.h"
#include "features/tutorials/TutorialManager.h"

namespace gh {

namespace {

const PopupClass<RuneDungeonPopupState> registered("Popup_RuneStoneDungeonListUI", kFullScreen);

constexpr FloorsPopupState::Kind kRunes{
    .root = "RuneStoneDungeonUI",
    .category = DUNGEON_CATEGORY::RUNE,
    .party = PartySet::ServerParty::Type::Rune,
    .inventory = FloorsPopupState::Inventory{RuneManager::IsSlotFull, SlotExpandType::RuneSlot,
                                             "Common_GuideIsFullRuneInventory"},
};

}  // namespace

RuneDungeonPopupState::RuneDungeonPopupState() : BossFloorsPopupState(kRunes, "Common_RuneDungeon_BossText") {}

void RuneDungeonPopupState::Start() {
    BossFloorsPopupState::Start();
    // A repeat chosen for earlier battles must not carry over into the next run.
    BattleInfo::Instance().SetAutoRepeatPlay(BattleInfo::AutoRepeatPlayState::None);
    HelpPopupState::SetHelpBtn(RootObj(), In("helpBtn"), HelpPopupState::MenuIndex::Rune_Info);
    // The party screen makes the same call with the same two types.
    TutorialManager::ContinueQuest(TutorialType::RuneDungeon, TutorialType::RuneParty);
}

void RuneDungeonPopupState::OpenPartyScreen(const DungeonFloor& floor) {
    // The party screen reads Battle::CurrentStage() and not this argument, so the current stage
    // must already be that of the floor.
    RunePartySelectPopupState::OpenPopup(floor.stage);
}

}  // namespace gh
