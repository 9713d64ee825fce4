/*
 * Two popups present a hero from a letter, one plainly and one with an animation. Both fill the
 * same icon, quality, name and class texts through ShowHero, and both can close or go on to the
 * hero's detail screen.
 */
#include "features/social/screens/PostHeroPopups.h"

#include "battle/hero/QFUnitInstance.h"
#include "battle/hero/UnitSys.h"
#include "data/schema/HeroRows.h"
#include "engine/animation/Animation.h"
#include "features/heroes/UnitIcon.h"
#include "features/summons/screens/UnitdetailinfoState.h"

namespace gh {
namespace {

const PopupClass<PostHeroCheckPopup> registeredCheck("Popup_PostCheck");
const PopupClass<PostHeroGachaDisplayPopup> registeredShow("Popup_PostHeroGachaDisplay");

void ShowHero(const ScreenPart& popup, const std::shared_ptr<QFUnitInstance>& hero) {
    popup.Get<UnitIcon>("Icon").SetUnit(hero);
    popup.SetText("Text_Star", UnitIcon::QualityStr(*hero, /*isBlessEffectOff=*/false));
    // A hero without a data row gets an empty name and class; the icon and quality are still set.
    popup.SetText("Text_Name", hero->RSC() ? hero->RSC()->field_name : "");
    popup.SetText("Text_Type", hero->RSC() ? UnitSys::CLASS_NAME(*hero->RSC()) : "");
}

}  // namespace

void PostHeroCheckPopup::Start() {
    ShowHero(ObjectPart(Get("Popup")), given.unit);
    BindTap("Popup/BT01_Confirm", [this] { Close(false); });
    BindTap("Popup/BT02_Info", [this] {
        // The lambda takes its own pointer to the hero, since it runs as this popup closes.
        CloseAndRun([hero = given.unit] { UnitdetailinfoState::OpenPopup({.unit = hero, .showParticle = false}); });
    });
}

void PostHeroGachaDisplayPopup::Start() {
    constexpr float kShowSeconds = 3;
    ShowHero(ObjectPart(Get("Popup")), given.unit);
    auto& show = Get<Animation>("Popup");
    show.Play("PostHeroGacha");
    // Queued, so the result animation follows the first one and does not cut it off.
    show.PlayQueued("PostHeroGacha_Result");
    BindTap("Popup/08Button_OK", [this] { Close(false); });
    BindTap("Popup/09Button_HeroInfo", [this] {
        CloseAndRun(
            [hero = given.unit] { UnitdetailinfoState::OpenPopup({.unit = hero, .preventClosing = kShowSeconds}); });
    });
}

}  // namespace gh
