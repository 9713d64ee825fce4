/*
 * Registers the full-screen equipment dungeon and describes it to the shared floors screen. The
 * gear base class gets this description together with the user data member that remembers the last
 * floor played.
 */
#include "features/dungeons/screens/EquipmentDungeonPopupState.h"

#include "data/schema/DungeonRows.h"
#include "features/equipment/EquipmentManager.h"
#include "features/items/SlotExpandType.h"

namespace gh {

namespace {

const PopupClass<EquipmentDungeonPopupState> registered("Popup_SpecialDungeonUI", kFullScreen);

// The base class keeps only a reference to this, so it must outlive every screen.
constexpr FloorsPopupState::Kind kEquipmentFloors{
    .root = "SpecialDungeonUI",
    .category = DUNGEON_CATEGORY::EQUIPMENT,
    .party = PartySet::ServerParty::Type::Equipment,
    .titleKey = "Common_AcientDungeon",
    .inventory = FloorsPopupState::Inventory{EquipmentManager::IsSlotFull, SlotExpandType::EquipmentSlot,
                                             "Common_EquipementIsFull"},
};

}  // namespace

EquipmentDungeonPopupState::EquipmentDungeonPopupState()
    : GearFloorsPopupState(kEquipmentFloors, &UserData::lastPlayFloor_Equip) {}

}  // namespace gh
