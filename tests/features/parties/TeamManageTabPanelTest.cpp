#include "features/parties/screens/TeamManageTabPanel.h"

#include "app/ContentsManager.h"
#include "engine/scene/Template.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/UnitScrollList.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "support/PartyScreenTest.h"

namespace gh {
namespace {

using TeamManageTabPanelTest = PartyScreenTest;

TEST_F(TeamManageTabPanelTest, TheHallsListFormsTheStorysPartyAndLeavingTheTabSavesIt) {
    Game::Push<HeroPubUIPopupState>();
    RunFor(1);
    auto& hall = Game::Popup<HeroPubUIPopupState>();
    const auto prefab = ContentsManager::Load<Template>("Prefabs/ModelessPopupUIs/HeroPub/TeamManage");
    auto& tab = prefab->Instantiate(hall.RootObj()).Get<TeamManageTabPanel>("");
    hall.CurrentTabPanel()->hide();
    tab.init(hall);
    tab.open();
    RunFor(0.1);

    for (const int64_t hero : {103, 106, 109}) {  // A member, a twin, and a locked defender.
        tab.UnitList()->TapIcon(UnitManager::GetUnit(hero, kAnyOwner).get());
        RunFor(0.1);
    }
    EXPECT_EQ(Formation(), (Ids{109, 0, 0, 105, 101, 104, 0, 102}));
    const UnitIconInfo& added = *tab.UnitList()->FindUnitIconInfoByUnitID(109);
    EXPECT_TRUE(added.bSelect && added.bLock && added.bArenaDefense && !added.bUsing);

    tab.hide();
    RunRequests();
    ExpectSameAfterLogin();
}

}  // namespace
}  // namespace gh
