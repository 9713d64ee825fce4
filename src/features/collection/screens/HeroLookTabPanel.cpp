#include "features/collection/screens/HeroLookTabPanel.h"

#include "battle/hero/QFUnitInstance.h"
#include "battle/hero/UnitSys.h"
#include "battle/presentation/UnitActor.h"
#include "battle/presentation/UnitEffect.h"
#include "features/collection/screens/CollectionUIPopupState.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/screens/sheet/HeroDisplay.h"
#include "features/reviews/screens/UnitReviewExtendPopupState.h"
#include "ui/GameUI.h"

namespace gh {

void HeroLookTabPanel::init(PopupState& owner) {
    AbstractTabPanel::init(owner);
    BindClick("06Review_Button", [this] { UnitReviewExtendPopupState::OnOpen(SelectedUnit()); });
}

void HeroLookTabPanel::open() {
    AbstractTabPanel::open();
    update();
}

// The model waits until the list has been drawn, so that a tap feels light.
void HeroLookTabPanel::update() {
    constexpr float kSeconds = 0.1f;
    model_.Clear();
    const auto hero = SelectedUnit();
    for (const std::string_view part : {"01Title_HeroName", "02Info_Hero", "03ClassIcon", "06Review_Button"})
        SetActive(part, hero != nullptr);
    if (!hero) return;
    ShowHero(*hero);
    GameUI::DelayedAction(
        [panel = Ref(*this)] {
            if (panel) panel->ShowModel();
        },
        kSeconds);
}

std::shared_ptr<QFUnitInstance> HeroLookTabPanel::SelectedUnit() const {
    const auto* book = dynamic_cast<const CollectionUIPopupState*>(parentPopup);
    return book ? book->SelectedUnit() : nullptr;
}

void HeroLookTabPanel::ShowHero(const QFUnitInstance& hero) const {
    SetText("01Title_HeroName/Text_Frame/Text", hero.Row().field_name);
    HeroDisplay::ShowClassIcon(Get("03ClassIcon"), hero.Row());

    const BaseAbility& own = hero.ability.baseAbility;
    const ObjectPart info(Get("02Info_Hero"));
    info.SetText("Star_Text", UnitIcon::QualityStr(hero, /*isBlessEffectOff=*/true));
    info.SetText("Class_Text", UnitSys::CLASS_NAME(hero.Row()));
    info.SetText("01Text_Level_Num", std::to_string(hero.lv));
    info.SetText("02Text_Att_Num", std::to_string(own.ATK_UI()));
    info.SetText("03Text_Def_Num", std::to_string(own.DEF_UI()));
    info.SetText("04Text_HP_Num", std::to_string(own.FULL_HP_UI()));
    info.SetText("05Text_Speed_Num", std::to_string(own.ATB_SPEED()));
    info.SetText("06Text_Critical_Num", Format("{0:F0}%", own.CRITICAL_RATE()));
}

// By now the book may have been closed.
void HeroLookTabPanel::ShowModel() {
    const auto hero = SelectedUnit();
    if (!hero || !parentPopup->IsOpen()) return;
    UnitActor& actor = model_.Show(hero->ImgId(), ActorSetting::UI_IDLE, Get("04Model"), HeroModel::HeightOf(*hero));
    actor.Object().name = "actor";
    if (UnitEffect* auras = actor.GetUT()) auras->SetAuraShow(/*body=*/true, /*weapon=*/true, /*bless=*/false);
}

}  // namespace gh
