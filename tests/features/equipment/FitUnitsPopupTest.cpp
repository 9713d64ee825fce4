/*
 * Tests the popup that lists the heroes a piece suits. The fixture places the popup in the hall of
 * hero 101 and Show opens it for a piece. The single test then works its switches, checks what the
 * account remembers after closing, and picks a hero from the list.
 */
#include "app/ContentsManager.h"
#include "engine/scene/Template.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/screens/FitUnitsPopup.h"
#include "features/heroes/UnitScrollList.h"
#include "features/heroes/screens/HeroManageTabPanel.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "support/HeroScreensTest.h"

namespace gh {
namespace {

class FitUnitsPopupTest : public HeroScreensTest {
protected:
    FitUnitsPopupTest() {
        OpenHall(101);
        const auto model = ContentsManager::Load<Template>("Prefabs/Common/FitUnits");
        panel_ = model->Instantiate(Hall().RootObj()).GetComponent<FitUnitsPopup>();
        panel_->Object().name = "Fitting";
        // It starts hidden, so that ShowPopup is what brings it up.
        panel_->Object().SetActive(false);
        panel_->Object().localPosition = {-300, -40, -60};
    }

    void Show(int64_t piece) {
        // The cast is unchecked, so the hall has to be on the hero management tab when this runs.
        panel_->ShowPopup(static_cast<HeroManageTabPanel&>(*Hall().CurrentTabPanel()),
                          EquipmentManager::GetEquipment(piece, kAnyOwner), [this] { ++closings_; });
        Step(2);
    }
    static UnitScrollList& List() { return Shown("Fitting/Heroes").Get<UnitScrollList>(""); }
    // Looks at the first entry alone, so the list must not be empty.
    static bool ShowsOwn() { return UnitManager::GetUnit(List().GetUnitAt(0)->id, kAnyOwner) != nullptr; }

    Ref<FitUnitsPopup> panel_;
    int closings_ = 0;
};

TEST_F(FitUnitsPopupTest, ListsWhomAPieceSuitsAndRemembersTheSwitches) {
    const Ref<UserData> account = UserDataManager::CurrentUserData();
    Show(1010);
    ASSERT_GT(List().Count(), 0);
    EXPECT_FALSE(ShowsOwn());
    TapAndSettle("addMyUnitButton");
    EXPECT_TRUE(ShowsOwn());
    const int everyClass = List().Count();

    for (const char* button : {"attackButton", "supportButton", "defenceButton"}) TapAndSettle(button);
    // The three taps cannot switch off every class. Defence, tapped last, stays on, as the saved
    // values show after closing.
    EXPECT_FALSE(IsSeen("attackButton/Off") && IsSeen("supportButton/Off") && IsSeen("defenceButton/Off"));
    EXPECT_LT(List().Count(), everyClass);
    TapAndSettle("Fitting/closeButton");
    EXPECT_EQ(closings_, 1);
    EXPECT_TRUE(account->fitUnits_AddMyUnits());
    EXPECT_FALSE(account->fitUnits_AttackToggle());
    EXPECT_TRUE(account->fitUnits_DefenceToggle());

    // Puts all four switches back on for the second opening, which would otherwise start from the
    // values just saved.
    account->FitUnitsSaveValue(true, true, true, true);
    Show(1010);
    const auto hero = List().GetUnitAt(List().Count() - 1);
    List().TapIcon(hero.get());
    Settle();
    EXPECT_EQ(Hall().SelectedUnit(), hero);
}

}  // namespace
}  // namespace gh
