#pragma once

#include <initializer_list>
#include <vector>

#include "engine/input/Finger.h"
#include "features/growth/screens/GrowthSubTabPanel.h"
#include "features/growth/screens/HeroPowerupTabPanel.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/UnitScrollList.h"
#include "support/HeroScreensTest.h"

namespace gh {

// Fixture for the hall's growth tab, where the seasoned player chooses heroes from the list:
//
//     OpenTab(GrowthSubTab::kMix);
//     TapHeroes({120, 145});
//     TapAndSettle("Mix_Button");
class GrowthTest : public HeroScreensTest {
protected:
    // Back in the village, with the changed record.
    void Begin(const std::function<void(StandIn::Player&)>& change) {
        ChangePlayer(change);
        EnterVillage();
    }

    static void OpenTab(int32_t subTab) {
        HeroPubUIPopupState::top_tab_index = static_cast<int32_t>(HeroPubUIPopupState::TAB_PANEL_TYPE::POWERUP_PANEL);
        HeroPubUIPopupState::sub_tab_index = subTab;
        Game::Push<HeroPubUIPopupState>();
        Settle();
    }
    static void TapHeroes(std::initializer_list<int64_t> ids) {
        for (const int64_t id : ids) {
            Hall().UnitList()->SetPosition(Hero(id).get());
            Step(2);
            const UnitIcon* icon = Hall().UnitList()->FindUnitIconByUnitID(id);
            if (!icon) throw NullReferenceError("the hall does not list the hero " + std::to_string(id));
            Finger::Tap(*icon->Object().Parent());
            Step(2);
        }
    }
    // Whom of them the sub tab accepts, as its target or as material for one.
    static std::vector<int64_t> Candidates(std::vector<int64_t> heroes, int32_t subTab, int64_t target = 0) {
        if (!Hall().IsOpen()) OpenTab(subTab);
        auto& growth = dynamic_cast<HeroPowerupTabPanel&>(*Hall().CurrentTabPanel());
        growth.UpdateSubTab(subTab);
        std::erase_if(heroes, [&](int64_t id) {
            return !growth.CurrentSubTabPanel()->IsCandidate(*Hero(id), Hero(target).get(), /*tellsWhy=*/false);
        });
        return heroes;
    }
    static const UnitIconInfo& Entry(int64_t id) { return *Hall().UnitList()->FindUnitIconInfoByUnitID(id); }
};

}  // namespace gh
