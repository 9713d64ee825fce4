/*
 * Sets up the shared floors screen for the jewel dungeon. The behaviour comes from the base
 * classes; this code gives them the settings.
 */
#include "features/dungeons/screens/JewelDungeonPopupState.h"

#include "data/schema/DungeonRows.h"
#include "features/items/SlotExpandType.h"
#include "features/jewels/JewelManager.h"

namespace gh {

namespace {

const PopupClass<JewelDungeonPopupState> registered("Popup_SpecialDungeonUI", kFullScreen);

constexpr FloorsPopupState::Kind kJewelFloors{
    .root = "SpecialDungeonUI",
    .category = DUNGEON_CATEGORY::JEWEL,
    .party = PartySet::ServerParty::Type::Jewel,
    .titleKey = "Common_JewelDungeon",
    .inventory = FloorsPopupState::Inventory{JewelManager::IsSlotFull, SlotExpandType::JewelSlot, "Common_JewelIsFull"},
};

}  // namespace

// A pointer to the member, not its value, so the base can reach the field whenever it needs it.
JewelDungeonPopupState::JewelDungeonPopupState() : GearFloorsPopupState(kJewelFloors, &UserData::lastPlayFloor_Jewel) {}

}  // namespace gh
