#include "features/parties/screens/PartySelectUIAutomataTutoPopupState.h"

#include "battle/hero/QFUnitInstance.h"
#include "features/heroes/UnitIcon.h"
#include "features/social/RepresentInfo.h"
#include "lobby/GameUIResourceBar.h"

namespace gh {

namespace {

const PopupClass<PartySelectUIAutomataTutoPopupState> registered("Popup_PartySelectAutomatic_Tuto");

struct ExampleHero {
    int32_t position;
    RepresentInfo look;
    int32_t maxLevel = 0, breakouts = 0;
};

// Two who do the fighting, and two who learn.
constexpr ExampleHero kExampleParty[] = {
    {1, {.unit_rsc_id = 363294, .powerup_lv = 5, .quality_now = 6, .lv = 30}},
    {3, {.unit_rsc_id = 532106, .powerup_lv = 5, .quality_now = 6, .lv = 40}, 40, 5},
    {4, {.unit_rsc_id = 333419, .quality_now = 3, .lv = 1}},
    {7, {.unit_rsc_id = 423399, .quality_now = 3, .lv = 1}},
};

UnitIcon& ExampleIcon(const ScreenPart& page, const ExampleHero& example) {
    return page.Get<UnitIcon>(Format("04Image/Hero_Check/PartySlot/{0}/HeroIcon", example.position));
}

}  // namespace

void PartySelectUIAutomataTutoPopupState::Start() {
    bars = {.points = {GameUI::SetVisibleFPUI}, .frame = true};
    BindTap("00Btn", &PartySelectUIAutomataTutoPopupState::OnOK);
    for (const ExampleHero& example : kExampleParty) {
        const auto hero = example.look.MakeUnit();
        hero->max_lv = example.maxLevel;
        hero->SetBreakout_Cnt(example.breakouts);
        if (hero->RSC()) ExampleIcon(*this, example).SetUnit(hero);
    }
}

}  // namespace gh
