/*
 * Runs the special equipment dungeon as a boss floors screen with its own points display. Start
 * subscribes to DungeonDB, so the floors can be listed after the screen has opened. The points are
 * written again each time the screen comes to the top.
 */
#include "features/dungeons/screens/EquipmentDungeonSpecialPopupState.h"

#include "data/schema/DungeonRows.h"
#include "features/guides/screens/HelpPopupState.h"
#include "features/stages/DungeonDB.h"
#include "player/UserStat.h"

namespace gh {

namespace {

const PopupClass<EquipmentDungeonSpecialPopupState> registered("Popup_SpecialEquipDungeonUI", kFullScreen);

// Without an inventory entry the start button does not check for free slots. It must outlive the
// screen, as the base class keeps a reference.
constexpr FloorsPopupState::Kind kMyths{.root = "PetDungeonUI",
                                        .category = DUNGEON_CATEGORY::GOD_EQUIPMENT,
                                        .party = PartySet::ServerParty::Type::MytologyEquipment,
                                        .titleKey = "Common_MasterOfTower"};

}  // namespace

EquipmentDungeonSpecialPopupState::EquipmentDungeonSpecialPopupState()
    : BossFloorsPopupState(kMyths, "Common_MasterOfTower_BossText") {}

void EquipmentDungeonSpecialPopupState::Start() {
    BossFloorsPopupState::Start();
    HelpPopupState::SetHelpBtn(RootObj(), In("helpBtn"), HelpPopupState::MenuIndex::AcientDungeon_MasterOfTower);
    // Leads a change in the database to UpdateDungeonDB_MythologyEquipment, which lists the
    // floors.
    Observe(DungeonDB::Instance());
}

void EquipmentDungeonSpecialPopupState::OnTop() {
    BossFloorsPopupState::OnTop();
    UpdateAsset();
}

void EquipmentDungeonSpecialPopupState::UpdateAsset() const {
    SetText(In("02Top_TapMenu/EnergyGroup/Text_Energy"),
            Format("{0}/{1}", UserStat::MyStat().MythorogyEfarmingP(), UserStat::MythologyEfarmingPLimit()));
}

}  // namespace gh
